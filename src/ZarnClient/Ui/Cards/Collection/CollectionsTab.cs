/*
 * Fills a scrolled list with the cards of one type in a given order and can jump to one of them.
 * Banners are released and acquired anew each time, while card views stay in a map and are reused.
 */
using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Shows all cards of a type, also those that the player doesn't have. They are grouped by league, each with a banner.</summary>
public sealed class CollectionsTab : Component
{
    readonly Dictionary<Card, CollectionsCard> cardToUIMap = [];

    public required CardType type;
    public required FluidScrollRect scroll;
    public required FluidViewPool<CollectionsCard> cardPool;
    public required FluidViewPool<CollectionsHeader> headerPool;

    public void Show(CardSortingType order)
    {
        OrganizedPlayerCards.Instance!.Sort(type, order, out var cards);
        headerPool.ReleaseAll();
        // Starts below league 0, so that league gets a banner too. Sorted leagues 0, 0, 2 give a
        // banner before the first and the third card.
        var lastLeague = -1;
        foreach (var card in cards ?? [])
        {
            var league = CardLooks.LeagueOf(card);
            if (order == CardSortingType.ByLeague && league > lastLeague)
            {
                headerPool.Acquire(scroll.Content!).SetData(league);
                lastLeague = league;
            }
            if (!cardToUIMap.TryGetValue(card, out var view)) view = cardToUIMap[card] = cardPool.Acquire(scroll.Content!);
            view.SetData(card);
            // A reused view would otherwise keep its place from the previous order.
            view.Transform.SetAsLastSibling();
        }
    }

    /// <summary>Scrolls to a card and opens its details.</summary>
    public void Open(int cardId)
    {
        // Only cards that Show has already placed are found; for others nothing happens.
        if (cardToUIMap.FirstOrDefault(entry => entry.Key.CardId == cardId).Value is not { } view) return;
        var content = scroll.Content!;
        // 1 is the top. A card whose upper edge is at -300, in content of 1000 and a viewport of
        // 400, gives 1 - 300 / 600 = 0.5. The lower limit of 1 prevents a division by zero if
        // everything fits.
        scroll.VerticalNormalizedPosition = 1
            + (view.RectTransform.AnchoredPosition.Y + view.RectTransform.Rect.Max.Y)
                / Math.Max(1, content.Size.Y - scroll.Viewport.Size.Y);
        view.Open();
    }
}
