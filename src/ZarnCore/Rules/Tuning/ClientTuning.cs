using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>Numbers of what is seen. Times are in seconds.</summary>
public sealed record ClientTuning
{
    /// <summary>The distance between the portal and the place where the party appears.</summary>
    public float AttackIntroOffset { get; init; }
    public float AttackIntroDelayPerCharacter { get; init; }
    public float AttackIntroSpawnTiming { get; init; }
    public float AttackIntroCameraTransitionTime { get; init; }

    // where each hero of the party stands
    public int[] AttackIntroXSpacing { get; init; } = [];
    public int[] AttackIntroYSpacing { get; init; } = [];
    public int[] AttackIntroZSpacing { get; init; } = [];

    [Key("globalChatPollTime")] public float ChatPollTime { get; init; }

    /// <summary>For a while after the player has said something, answers are fetched more often.</summary>
    [Key("quickGlobalChatPollTime")] public float QuickChatPollTime { get; init; }
    [Key("quickGlobalChatPollDuration")] public float QuickChatPollDuration { get; init; }

    public int HelpMissionInterval { get; init; }
    public int HelpMissionLevelCap { get; init; }
    public int MinimumLevelForRateUs { get; init; }
    public int MinutesBetweenRateUs { get; init; }
    public int TimesToShowRatesUs { get; init; }
    public int WinStreakForRateUs { get; init; }
}
