/*
 * Lets tutorials start on the player's progress, the date or the game mode. Init is where each
 * trigger reports or tests its condition; two of them also listen to events, so they can report
 * after Init as well.
 */
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;

namespace ZarnClient.FirstTimeUserExperience;

public sealed class FTUETriggerImmediate : FTUETrigger
{
    public override void Init() => Report();
}

public sealed class FTUETriggerOnProfileUpdate : FTUETrigger
{
    public override void Init()
    {
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, Report);
        Report();
    }
}

/// <summary>Activated once a day.</summary>
public sealed class FTUETriggerOnceDaily : FTUETrigger
{
    public string Key { get; set; } = "";

    public override void Init()
    {
        var (entry, today) = ($"FTUETriggerOnceDaily.{Key}", Clock.Now.DayOfYear);
        // -1 is no day of the year, so a missing entry never blocks the first report.
        if (Preferences.GetInt(entry, -1) == today) return;
        // The day is stored before the report, so another Init with the same Key on that day
        // returns above.
        Preferences.SetInt(entry, today);
        Report();
    }
}

/// <summary>Certain tutorials are completed.</summary>
public sealed class FTUETriggerWhenTutorialComplete : FTUETrigger
{
    public string[] CompletionKeys { get; set; } = [];

    public override void Init() => CheckTriggerCompletion();

    /// <summary>
    /// With no CompletionKeys this holds as soon as the profile has its list of completed
    /// tutorials.
    /// </summary>
    public override bool IsTriggered() =>
        LocalPlayer.Instance?.Profile?.CompletedTutorials is { } completed && Array.TrueForAll(CompletionKeys, completed.Contains);
}

/// <summary>The game is in one of certain modes.</summary>
public sealed class FTUETriggerIsInState : FTUETrigger
{
    Type[] targetStateTypes = [];

    public string[] TargetStateNames { get; set; } = [];

    public override void Configure(Action onTriggered)
    {
        base.Configure(onTriggered);
        // Must run before Init checks the mode: until then the array is empty and IsTriggered is
        // false.
        targetStateTypes = FTUEUtilities.FindTypes(TargetStateNames);
    }

    public override void Init()
    {
        EventManager.Instance.AddListener<GameModeStateEnteredEvent>(this, CheckTriggerCompletion);
        CheckTriggerCompletion();
    }

    public override bool IsTriggered() => Array.Exists(targetStateTypes, FTUEUtilities.IsInMode);
}
