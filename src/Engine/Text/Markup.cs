/*
 * Separates a marked-up text into plain characters and a list of style changes. One pass copies
 * characters and hands whatever stands between angle brackets to a local function, which either
 * consumes it as a tag or leaves it as text. Opening tags push the style before them on a stack,
 * and closing tags restore it. Positions count characters of the plain text, not of the input.
 */
using System.Globalization;
using System.Text;
using Engine.Graphics;

namespace Engine.Text;

/// <summary>The differences between a part of a text and its label.</summary>
readonly record struct TextStyle(Color? Color = null, float? Size = null, float Raise = 0, bool Bold = false, int? Icon = null);

/// <summary>
/// Reads tags: color=#RRGGBB or a name, size, voffset, b, br, and sprite=N for an icon. Anything else in angle brackets remains text.
/// </summary>
static class Markup
{
    /// <summary>The character in place of an icon.</summary>
    public const char IconMark = '\uFFFC';

    static readonly Dictionary<string, Color> Names = new(StringComparer.OrdinalIgnoreCase)
    {
        ["white"] = Color.White, ["black"] = Color.Black, ["red"] = "#FF5C5C", ["green"] = "#7BD65A", ["blue"] = "#6FA8EE",
        ["yellow"] = "#FFE66D", ["orange"] = "#FFB454", ["purple"] = "#C58BFF", ["grey"] = "#A9B4C8", ["gray"] = "#A9B4C8",
    };

    /// <summary>Returns the text without tags, and the position of each change of style.</summary>
    public static string Read(string text, List<(int From, TextStyle Style)> styles)
    {
        // The list has an entry at 0 even for text without tags, so each character has a style.
        styles.Clear();
        styles.Add((0, default));
        if (!text.Contains('<')) return text;

        var plain = new StringBuilder(text.Length);
        var open = new Stack<(string Tag, TextStyle Before)>();
        var style = default(TextStyle);
        for (var i = 0; i < text.Length; i++)
        {
            // If a tag is refused, only its '<' is copied and the scan goes on behind it. In "1 <
            // 2 <b>x", the piece " 2 <b" is refused, but the later "<b>" still counts.
            if (text[i] == '<' && text.IndexOf('>', i) is > 0 and var end && Apply(text[(i + 1)..end])) i = end;
            else plain.Append(text[i]);
        }
        return plain.ToString();

        void Use(TextStyle next)
        {
            style = next;
            // A change at the same position replaces the last one, so positions strictly increase:
            // "<b><size=20>x" gives a single entry at 0, bold and of size 20.
            if (styles[^1].From == plain.Length) styles[^1] = (plain.Length, next);
            else styles.Add((plain.Length, next));
        }

        bool Apply(string tag)
        {
            if (tag is "br")
            {
                plain.Append('\n');
                return true;
            }
            if (tag is ['/', .. var closed])
            {
                // A closing tag without its opening one vanishes if its name is known, otherwise
                // it remains text.
                if (!open.Any(one => one.Tag == closed)) return closed is "color" or "size" or "voffset" or "b";
                // Also closes the tags opened since: in "<b><size=20>x</b>y", the size ends with
                // the bold. The check above guarantees a match before the stack is empty.
                while (open.Pop() is var (name, before))
                {
                    Use(before);
                    if (name == closed) break;
                }
                return true;
            }
            var equals = tag.IndexOf('=');
            var (key, value) = equals < 0 ? (tag, "") : (tag[..equals], tag[(equals + 1)..].Trim('"'));
            switch (key)
            {
                // The icon's style covers just its mark: "a<sprite=3>b" gives changes at 0, 1 and
                // 2.
                case "sprite" or "sprite index" when int.TryParse(value, out var icon):
                    var around = style;
                    Use(style with { Icon = icon });
                    plain.Append(IconMark);
                    Use(around);
                    return true;
                case "color" when Names.TryGetValue(value, out var color) || Color.TryParse(value, out color):
                    Open(style with { Color = color });
                    return true;
                case "size" when Number(value) is { } size:
                    Open(style with { Size = size });
                    return true;
                case "voffset" when Number(value) is { } raise:
                    Open(style with { Raise = raise });
                    return true;
                case "b" when equals < 0:
                    Open(style with { Bold = true });
                    return true;
                default:
                    return false;
            }

            void Open(TextStyle next)
            {
                open.Push((key, style));
                Use(next);
            }
        }
    }

    static float? Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : null;
}
