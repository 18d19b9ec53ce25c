/*
 * Names the values for the rarity, status, range and category of cards.
 */
namespace ZarnCore;

/// <summary>
/// No member has the value 0, so a rarity that was never set matches none of them.
/// </summary>
public enum CardRarity { Invalid = -1, Common = 1, Rare = 2, Epic = 3, Legendary = 4 }

public enum CardStatus
{
    CardOnlyDeprecation = -2,
    FullDeprecation = -1,
    Normal = 0,
    NoDistribute = 1,
    DevDistribute = 2,

    /// <summary>Visible in the collection, but players can't get it.</summary>
    NoDistributeVisible = 3,
}

public enum CardRangeType { Melee, Mid, Ranged }

/// <summary>
/// The value 5 is not used, so a value is not the member's position.
/// </summary>
public enum CardCategoryType
{
    Damage = 0,
    Support = 1,
    Tough = 2,
    Defense = 3,
    Spawner = 4,
    Guard = 6,
    Trap = 7,
    Turret = 8,
    Harvest = 9,
    Throne = 10,
    Obstacle = 11,
}
