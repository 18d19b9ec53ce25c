using TolmCommon.Client;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>Describes in words how each side can win its stars.</summary>
public static class CombatVictoryConditionsHelper
{
    public static string GetStarRequirementText(CombatVictoryConditions conditions, int star)
    {
        var rooms = conditions.GetStarRequirementRoomCount(star);
        return StringTableComponent.Instance?.LocalizeFormat(
            rooms > 1 ? "$TEXT_PLAYER_STAR_REQUIREMENT_PLURAL" : "$TEXT_PLAYER_STAR_REQUIREMENT", rooms)
            ?? "";
    }

    /// <summary>In the order of the attacker's stars.</summary>
    public static string[] StarRequirements(CombatVictoryConditions conditions) =>
    [
        GetStarRequirementText(conditions, 1),
        GetStarRequirementText(conditions, 2),
        StringTableComponent.Instance?.SafeLocalize("$TEXT_THRONE_DESTROYED") ?? "",
    ];
}
