namespace ZarnCore;

/// <summary>What follows from a card's rules row.</summary>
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
}
