using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnCore;

/// <summary>What follows from a card's rules row, and what its copies cost.</summary>
public static class CardUtilities
{
    /// <summary>Rarer cards start higher, so that equal levels shown are equal in strength.</summary>
    public static int GetLevelDisplayAdjustment(CardRarity rarity) => rarity switch
    {
        CardRarity.Rare => 2,
        CardRarity.Epic => 4,
        CardRarity.Legendary => 8,
        _ => 0,
    };

    /// <summary>The level that players see; 0 for what has no card.</summary>
    public static int GetDisplayLevel(IBuildItem item)
    {
        var cards = CardSimDataFacade.Instance;
        return cards.GetIndex(item.TypeId, GetCardType(item)) is >= 0 and var card ? item.Level + GetLevelDisplayAdjustment(cards.GetRarity(card)) : 0;
    }

    public static CardType GetCardType(IBuildItem item) => item.BuildItemType switch
    {
        BuildItemType.Room or BuildItemType.Hatch => CardType.Room,
        BuildItemType.Spell => CardType.Spell,
        _ => CardType.Invalid,
    };

    public static bool IsHatch(int roomId) => RoomRulesDataFacade.Instance.IsStairwellPlaceable(RoomRulesDataFacade.Instance.GetTableIndex(roomId));
    public static bool IsHatch(Card card) => card.CardType == CardType.Room && IsHatch(card.TargetId);

    public static int GetBaseBuildModeCost(CardType type, int targetId) => type switch
    {
        CardType.Spell => SpellDataFacade.Instance.GetMightPoints(SpellDataFacade.Instance.IndexFromID(targetId)),
        CardType.Room => RoomRulesDataFacade.Instance.GetFortressPoints(RoomRulesDataFacade.Instance.GetTableIndex(targetId)),
        CardType.Kingdom => KingdomCardSimDataFacade.Instance.GetPlacementCost(targetId),
        _ => 0,
    };

    public static int GetBaseBuildModeCost(IBuildItem item) => GetBaseBuildModeCost(GetCardType(item), item.TypeId);
    public static int GetBaseBuildModeCost(Card card) => GetBaseBuildModeCost(card.CardType, card.TargetId);

    public static int GetAdditionalCostPerDuplicate(CardType type, int tableIndex) => type switch
    {
        CardType.Spell => SpellDataFacade.Instance.GetAdditionalCostPerDuplicate(tableIndex),
        CardType.Room => RoomRulesDataFacade.Instance.GetAdditionalCostPerDuplicate(tableIndex),
        CardType.Kingdom => KingdomCardSimDataFacade.Instance.GetAdditionalCostPerDuplicate(tableIndex),
        _ => 0,
    };

    /// <summary>The row of what the card stands for in its own table.</summary>
    public static int GetDataSetTableIndex(Card card) => card.CardType switch
    {
        CardType.Hero => CharacterSimDataFacade.Instance.IndexFromID(card.TargetId),
        CardType.Spell => SpellDataFacade.Instance.IndexFromID(card.TargetId),
        CardType.Ability => AbilitySimDataFacade.Instance.GetIndexOfAbilityID(card.TargetId),
        CardType.Room => RoomRulesDataFacade.Instance.GetTableIndex(card.TargetId),
        CardType.Kingdom => KingdomCardSimDataFacade.Instance.IndexFromID(card.TargetId),
        _ => -1,
    };

    /// <summary>Every copy costs more than the one before.</summary>
    public static int GetDynamicBuildModeCost(int baseCost, int additionalCount, CardType type, int tableIndex) =>
        baseCost + additionalCount * GetAdditionalCostPerDuplicate(type, tableIndex);

    public static int GetDynamicBuildModeCost(IBuildItem item, int additionalCount) =>
        GetBaseBuildModeCost(item) is >= 1 and var cost
            ? GetDynamicBuildModeCost(cost, additionalCount, GetCardType(item), item.DataSetTableIndex)
            : GetBaseBuildModeCost(item);

    public static int GetDynamicBuildModeCost(Card card, int additionalCount) =>
        GetBaseBuildModeCost(card) is >= 1 and var cost
            ? GetDynamicBuildModeCost(cost, additionalCount, card.CardType, GetDataSetTableIndex(card))
            : GetBaseBuildModeCost(card);

    /// <summary>What one more copy costs.</summary>
    public static int GetDynamicBuildModeCost(Card card) => GetDynamicBuildModeCost(card, Count(card));

    /// <summary>How many copies stand in the fortress, or in the stored one while none is loaded.</summary>
    public static int Count(Card card)
    {
        var profile = LocalPlayer.LocalProfile;
        return card.CardType switch
        {
            CardType.Spell => Count(SpellPlacementRegister.Instance, profile.Fortress?.GetSpells(profile.PlayerCards)),
            CardType.Room when IsHatch(card) => Count(HatchPlacementRegister.Instance, profile.Fortress?.GetHatches(profile.PlayerCards)),
            CardType.Room => Count(RoomPlacementRegister.Instance, profile.Fortress?.GetRooms(profile.PlayerCards)),
            CardType.Kingdom => profile.KingdomMap?.FortressInfo?.KingdomCardsPlaced?.Count(placed => placed.CardId == card.CardId) ?? 0,
            _ => 0,
        };

        int Count(IReadOnlyCollection<IBuildItem>? placed, List<Card>? stored) => placed is { Count: > 0 }
            ? placed.Count(item => item.TypeId == card.TargetId)
            : stored?.Count(other => other.TargetId == card.TargetId) ?? 0;
    }
}
