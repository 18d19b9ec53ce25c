namespace Workbench.Packing.Rules;

/// <summary>The keys of a thing's texts. The key of the second text is that of the description with FIC in place of DESC.</summary>
static class TextKeys
{
    public static string Name(Entry entry) => entry.Kind switch
    {
        "vault" => $"$VAULT_NAME_{entry.Id}",
        "chapter" => $"$CHAPTER_{entry.Id}",
        "mission" or "activity" => $"$MISSION_{entry.Id}",
        "challenge" => "$CHALLENGE_" + Word(entry),
        "tour" or "games" or "siege" or "siege2" => "$SEASON_" + Word(entry),
        "shelf" => "$SHELF_" + Word(entry),
        "news" => "$NEWS_" + Word(entry),
        "offer" or "ware" => "$WARE_" + Word(entry),
        _ => "$CARD_" + Word(entry),
    };

    public static string Description(Entry entry) => entry.Kind switch
    {
        "mission" or "activity" => $"$MISSION_DESC_{entry.Id}",
        "challenge" => "$CHALLENGE_DESC_" + Word(entry),
        "news" => "$NEWS_DESC_" + Word(entry),
        "tour" or "games" or "siege" or "siege2" => "$SEASON_DESC_" + Word(entry),
        "offer" or "ware" => "$WARE_DESC_" + Word(entry),
        _ => "$CARD_DESC_" + Word(entry),
    };

    public static string Fiction(Entry entry) => Description(entry).Replace("_DESC_", "_FIC_");

    /// <summary>A text with a word of its own, such as "banner".</summary>
    public static string Saying(Entry entry, string word) => $"{Name(entry)}_{word.ToUpperInvariant()}";

    /// <summary>Who lives in a hold of the campaign.</summary>
    public static string Owner(Entry hold) => "$OWNER_" + Word(hold);

    static string Word(Entry entry) => entry.Slug.ToUpperInvariant().Replace('-', '_');
}
