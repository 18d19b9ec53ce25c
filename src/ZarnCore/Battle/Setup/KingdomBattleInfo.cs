using TolmCommon.Core;
using XnaGeometry;

namespace ZarnCore;

/// <summary>The target of a battle on the kingdom map.</summary>
public sealed class KingdomBattleInfo
{
    /// <summary>The first eight are outposts, numbered as by the service.</summary>
    public enum KingdomAttackType
    {
        Camp,
        CrystalCave,
        GateKeeper,
        GateKeeper2,
        CitadelRook,
        CitadelQuarry,
        CitadelBastion,
        Citadel,
        None,
        Fortress,
    }

    public KingdomAttackType AttackType { get; set; }
    public Int2 AttackCoord { get; set; }
    public string? RaidPartyId { get; set; }

    /// <summary>-1 for a fortress.</summary>
    public int OutpostLevel { get; set; }

    /// <summary>The character that leads the outpost; -1 for none.</summary>
    public int OutpostLeaderId { get; set; } = -1;

    public string? OutpostAvatar { get; set; }

    /// <summary>The id of the building on the hex of the attacked fortress, or 0.</summary>
    public int CardAttackingId { get; set; }

    /// <summary>Seconds between the party's arrival and the battle.</summary>
    [Offered]
    public int BattleStartTime { get; set; }

    /// <summary>
    /// The highest card level for each rarity, beginning with <see cref="CardRarity.Common"/>; null if levels aren't limited.
    /// </summary>
    public List<int>? BattleCardMaxLevels { get; set; }

    /// <summary>The real levels of the cards while they are limited.</summary>
    public Dictionary<int, int>? CachedCardMaxLevels { get; set; }

    public bool IsGateKeeper => AttackType is KingdomAttackType.GateKeeper or KingdomAttackType.GateKeeper2;

    /// <summary>The current battle's target on the kingdom map.</summary>
    public static KingdomBattleInfo? Current => CombatMetadataComponent.Instance?.KingdomBattleInfo;

    public static bool IsAgainstOutpost => Current is { AttackType: not KingdomAttackType.Fortress };
}
