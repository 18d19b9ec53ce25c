using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnCore;

public static partial class CardUtilities
{
    /// <summary>The action points that the card costs in a battle; 0 for cards that aren't played.</summary>
    public static int GetCombatCost(Card card)
    {
        var ability = card.CardType switch
        {
            CardType.Spell => Tables.Spells[card.TargetId].AbilityId,
            CardType.Ability => card.TargetId,
            _ => 0,
        };
        return Tables.Abilities.Find(ability)?.ActionPoints ?? 0;
    }

    public static int GetBaseBuildModeCost(CardType type, int targetId) => type switch
    {
        CardType.Spell => Tables.Spells[targetId].MightPoints,
        CardType.Room => Tables.Rooms[targetId].FortressPoints,
        CardType.Kingdom => Tables.MapBuildings[targetId].PlacementCost,
        _ => 0,
    };

    public static int GetBaseBuildModeCost(IBuildItem item) => GetBaseBuildModeCost(GetCardType(item), item.TypeId);
    public static int GetBaseBuildModeCost(Card card) => GetBaseBuildModeCost(card.CardType, card.TargetId);

    public static int GetAdditionalCostPerDuplicate(CardType type, int targetId) => type switch
    {
        CardType.Spell => Tables.Spells[targetId].AdditionalCostPerDuplicate,
        CardType.Room => Tables.Rooms[targetId].AdditionalCostPerDuplicate,
        CardType.Kingdom => Tables.MapBuildings[targetId].AdditionalCostPerDuplicate,
        _ => 0,
    };

    /// <summary>Each additional copy costs more.</summary>
    public static int GetDynamicBuildModeCost(int baseCost, int additionalCount, CardType type, int targetId) =>
        baseCost + additionalCount * GetAdditionalCostPerDuplicate(type, targetId);

    public static int GetDynamicBuildModeCost(IBuildItem item, int additionalCount) =>
        GetBaseBuildModeCost(item) is >= 1 and var cost
            ? GetDynamicBuildModeCost(cost, additionalCount, GetCardType(item), item.TypeId)
            : GetBaseBuildModeCost(item);

    public static int GetDynamicBuildModeCost(Card card, int additionalCount) =>
        GetBaseBuildModeCost(card) is >= 1 and var cost
            ? GetDynamicBuildModeCost(cost, additionalCount, card.CardType, card.TargetId)
            : GetBaseBuildModeCost(card);

    /// <summary>What one more copy costs.</summary>
    public static int GetDynamicBuildModeCost(Card card) => GetDynamicBuildModeCost(card, Count(card));

    /// <summary>A fortress has one of each room that can't be removed, and at most one of each storage.</summary>
    public static bool StandsOnlyOnce(Card card) => card.CardType == CardType.Room
        && (!Tables.Rooms[card.TargetId].IsRemovable || Tables.Storages.IsStorageRoom(card.TargetId));

    /// <summary>Whether the player may place one more copy, and has the points for it.</summary>
    public static bool CanPlaceAnother(Card card) => !IsComplete(card) && PlayerGamePointsCounter.CanAfford(card);

    /// <summary>Whether the fortress has as many copies as it may.</summary>
    public static bool IsComplete(Card card) => StandsOnlyOnce(card) && Count(card) > 0;

    /// <summary>The number of copies in the fortress, or in the stored layout if none is loaded.</summary>
    public static int Count(Card card)
    {
        var profile = LocalPlayer.LocalProfile;
        return card.CardType switch
        {
            CardType.Spell => Count(SpellPlacementRegister.Instance, profile.Fortress?.GetSpells(profile.PlayerCards)),
            CardType.Room when IsHatch(card) => Count(HatchPlacementRegister.Instance, profile.Fortress?.GetHatches(profile.PlayerCards)),
            CardType.Room => Count(RoomPlacementRegister.Instance, profile.Fortress?.GetRooms(profile.PlayerCards)),
            CardType.Kingdom => CoreUtilities.GetKingdomCardsPlaced(profile)?.Count(placed => placed.CardId == card.CardId) ?? 0,
            _ => 0,
        };

        // a fortress that is loaded has at least its seat, but maybe no traps
        int Count(IReadOnlyCollection<IBuildItem>? placed, List<Card>? stored) =>
            placed is not null && RoomPlacementRegister.Instance is { Count: > 0 }
            ? placed.Count(item => item.TypeId == card.TargetId)
            : stored?.Count(other => other.TargetId == card.TargetId) ?? 0;
    }
}
