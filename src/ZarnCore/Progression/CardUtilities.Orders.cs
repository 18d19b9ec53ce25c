using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <remarks>Names are compared by their text keys, so that a language doesn't shuffle the cards.</remarks>
public static partial class CardUtilities
{
    public static int CompareByLeagueLevel(Card a, Card b) =>
        Tables.Cards[a.CardId].League.CompareTo(Tables.Cards[b.CardId].League) is not 0 and var order ? order : CompareByRarity(a, b);

    public static int CompareByRarity(Card a, Card b) =>
        a.Rarity.CompareTo(b.Rarity) is not 0 and var order ? order : CompareByName(a, b);

    /// <summary>Cards of the same level are in reverse order of their names.</summary>
    public static int CompareByDisplayLevel(Card a, Card b) =>
        a.DisplayLevel.CompareTo(b.DisplayLevel) is not 0 and var order ? order : -CompareByName(a, b);

    public static int CompareByName(Card a, Card b) => string.Compare(a.Look.Name, b.Look.Name, StringComparison.CurrentCulture);
}
