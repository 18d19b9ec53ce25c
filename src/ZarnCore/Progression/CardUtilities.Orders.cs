using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <remarks>Names are compared by their text keys, so that a language doesn't shuffle the cards.</remarks>
public static partial class CardUtilities
{
    public static int CompareByLeagueLevel(Card a, Card b)
    {
        var cards = CardSimDataFacade.Instance;
        var (first, second) = GetCardIndexes(a, b);
        return cards.GetLeagueLevel(first).CompareTo(cards.GetLeagueLevel(second)) is not 0 and var order
            ? order
            : CompareByRarity(first, second);
    }

    public static int CompareByRarity(Card a, Card b)
    {
        var (first, second) = GetCardIndexes(a, b);
        return CompareByRarity(first, second);
    }

    public static int CompareByRarity(int first, int second)
    {
        var cards = CardSimDataFacade.Instance;
        return cards.GetRarity(first).CompareTo(cards.GetRarity(second)) is not 0 and var order ? order : CompareByName(first, second);
    }

    /// <summary>Cards of the same level are in reverse order of their names.</summary>
    public static int CompareByDisplayLevel(Card a, Card b) =>
        a.DisplayLevel.CompareTo(b.DisplayLevel) is not 0 and var order ? order : -CompareByName(a, b);

    public static int CompareByName(Card a, Card b)
    {
        var (first, second) = GetCardIndexes(a, b);
        return CompareByName(first, second);
    }

    public static int CompareByName(int first, int second)
    {
        var faces = CardRenderingDataFacade.Instance;
        return string.Compare(
            faces.GetDisplayNameStringToken(first), faces.GetDisplayNameStringToken(second), StringComparison.CurrentCulture);
    }

    public static (int First, int Second) GetCardIndexes(Card a, Card b) =>
        (CardSimDataFacade.Instance.GetIndex(a.CardId), CardSimDataFacade.Instance.GetIndex(b.CardId));
}
