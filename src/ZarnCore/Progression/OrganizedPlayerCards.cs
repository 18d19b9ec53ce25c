using TolmCommon.Core;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnCore;

public enum CardSortingType { Unsorted = -1, ByLeague, ByRarity, ByLevel, ByName, Count }

/// <summary>The lists were updated with the player's cards.</summary>
public sealed class CardsOrganized : StaticBaseEvent<CardsOrganized>;

/// <summary>
/// All cards that a player can collect, by type. Those that he doesn't have are included with level 0 and no copies. The objects are copies
/// and stay the same until the next sign-in.
/// </summary>
public sealed class OrganizedPlayerCards : IGameComponent
{
    sealed class CardCategoryInfo
    {
        public List<Card> Cards { get; } = [];
        public int OwnedCount { get; set; }
        public CardSortingType SortingType { get; set; } = CardSortingType.Unsorted;
    }

    static readonly CardType[] ShownTypes = [CardType.Hero, CardType.Spell, CardType.Room, CardType.Kingdom];

    Dictionary<CardType, CardCategoryInfo> categories = [];
    Dictionary<int, Card> cardIdToCard = [];

    public static OrganizedPlayerCards? Instance { get; private set; }

    public void Create()
    {
        EventManager.Instance.AddListener<PlayerAuthenticationSuccess>(this, Init);
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, OnProfileUpdated);
        Instance = this;
    }

    public void Destroy() => Instance = null;

    /// <summary>Null for a card that can't be collected.</summary>
    public Card? GetCard(int cardId) => cardIdToCard.GetValueOrDefault(cardId);

    /// <summary>Null for types without a list, such as abilities.</summary>
    public List<Card>? GetCards(CardType type) => categories.GetValueOrDefault(type)?.Cards;

    public void GetOwnedCounts(CardType type, out int owned, out int total)
    {
        var category = categories.GetValueOrDefault(type);
        (owned, total) = (category?.OwnedCount ?? 0, category?.Cards.Count ?? 0);
    }

    /// <summary>Sorts the list of this type. Returns false if it already was in that order.</summary>
    public bool Sort(CardType type, CardSortingType order, out List<Card>? sorted, bool forced = false)
    {
        sorted = GetCards(type);
        if (sorted is null || !forced && categories[type].SortingType == order) return false;
        Sort(sorted, order);
        categories[type].SortingType = order;
        return true;
    }

    /// <summary>An unknown order changes nothing.</summary>
    public static void Sort(List<Card> cards, CardSortingType order)
    {
        Comparison<Card>? comparison = order switch
        {
            CardSortingType.ByLeague => CardUtilities.CompareByLeagueLevel,
            CardSortingType.ByRarity => CardUtilities.CompareByRarity,
            CardSortingType.ByLevel => CardUtilities.CompareByDisplayLevel,
            CardSortingType.ByName => CardUtilities.CompareByName,
            _ => null,
        };
        if (comparison is not null) cards.Sort(comparison);
    }

    public static void CopyData(Card source, Card target) => (target.Count, target.Level) = (source.Count, source.Level);

    void Init()
    {
        cardIdToCard = [];
        categories = ShownTypes.ToDictionary(type => type, _ => new CardCategoryInfo());
        foreach (var rules in Tables.Cards.Rows)
        {
            var isKnown = rules.Status is CardStatus.Normal or CardStatus.NoDistributeVisible;
            if (!isKnown && !BuildConfigurator.UseNonDistributedCards) continue;
            var card = cardIdToCard[rules.Id] = new() { CardId = rules.Id };
            GetCards(rules.Type)?.Add(card);
        }
        if (LocalPlayer.Instance?.Profile is { } profile) UpdateLocalPlayer(profile);
    }

    void OnProfileUpdated(PlayerProfileUpdated update)
    {
        if (categories.Count > 0) UpdateLocalPlayer(update.Current);
    }

    void UpdateLocalPlayer(PlayerProfile profile)
    {
        foreach (var category in categories.Values)
        {
            category.OwnedCount = 0;
            if (category.SortingType == CardSortingType.ByLevel) category.SortingType = CardSortingType.Unsorted;
        }
        foreach (var owned in profile.PlayerCards)
        {
            if (GetCard(owned.CardId) is not { } card) continue;
            CopyData(owned, card);
            if (categories.TryGetValue(card.CardType, out var category)) category.OwnedCount++;
        }
        CardsOrganized.SendMessage();
    }
}
