namespace Engine.Text;

/// <summary>Splits a text into glyphs once, and into lines for any width. Lengths are in units of the interface.</summary>
sealed class TextLayout
{
    /// <summary>
    /// The height of capital letters as a share of the font size, about the same in all our fonts. Lines are centred by it.
    /// </summary>
    public const float Capital = 0.71f;

    public const float IconSize = 1.3f, IconGap = 0.1f;

    public readonly record struct Line(int From, int End, float Width);

    /// <summary>The best lines from some break to the end of the text, and the break after the first of them.</summary>
    readonly record struct Way(int Lines, float Unevenness, int Next);

    readonly List<(int From, TextStyle Style)> styles = [];
    readonly List<Glyph> ellipsis = [];

    /// <summary>The glyphs with which a line may begin, and the end of the text.</summary>
    readonly List<int> breaks = [];

    /// <summary>Where each glyph begins if all stand in one line, before it shrinks.</summary>
    readonly List<float> pens = [];

    Way[] ways = [];

    public List<Glyph> Glyphs { get; } = [];
    public List<Line> Lines { get; } = [];
    public bool EvensLines { get; set; } = true;
    public string Plain { get; private set; } = "";
    public float Size { get; private set; }

    /// <summary>The factor for all sizes by which the text was made to fit.</summary>
    public float Shrink { get; private set; } = 1;

    /// <summary>Whether the last line ends in "…".</summary>
    public bool IsCut { get; private set; }

    public IReadOnlyList<Glyph> Ellipsis => ellipsis;
    public TextStyle StyleOf(in Glyph glyph) => styles[glyph.Style].Style;
    public float SizeOf(in Glyph glyph) => (StyleOf(glyph).Size ?? Size) * Shrink;

    public void Set(string text, bool markup, Font font, float size)
    {
        Size = size;
        Shrink = 1;
        Plain = markup ? Markup.Read(text, styles) : Bare(text);
        Glyphs.Clear();
        for (var i = 0; i < styles.Count; i++)
        {
            var end = i + 1 < styles.Count ? styles[i + 1].From : Plain.Length;
            Shape(styles[i].From, end, styles[i].Style.Bold ? font.Bold : font, i);
        }
        ellipsis.Clear();
        (font.Has('…') ? font : Font.Sentence).Shape("…", 0, 1, ellipsis, 0);
        Measure();
    }

    /// <summary>The width of the longest line if only the line breaks in the text count.</summary>
    public float NaturalWidth()
    {
        Shrink = 1;
        Break(float.PositiveInfinity);
        return Widest();
    }

    /// <summary>
    /// Makes the text fit: first by breaking it, then by shrinking it down to the smallest size, then by cutting off its end.
    /// </summary>
    public void Fit(float width, float height, bool wraps, float smallest, float lineSpacing)
    {
        Shrink = 1;
        IsCut = false;
        if (width <= 0) width = float.PositiveInfinity;
        Break(wraps ? width : float.PositiveInfinity);
        var least = smallest > 0 ? Math.Min(1, smallest / Size) : 1;
        if (!wraps && Widest() > width) Rescale(Math.Max(least, width / Widest() - 0.001f));
        while (wraps && Shrink > least && (Widest() > width || height > 0 && Lines.Count * lineSpacing * Size * Shrink > height + 0.5f))
        {
            Shrink = Math.Max(least, Shrink - 1 / Size);
            Break(width);
        }
        var most = height > 0 ? Math.Max(1, (int)((height + 0.5f) / (lineSpacing * Size * Shrink))) : int.MaxValue;
        if (wraps && EvensLines && Lines.Count > 1 && Lines.Count <= most) Even(width);
        if (wraps && Lines.Count > most && smallest > 0)
        {
            Lines.RemoveRange(most, Lines.Count - most);
            Cut(width);
        }
        else if (Widest() > width && smallest > 0) Cut(width);
    }

    void Rescale(float shrink)
    {
        Shrink = shrink;
        Break(float.PositiveInfinity);
    }

    /// <summary>Finds the lines that differ the least in length, without needing more of them than <see cref="Break"/> does.</summary>
    void Even(float width)
    {
        var last = breaks.Count - 1;
        if (ways.Length <= last) ways = new Way[breaks.Count * 2];
        ways[last] = default;
        for (var i = last - 1; i >= 0; i--)
        {
            ways[i] = new(int.MaxValue, 0, 0);
            for (var next = i + 1; next <= last; next++)
            {
                var spare = width - LineFrom(breaks[i], breaks[next]).Width;
                if (spare < 0 && next > i + 1) break;
                var way = new Way(ways[next].Lines + 1, ways[next].Unevenness + spare * spare, next);
                if (way.Lines < ways[i].Lines || way.Lines == ways[i].Lines && way.Unevenness < ways[i].Unevenness) ways[i] = way;
                if (IsNewLine(breaks[next] - 1)) break;
            }
        }
        Lines.Clear();
        for (var i = 0; i < last; i = ways[i].Next) Lines.Add(LineFrom(breaks[i], breaks[ways[i].Next]));
    }

    void Cut(float width)
    {
        IsCut = true;
        var last = Lines[^1];
        var room = width - ellipsis.Sum(glyph => glyph.Advance) * Size * Shrink;
        var (end, taken) = (last.From, 0f);
        while (end < last.End && taken + Advance(end) <= room) taken += Advance(end++);
        while (end > last.From && IsBlank(end - 1)) taken -= Advance(--end);
        Lines[^1] = new(last.From, end, taken + width - room);
    }

    /// <summary>Fills each line before the next begins.</summary>
    void Break(float width)
    {
        Lines.Clear();
        for (var i = 0; i < breaks.Count - 1;)
        {
            var next = i + 1;
            while (next + 1 < breaks.Count && !IsNewLine(breaks[next] - 1) && LineFrom(breaks[i], breaks[next + 1]).Width <= width) next++;
            Lines.Add(LineFrom(breaks[i], breaks[next]));
            i = next;
        }
    }

    /// <summary>Ends before the blanks and the line break that nobody sees.</summary>
    Line LineFrom(int from, int end)
    {
        if (end > from && IsNewLine(end - 1)) end--;
        var seen = end;
        while (seen > from && IsBlank(seen - 1)) seen--;
        return new(from, end, (pens[seen] - pens[from]) * Shrink);
    }

    float Widest()
    {
        var widest = 0f;
        foreach (var line in Lines) widest = Math.Max(widest, line.Width);
        return widest;
    }

    float Advance(int glyph) => Glyphs[glyph].Advance * SizeOf(Glyphs[glyph]);

    bool IsNewLine(int glyph) => Plain[Glyphs[glyph].Character] == '\n';

    bool IsBlank(int glyph) => Plain[Glyphs[glyph].Character] is ' ' or '\t';

    void Measure()
    {
        breaks.Clear();
        pens.Clear();
        breaks.Add(0);
        pens.Add(0);
        for (var i = 0; i < Glyphs.Count; i++)
        {
            if (i > 0 && MayBeginLine(i)) breaks.Add(i);
            pens.Add(pens[i] + Advance(i));
        }
        breaks.Add(Glyphs.Count);
        if (Glyphs.Count > 0 && IsNewLine(Glyphs.Count - 1)) breaks.Add(Glyphs.Count);
    }

    bool MayBeginLine(int glyph) => IsNewLine(glyph - 1) || !IsBlank(glyph)
        && (IsBlank(glyph - 1)
            || Plain[Glyphs[glyph - 1].Character] is '-' or '/' && glyph > 1 && !IsBlank(glyph - 2)
            || IsBetweenIdeographs(glyph));

    /// <summary>Chinese has no blanks: a line may end after any character, but not before most marks nor after an opening one.</summary>
    bool IsBetweenIdeographs(int glyph)
    {
        var (before, after) = (Plain[Glyphs[glyph - 1].Character], Plain[Glyphs[glyph].Character]);
        return (IsIdeographic(before) || IsIdeographic(after))
            && !"（“《".Contains(before) && !"，。！？：；、）”》…—·,.!?:;)%".Contains(after);
    }

    static bool IsIdeographic(char character) => character is >= '\u2e80' and <= '\u9fff' or >= '\uff00' and <= '\uffef';

    string Bare(string text)
    {
        styles.Clear();
        styles.Add((0, default));
        return text;
    }

    void Shape(int from, int end, Font font, int style)
    {
        while (from < end)
        {
            if (Plain[from] is '\n' or Markup.IconMark)
            {
                Glyphs.Add(new(null, 0, from, style, Plain[from] == '\n' ? 0 : IconSize + IconGap, 0, 0));
                from++;
                continue;
            }
            var face = font.For(CharacterAt(from));
            var next = from + Length(from);
            while (next < end && Plain[next] is not ('\n' or Markup.IconMark)
                && (char.IsWhiteSpace(Plain[next]) || font.For(CharacterAt(next)) == face)) next += Length(next);
            face.Shape(Plain, from, next - from, Glyphs, style);
            from = next;
        }
    }

    int Length(int at) => char.IsHighSurrogate(Plain[at]) && at + 1 < Plain.Length ? 2 : 1;

    int CharacterAt(int at) =>
        Length(at) == 2 && char.IsLowSurrogate(Plain[at + 1]) ? char.ConvertToUtf32(Plain[at], Plain[at + 1]) : Plain[at];
}
