/*
 * Provides the ids under which CameraControllerComponent looks up its behaviours, and the hashes
 * of camera animations. Combat, Follow and Strategy are composed anew on each access from the
 * current battle, so their values can change when another battle begins.
 */
using Engine.Animation;
using ZarnCore;
using static ZarnCore.KingdomBattleInfo;

namespace ZarnClient;

/// <summary>The ids of the views. In battles some of them depend on the place.</summary>
public static class CameraBehaviorID
{
    public const string
        Default = "Default", FrontEnd = "FrontEnd", BuildMode = "BuildMode", CampaignMap = "CampaignMap", Kingdoms = "Kingdoms",
        KingdomsInventory = "KingdomsInventory", AnimatedCamera = "AnimatedCamera", BackendNone = "BackendNone";

    /// <summary>The camera animations, by the hash of their state's name.</summary>
    public static readonly int
        GateKeeperIntro = NameHasher.Of("GateKeeperIntro"), GateKeeperEnd = NameHasher.Of("GateKeeperEnd"),
        GateKeeperDeath = NameHasher.Of("GateKeeperDeath"), AttackIntroLeft = NameHasher.Of("AttackIntroLeft"),
        AttackIntroRight = NameHasher.Of("AttackIntroRight"), EndOfBattle = NameHasher.Of("EndOfBattle");

    public static bool InCampsite => InAttackType(KingdomAttackType.Camp);
    public static bool InCrystalCaves => InAttackType(KingdomAttackType.CrystalCave);
    public static bool InGateKeeper => InAttackType(KingdomAttackType.GateKeeper);
    public static bool InGateKeeper2 => InAttackType(KingdomAttackType.GateKeeper2);

    /// <summary>
    /// Gives "CrystalCavesCombat" in a crystal cave and "GenericCombat" without a battle.
    /// </summary>
    public static string Combat => Place + "Combat";
    public static string Follow => Place + "Follow";
    /// <summary>
    /// A campsite comes before defence, and defence before the place: defending in a gatekeeper
    /// battle gives "VisitorsStrategy". Combat and Follow don't make these two distinctions.
    /// </summary>
    public static string Strategy =>
        (InCampsite ? "Campsite" : CombatMetadataComponent.Instance is { IsDefenseMode: true } ? "Visitors" : Place) + "Strategy";

    static string Place => InCrystalCaves ? "CrystalCaves" : InGateKeeper || InGateKeeper2 ? "GateKeeper" : "Generic";

    /// <summary>
    /// False when there is no battle information, which leads Place to "Generic".
    /// </summary>
    static bool InAttackType(KingdomAttackType type) =>
        CombatMetadataComponent.Instance?.KingdomBattleInfo is { } battle && battle.AttackType == type;
}
