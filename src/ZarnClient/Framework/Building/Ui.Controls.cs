using Engine;
using Engine.Graphics;
using Engine.Interface;
using Engine.Text;

namespace TolmCommon.Client;

public sealed partial class Ui
{
    /// <summary>A switch with off on the left and on on the right.</summary>
    public SceneObject Toggle(bool on = false)
    {
        var control = new FluidToggle();
        control.SetQuietly(on);
        var lit = Picture("parts/toggle-on").Filling(-3, -3, -3, -3).With(new CanvasGroup());
        var knob = Picture("parts/toggle-knob").Centered();
        var body = New("body").Filling().Add(Picture("parts/toggle-off").Filling(-3, -3, -3, -3).Touchable(), lit, knob);
        var ring = Ring(28);
        return New("toggle").Sized(104, 56).Add(ring, body).With(control, new SwitchLook
        {
            Control = control,
            Ring = ring.Part<CanvasGroup>(),
            Body = body.RectTransform,
            Lit = lit.Part<CanvasGroup>(),
            Knob = knob.RectTransform,
        });
    }

    /// <summary>The ring around a control while the pointer is over it.</summary>
    static SceneObject Ring(float radius) =>
        Box("#FFE3A0", radius + 10).Filling(-10, -10, -10, -10)
            .With(new CanvasGroup { Alpha = 0 })
            .Add(Box(Ink, radius + 6).Filling(4, 4, 4, 4));

    /// <summary>A bar that shows a share, with an optional text.</summary>
    public SceneObject Bar(string color, float share = 0.5f, string text = "", float size = 22)
    {
        var fill = Fill(color);
        fill.Image.FillAmount = share;
        var bar = New("bar").Sized(300, 36).Add(Part("bar"), fill);
        return text.Length == 0 ? bar : bar.Add(Word(text, size).Filling());
    }

    public SceneObject Fill(string color) => Part("fill-" + color).Filling(3, 3, 3, 3).Named("fill");

    /// <summary>The filled part of a bar.</summary>
    public static FluidImage FillOf(SceneObject bar) => bar.Find("fill")!.Image;

    public SceneObject Slider(float value = 0.5f)
    {
        var fill = Part("fill-amber").Filling(-21, 3, 0, 3);
        var handle = Picture("parts/knob").Centered();
        var way = New("way").Filling(24, 0, 24, 0).Add(fill, handle);
        var control = new FluidSlider { Fill = fill.RectTransform, Handle = handle.RectTransform, Value = value };
        var (ring, body) = (Ring(18), New("body").Filling().Add(Part("bar", catchesTouches: true), way));
        return New("slider").Sized(400, 36).Add(ring, body).With(control, new ControlLook
        {
            Control = control,
            Ring = ring.Part<CanvasGroup>(),
            Body = body.RectTransform,
        });
    }

    /// <summary>Two handles for a range of integers. While one is dragged, its number is shown above it.</summary>
    public SceneObject RangeSlider(float min, float max, float from, float to, float width = 400)
    {
        const float margin = 24;
        var fill = Part("fill-amber").Named("fill");
        var (lower, upper) = (Handle(from, fill), Handle(to));
        var range = New("range").Sized(width, 36).Add(Part("bar"), lower, upper);
        return range.With(new FluidTwoPointSlider
        {
            minSlider = lower.Part<FluidSlider>(), maxSlider = upper.Part<FluidSlider>(), fill = fill.Image,
            minSliderPopupText = lower.Find("number")!.Text, maxSliderPopupText = upper.Find("number")!.Text,
        });

        SceneObject Handle(float value, params ReadOnlySpan<SceneObject> behind)
        {
            var popup = Badge("", "blue").Centered(0, -48).Hidden();
            popup.Text.SceneObject.Name = "number";
            var handle = New("handle").Sized(46, 46).Add(behind).Add(Picture("parts/knob").Centered().Touchable(), popup);
            foreach (var piece in behind) piece.At(23, 8, width - 2 * margin, 30);
            var way = New("way").Filling(margin, 0, margin, 0).Add(handle.Centered());
            return New("slider").Filling().Add(way).With(new FluidSlider
            {
                Handle = handle.RectTransform,
                MinValue = min,
                MaxValue = max,
                WholeNumbers = true,
                Value = value,
            });
        }
    }

    /// <summary>A text field. Its edge is pale while it has the keyboard, and it tells when there is hardly any room left.</summary>
    /// <param name="wraps">Whether a long text goes on in another line.</param>
    public SceneObject Input(string placeholder, float size = 28, bool wraps = false)
    {
        var text = Sentence("", size, TextAlignment.Left).Filling();
        (text.Text.Wraps, text.Text.EvensLines, text.Text.SmallestSize) = (wraps, false, 0);
        (text.Text.ReadsMarkup, text.Text.IgnoreLoc) = (false, true);
        var empty = Sentence(placeholder, size, TextAlignment.Left).Filling();
        (empty.Text.Wraps, empty.Text.Color) = (false, Quiet);
        var caret = New("caret").With(new FluidImage { Color = Cream, CatchesTouches = false });
        caret.RectTransform.AnchorMin = caret.RectTransform.AnchorMax = new(0, 0.5f);
        caret.Sized(3, size * 1.2f);
        var line = New("line").Filling(24, 0, 24, 0).Add(text, empty, caret).With(new Mask());
        var edge = new RoundedBox();
        var field = new FluidInputField { TextComponent = text.Text, Placeholder = empty.Text, Caret = caret.RectTransform };
        var left = Badge("", "blue").Named("letters");
        var corner = left.RectTransform;
        (corner.AnchorMin, corner.AnchorMax, corner.Pivot, corner.AnchoredPosition) = (new(1), new(1), new(1, 0.5f), new(-18, 0));
        return New("input").Sized(500, 76)
            .Add(Box("#0E1530", 11).Filling(3, 3, 3, 3), line, left.Hidden())
            .With(edge, field, new InputLook { Field = field, Edge = edge, Letters = left });
    }

    /// <summary>A row of a list.</summary>
    public SceneObject Entry(float width, float height, EntryLook look = EntryLook.Plain, params ReadOnlySpan<SceneObject> children)
    {
        var (color, edge, thick) = look switch
        {
            EntryLook.Own => ((Color)"#35508F", (Color)"#FFE3A0", 3),
            EntryLook.Ready => ("#2A3A6C", "#FFB454", 4),
            _ => ("#1B2648", Color.Clear, 0),
        };
        return New("entry").Sized(width, height)
            .Add(Box(edge, 13).Filling(), Box(color, 13 - thick).Filling(thick, thick, thick, thick))
            .Add(children);
    }

    static SceneObject Box(Color color, float radius) =>
        New("box").With(new RoundedBox { Color = color, Radius = radius, CatchesTouches = false });

    /// <summary>A small number that needs attention (red) or only informs (blue), as wide as its text.</summary>
    public SceneObject Badge(string text, string color = "red")
    {
        var words = Amount(text, 24);
        words.Text.Font = Font.Black;
        return Around(words, Part("badge-" + color), 44, 40, 12, 12).Named("badge");
    }

    /// <summary>A text on dark glass that explains the element next to it.</summary>
    public SceneObject Note(string text, float size = 28)
    {
        var words = Sentence(text, size);
        words.Text.Wraps = false;
        return Around(words, Part("tray"), 80, size * 2, 24, 24).Named("note");
    }

    /// <summary>The name of the element under the pointer.</summary>
    public SceneObject NameTag(float size = 25) =>
        Around(Word("", size), Part("tray"), 80, size * 1.84f, size * 0.88f, size * 0.88f).Named("name");

    /// <summary>A text on a background that is as wide as the text needs.</summary>
    static SceneObject Around(SceneObject words, SceneObject part, float leastWidth, float height, float left, float right) =>
        New("sign").Sized(leastWidth, height).Add(part.With(new LayoutElement { IgnoresLayout = true }), words).With(
            new LayoutElement { Minimum = new(leastWidth, height) },
            new HorizontalLayoutGroup { Padding = new(left, 0, right, 0), Alignment = TextAlignment.Center },
            new ContentFitter { FitsWidth = true, FitsHeight = false });
}

/// <summary>Rows of the player himself, and those with something to collect, look different.</summary>
public enum EntryLook { Plain, Own, Ready }

sealed class InputLook : Component
{
    public required FluidInputField Field { get; init; }
    public required Graphic Edge { get; init; }

    /// <summary>How many letters are written, and how many have room.</summary>
    public required SceneObject Letters { get; init; }

    protected override void OnUpdate()
    {
        var (written, most) = (Field.Text.Length, Field.CharacterLimit);
        var isNearlyFull = Field.IsFocused && most > 0 && written >= most * 0.8f;
        Letters.SetActive(isNearlyFull);
        if (isNearlyFull) Letters.Text.Text = $"{written}/{most}";
        Edge.Color = !Field.IsInteractable ? "#0E1530"
            : isNearlyFull && written >= most ? "#FF8A7A"
            : Field.IsFocused ? "#FFE3A0"
            : "#5A6A94";
        Field.TextComponent!.Color = Field.IsInteractable ? Ui.Cream : Ui.Quiet;
    }
}
