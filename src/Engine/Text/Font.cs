using System.Collections.Concurrent;
using HarfBuzzSharp;
using SkiaSharp;
using SkiaSharp.HarfBuzz;

namespace Engine.Text;

/// <summary>A font: one of the game's, or one of the system's for characters that those lack.</summary>
public sealed class Font
{
    static readonly Dictionary<string, Font> Known = [];
    static readonly ConcurrentDictionary<int, Font?> Fallbacks = [];

    readonly HarfBuzzSharp.Font shaper;
    readonly HarfBuzzSharp.Buffer buffer = new();
    readonly SKFont outlines;
    readonly Dictionary<int, bool> characters = [];

    Font(string name, SKTypeface typeface)
    {
        (Name, Typeface) = (name, typeface);
        outlines = new(typeface, typeface.UnitsPerEm) { Hinting = SKFontHinting.None };
        using var blob = typeface.OpenStream(out var index).ToHarfBuzzBlob();
        using var face = new Face(blob, index) { UnitsPerEm = typeface.UnitsPerEm };
        shaper = new(face);
        shaper.SetScale(typeface.UnitsPerEm, typeface.UnitsPerEm);
        shaper.SetFunctionsOpenType();
    }

    public static Font Black => Named("Roboto Black");
    public static Font ExtraBold => Named("Roboto ExtraBold");
    public static Font Sentence => Named("Open Sans SemiBold");
    public static Font StrongSentence => Named("Open Sans ExtraBold");

    /// <summary>The font of labels that don't set one.</summary>
    public static Font Default => Sentence;

    public string Name { get; }

    /// <summary>The font for bold text.</summary>
    public Font Bold => this == Sentence ? StrongSentence : this == ExtraBold ? Black : this;

    internal SKTypeface Typeface { get; }

    public static Font Named(string name)
    {
        if (Known.TryGetValue(name, out var font)) return font;
        using var stream = typeof(Font).Assembly.GetManifestResourceStream(name) ?? throw new ArgumentException($"There is no font {name}");
        return Known[name] = new(name, SKTypeface.FromStream(stream));
    }

    public bool Has(int character)
    {
        if (characters.TryGetValue(character, out var has)) return has;
        return characters[character] = outlines.ContainsGlyph(character);
    }

    public bool HasAll(string text) => text.EnumerateRunes().All(rune => rune.Value < ' ' || Has(rune.Value));

    /// <summary>This font, or the first other one that has the character.</summary>
    internal Font For(int character) => Has(character) ? this : Fallbacks.GetOrAdd(character, static wanted =>
    {
        if (Sentence.Has(wanted)) return Sentence;
        if ((SKFontManager.Default.MatchCharacter(wanted) ?? FontFiles.Find(wanted)) is not { } typeface) return null;
        var name = $"system {typeface.FamilyName} {typeface.FontStyle.Weight} {typeface.FontStyle.Slant}";
        return Known.TryGetValue(name, out var font) ? font : Known[name] = new(name, typeface);
    }) ?? this;

    /// <summary>Adds the glyphs of a part of the text. Lengths are multiples of the font size.</summary>
    internal void Shape(string text, int from, int length, List<Glyph> glyphs, int style)
    {
        buffer.ClearContents();
        buffer.AddUtf16(text, from, length);
        buffer.GuessSegmentProperties();
        shaper.Shape(buffer);
        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        var em = 1f / Typeface.UnitsPerEm;
        for (var i = 0; i < infos.Length; i++)
            glyphs.Add(new(this, (ushort)infos[i].Codepoint, (int)infos[i].Cluster, style,
                places[i].XAdvance * em, places[i].XOffset * em, places[i].YOffset * em));
    }

    /// <summary>The glyph's outline in font units with y pointing down; null for blanks and for coloured glyphs such as emoji.</summary>
    internal SKPath? Outline(ushort glyph) => outlines.GetGlyphPath(glyph) is { IsEmpty: false } path ? path : null;

    public override string ToString() => Name;
}

/// <summary>A glyph of a text, and the character that it stands for.</summary>
readonly record struct Glyph(Font? Font, ushort Id, int Character, int Style, float Advance, float OffsetX, float OffsetY);
