using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnCore;

/// <summary>Computes properties of cards from their rules and the player's collection.</summary>
public static partial class CardUtilities
{
    /// <summary>Rarer cards begin at a higher level, so that cards with equal displayed levels are equally strong.</summary>
    public static int GetLevelDisplayAdjustment(CardRarity rarity) => rarity switch
    {
        CardRarity.Rare => Tuning.Game.CommonEquivalentLevelRare,
        CardRarity.Epic => Tuning.Game.CommonEquivalentLevelEpic,
        CardRarity.Legendary => Tuning.Game.CommonEquivalentLevelLegendary,
        _ => 0,
    };

    /// <summary>The level that players see; 0 if there is no card for the item.</summary>
    public static int GetDisplayLevel(IBuildItem item) =>
        FindCard(item) is { } card ? item.Level + GetLevelDisplayAdjustment(card.Rarity) : 0;

    public static CardType GetCardType(IBuildItem item) => CoreUtilities.GetCardType(item.BuildItemType);

    public static BuildItemType GetBuildItemType(CardType type, int targetId) => type switch
    {
        CardType.Spell => BuildItemType.Spell,
        CardType.Room => IsHatch(targetId) ? BuildItemType.Hatch : BuildItemType.Room,
        _ => BuildItemType.Invalid,
    };

    /// <summary>The card that places the item.</summary>
    public static CardRow? FindCard(IBuildItem item) => Tables.Cards.Find(item.TypeId, GetCardType(item));
    public static int GetCardId(IBuildItem item) => Tables.Cards[item.TypeId, GetCardType(item)].Id;

    public static bool IsHatch(int roomId) => Tables.Rooms[roomId].IsStairwellPlaceable;
    public static bool IsHatch(Card card) => card.CardType == CardType.Room && IsHatch(card.TargetId);
}
