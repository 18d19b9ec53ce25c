using Workbench.Packing.Rules;

namespace Workbench.Packing.Texts;

/// <summary>
/// The texts in designers' files: the names of things, and the two texts in quotes below them, the first a description, the second a joke.
/// </summary>
static class ThingTexts
{
    public static IEnumerable<(string key, string text)> In(Catalogue catalogue) => catalogue.All.SelectMany(Of);

    static IEnumerable<(string key, string text)> Of(Entry entry)
    {
        if (entry.Texts.Count > 0 || entry.Kind is "vault" or "chapter" or "shelf" or "offer" or "ware")
            yield return (TextKeys.Name(entry), entry.Name);
        if (entry.Texts is [var description, ..]) yield return (TextKeys.Description(entry), description);
        if (entry.Texts is [_, var fiction]) yield return (TextKeys.Fiction(entry), fiction);
        foreach (var (word, text) in entry.Sayings) yield return (TextKeys.Saying(entry, word), text);
        if (entry.Kind == "hold" && entry.Name.StartsWith("campaign-", StringComparison.Ordinal))
            yield return (TextKeys.Owner(entry), entry.Words("owner")!);
        foreach (var child in entry.Children)
        {
            if (entry.Kind == "chapter" && child.Kind == "level") yield return ($"{TextKeys.Name(entry)}_LVL{child.Id - 1}", child.Name);
            foreach (var text in Of(child)) yield return text;
        }
    }
}
