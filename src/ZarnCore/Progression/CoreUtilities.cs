using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnCore;

/// <summary>Computes what fortresses store and produce, and what can be won in a battle against them.</summary>
public static partial class CoreUtilities
{
    public static readonly CurrencyType[] RaidableCurrencies =
    [
        CurrencyType.Gold,
        CurrencyType.Crystals,
        CurrencyType.PEP,
        CurrencyType.Stone,
    ];

    public static CardType GetCardType(BuildItemType type) => type switch
    {
        BuildItemType.Room or BuildItemType.Hatch => CardType.Room,
        BuildItemType.Spell => CardType.Spell,
        _ => CardType.Invalid,
    };

    /// <summary>The buildings around the player's fortress on the kingdom map; none while he has no place there.</summary>
    public static List<KingdomCardsPlaced>? GetKingdomCardsPlaced(PlayerProfile profile) =>
        profile.KingdomMap?.FortressInfo?.KingdomCardsPlaced;

    /// <summary>Those of them that raiders haven't broken, at a moment by the clock of the game service.</summary>
    public static IEnumerable<KingdomCardsPlaced> GetKingdomCardsStanding(PlayerProfile profile, long at) =>
        (GetKingdomCardsPlaced(profile) ?? []).Where(placed => IsStanding(placed, at));

    /// <summary>What they take from every hero who comes to raid the fortress.</summary>
    public static int GetTurretDamage(PlayerProfile defender, long at) => GetKingdomCardsStanding(defender, at).Sum(placed =>
        Tables.MapBuildings.Find(placed.CardId) is { } building
            ? CombatUtilities.GetPercentageGrowth(
                building.TurretDamage, building.PercentPerLevel, defender.GetPlayerCard(placed.CardId)?.Level ?? 1)
            : 0);

    public static bool IsStanding(KingdomCardsPlaced placed, long at) => Tuning.Kingdom.StandsAgainTs(placed.LastDefeatedTs) <= at;

    /// <summary>Rooms store all currencies, buildings on the kingdom map only stone.</summary>
    public static int CalculateFortressCapacity(PlayerProfile profile, CurrencyType currency)
    {
        var capacity = 0;
        foreach (var card in profile.FortressDeck ?? []) capacity += Capacity(card.CardId, card.Level, currency);
        if (currency != CurrencyType.Stone) return capacity;
        foreach (var placed in GetKingdomCardsPlaced(profile) ?? [])
            capacity += Capacity(placed.CardId, profile.GetPlayerCard(placed.CardId)?.Level ?? 0, currency);
        return capacity;
    }

    /// <summary>How full the storages are, from 0 to 1; 0 if there are none.</summary>
    public static float CalculateFortressFullness(PlayerProfile profile, CurrencyType currency)
    {
        var capacity = CalculateFortressCapacity(profile, currency);
        return capacity < 1 ? 0 : Math.Clamp((float)profile.GetCurrencyAmount(currency) / capacity, 0, 1);
    }

    /// <summary>The free storage. Bought or granted amounts may exceed the capacity.</summary>
    public static int GetFreeCapacity(PlayerProfile profile, CurrencyType currency) =>
        Math.Max(CalculateFortressCapacity(profile, currency) - profile.GetCurrencyAmount(currency), 0);

    static int Capacity(int cardId, int level, CurrencyType currency)
    {
        if (Tables.Cards.Find(cardId) is not { } card) return 0;
        return Tables.Storages.Find(card.TargetId, level, currency)?.Capacity ?? 0;
    }
}
