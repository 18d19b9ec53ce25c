using System.Numerics;
using Engine.Graphics;
using Engine.Text;

namespace Engine.Interface;

/// <summary>Where a text lies in its rectangle.</summary>
public enum TextAlignment { UpperLeft, Upper, UpperRight, Left, Center, Right, LowerLeft, Lower, LowerRight }

/// <summary>A text with markup, an outline and icons. It is broken and shrunk to fit its rectangle.</summary>
public class Label : Graphic, ILayoutElement
{
    readonly TextLayout layout = new();
    bool shaped;

    public Label() => CatchesTouches = false;

    public virtual string Text { get; set => Change(ref field, value); } = "";

    /// <summary>The text that is drawn, which may be a translation of <see cref="Text"/>.</summary>
    public virtual string ShownText => Text;

    public Font Font { get; set => Change(ref field, value); } = Font.Default;
    public float FontSize { get; set => Change(ref field, value); } = 26;

    /// <summary>The width of the stroke around the letters, of which half is visible.</summary>
    public float OutlineWidth { get; set => Change(ref field, value); }

    public Color OutlineColor { get; set => Change(ref field, value); } = "#17203A";
    public TextAlignment Alignment { get; set => Change(ref field, value); } = TextAlignment.Center;

    /// <summary>Whether the text is broken into lines. Otherwise it shrinks to fit.</summary>
    public bool Wraps { get; set => Change(ref field, value); }

    /// <summary>Whether the lines of a broken text become about equally long. Otherwise each is filled before the next begins.</summary>
    public bool EvensLines
    {
        get => layout.EvensLines;
        set => layout.EvensLines = value;
    }

    /// <summary>The smallest size to which a text shrinks before it is cut off with "…"; 0 lets it exceed the rectangle.</summary>
    public float SmallestSize { get; set => Change(ref field, value); } = 18;

    /// <summary>The distance between lines, as a multiple of the font size.</summary>
    public float LineSpacing { get; set => Change(ref field, value); } = 1.3f;

    public bool ReadsMarkup { get; set => Change(ref field, value); } = true;
    public int VisibleCharacters { get; set => Change(ref field, value); } = int.MaxValue;

    /// <summary>The width of the text without line breaks.</summary>
    public float PreferredWidth => Shaped().NaturalWidth();

    /// <summary>The height of the text at the rectangle's width.</summary>
    public float PreferredHeight => HeightFor(RectTransform.Size.X);

    public float HeightFor(float width)
    {
        Shaped().Fit(width, 0, Wraps, SmallestSize, LineSpacing);
        return layout.Lines.Count * LineSpacing * FontSize * layout.Shrink;
    }

    /// <summary>Whether the rectangle is too small for the text, whose end is missing therefore.</summary>
    public bool IsCut
    {
        get
        {
            Shaped().Fit(RectTransform.Rect.Width, RectTransform.Rect.Height, Wraps, SmallestSize, LineSpacing);
            return layout.IsCut;
        }
    }

    /// <summary>Where a character starts, halfway up its line, in the rectangle's own space.</summary>
    public Vector2 PositionOf(int character)
    {
        var rect = RectTransform.Rect;
        Shaped().Fit(rect.Width, rect.Height, Wraps, SmallestSize, LineSpacing);
        var (lines, row) = (layout.Lines, 0);
        while (row + 1 < lines.Count && layout.Glyphs[lines[row + 1].From].Character <= character) row++;
        var (line, step) = (lines[row], LineSpacing * FontSize * layout.Shrink);
        var x = rect.X + (rect.Width - line.Width) * ((int)Alignment % 3) / 2;
        for (var i = line.From; i < line.End && layout.Glyphs[i].Character < character; i++)
            x += layout.Glyphs[i].Advance * layout.SizeOf(layout.Glyphs[i]);
        return new(x, rect.Max.Y - (rect.Height - lines.Count * step) * ((int)Alignment / 3) / 2 - (row + 0.5f) * step);
    }

    /// <summary>The character that begins nearest to that position, in the nearest line.</summary>
    public int CharacterAt(Vector2 position) => Enumerable.Range(0, ShownText.Length + 1)
        .MinBy(character => PositionOf(character) is var at
            ? (MathF.Round(MathF.Abs(at.Y - position.Y)), MathF.Abs(at.X - position.X))
            : default);

    float ILayoutElement.GetMinimum(int axis) => -1;
    float ILayoutElement.GetPreferred(int axis) => axis == 0 ? PreferredWidth : PreferredHeight;

    protected override void Populate(InterfaceMesh mesh)
    {
        if (string.IsNullOrEmpty(ShownText) || FontSize <= 0) return;
        var rect = RectTransform.Rect;
        Shaped().Fit(rect.Width, rect.Height, Wraps, SmallestSize, LineSpacing);
        if (OutlineWidth > 0) Draw(mesh, rect, PixelsPerUnit, OutlineWidth * layout.Shrink);
        Draw(mesh, rect, PixelsPerUnit, 0);
    }

    void Draw(InterfaceMesh mesh, Rect rect, float pixels, float outline)
    {
        var size = FontSize * layout.Shrink;
        var step = LineSpacing * size;
        var (column, row) = ((int)Alignment % 3, (int)Alignment / 3);
        var spare = rect.Height - layout.Lines.Count * step;
        var baseline = rect.Max.Y - spare * row / 2 - (step + TextLayout.Capital * size) / 2;
        foreach (var line in layout.Lines)
        {
            var pen = rect.X + (rect.Width - line.Width) * column / 2;
            for (var i = line.From; i < line.End; i++) pen = Draw(mesh, layout.Glyphs[i], pen, baseline, pixels, outline);
            if (layout.IsCut && line == layout.Lines[^1])
                foreach (var dot in layout.Ellipsis) pen = Draw(mesh, dot, pen, baseline, pixels, outline);
            baseline -= step;
        }
    }

    float Draw(InterfaceMesh mesh, in Glyph glyph, float pen, float baseline, float pixels, float outline)
    {
        var style = layout.StyleOf(glyph);
        var size = layout.SizeOf(glyph);
        var next = pen + glyph.Advance * size;
        if (glyph.Character >= VisibleCharacters) return next;
        baseline += style.Raise;
        if (glyph.Font is null)
        {
            if (outline > 0 || style.Icon is not { } number || InlineIcons.Find(number) is not { } icon) return next;
            var side = TextLayout.IconSize * size;
            mesh.Use(icon.Texture);
            mesh.Quad(new(pen, baseline + (TextLayout.Capital * size - side) / 2, side, side), icon.Uv, Color.White.WithAlpha(Color.A));
            return next;
        }
        var x = (pen + glyph.OffsetX * size) * pixels;
        var drawn = GlyphAtlas.Get(glyph.Font, glyph.Id, size * pixels, outline * pixels, ref x);
        if (drawn.Page is null) return next;
        var y = MathF.Round((baseline + glyph.OffsetY * size) * pixels);
        var color = outline > 0 ? OutlineColor : style.Color ?? Color.WithAlpha(1);
        mesh.Use(drawn.Page);
        mesh.Quad(
            new((new Vector2(x, y) + drawn.Place.Min) / pixels, drawn.Place.Size / pixels), drawn.Uv, color.WithAlpha(color.A * Color.A));
        return next;
    }

    /// <summary>
    /// A text that is shown larger or smaller gets letters of nearly that size. Not quite, or all would be drawn anew while it grows.
    /// </summary>
    protected override float ResolutionOn(float canvas)
    {
        const int stepsInDoubling = 2;
        var scale = InWorld ? 1 : RectTransform.LossyScale.X / canvas;
        return scale > 0 ? canvas * MathF.Pow(2, MathF.Round(MathF.Log2(scale) * stepsInDoubling) / stepsInDoubling) : canvas;
    }

    TextLayout Shaped()
    {
        if (!shaped) layout.Set(ShownText, ReadsMarkup, Font, FontSize);
        shaped = true;
        return layout;
    }

    /// <summary>Must be called when the drawn text has changed.</summary>
    protected void Reshape()
    {
        shaped = false;
        Redraw();
    }

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        shaped = false;
        Redraw();
        if (IsRunning) Layout.Changed(Transform);
    }
}
