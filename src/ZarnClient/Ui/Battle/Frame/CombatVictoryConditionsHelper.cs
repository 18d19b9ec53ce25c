using TolmCommon.Client;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>Describes in words how each side can win its stars.</summary>
public static class CombatVictoryConditionsHelper
{
    public static string GetStarRequirementText(CombatVictoryConditions conditions, string key)
    {
        var rooms = conditions.GetStarRequirementRoomCount(key);
        return StringTableComponent.Instance?.LocalizeFormat(
            rooms > 1 ? "$TEXT_PLAYER_STAR_REQUIREMENT_PLURAL" : "$TEXT_PLAYER_STAR_REQUIREMENT", rooms)
            ?? "";
    }

    /// <summary>In the order of the attacker's stars.</summary>
    public static string[] StarRequirements(CombatVictoryConditions conditions) =>
    [
        GetStarRequirementText(conditions, Constants.AttackerStarDestructionPct1Key),
        GetStarRequirementText(conditions, Constants.AttackerStarDestructionPct2Key),
        StringTableComponent.Instance?.SafeLocalize("$TEXT_THRONE_DESTROYED") ?? "",
    ];
}
