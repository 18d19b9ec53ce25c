/*
 * Lists the kinds that Vault.Type tells apart, None being the default.
 */
namespace ZarnCore.Backend.Model;

public enum VaultType
{
    None,
    Raid,
    Free,
    Guild,
    DailyMission,
    League,
    Store,
    Campaign,
    Bonus,
    GateKeeperDamageMilestone,
    DailyBonusSingleCard,
    DailyBonus,
    GateKeeper2DamageMilestone,
}
