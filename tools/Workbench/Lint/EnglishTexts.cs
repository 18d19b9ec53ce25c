using System.Text.Json;
using TolmCommon.Core;

namespace Workbench.Lint;

static class EnglishTexts
{
    /// <summary>The keys of all English texts, also of those that are needed before the others are loaded.</summary>
    public static HashSet<string> Keys() =>
    [
        .. KeysOf("texts/Localization/en-us/Text/StringTable.json"),
        .. KeysOf("texts/en-us/StringTable.json"),
    ];

    static List<string> KeysOf(string table)
    {
        using var texts = JsonDocument.Parse(PackedContent.Read(table));
        return [.. texts.RootElement.EnumerateObject().Select(text => text.Name)];
    }
}
