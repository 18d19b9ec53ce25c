using TolmCommon.Core;
using ZarnCore;

namespace TolmCommon.Client.FirstTimeUserExperience;

[Flags]
public enum FTUEMetadataFlags
{
    /// <summary>After its end the player can be asked for notifications.</summary>
    NotificationsActivator = 1,

    DoNotDisableOfflineActivityWidget = 2,
    SkipTriggersDoNotCascade = 4,

    /// <summary>It counts as completed only if one of its commands has confirmed that; otherwise it will run again.</summary>
    RequireCommandConfirmationToCompleteTutorial = 8,

    StopAllMusicOnActivation = 16,
    UNUSED = 32,
    SkippingAbortsCombat = 64,
    DisableOfflineActivityWidgetIfThisTutorialIsUnfinished = 128,
    ShowEditFortressRemoveButton = 256,
}

/// <summary>
/// A tutorial: its triggers, the conditions under which it isn't needed, settings that are different while it runs, and its commands.
/// </summary>
public sealed class FTUETutorial
{
    public FTUETutorialElementMetadata Metadata { get; set; } = new();
    public FTUETutorialElementTriggerSet TriggerSet { get; set; } = new();
    public FTUETutorialElementTriggerSet[] SkipTriggerSets { get; set; } = [];

    /// <summary>Null until the tutorial is about to run, like the commands.</summary>
    public IFTUETutorialElementConfiguration[]? Configurations { get; set; }

    public IFTUETutorialElementCommand[]? Commands { get; set; }
    public bool CompletionConfirmed { get; set; }

    public IEnumerable<FTUETutorialElementTriggerSet> TriggerSets => [TriggerSet, .. SkipTriggerSets];
}

public sealed class FTUETutorialElementMetadata
{
    public int Flags { get; set; }
    public string? TelemetryKey { get; set; }

    /// <summary>The first command during which the tutorial can be skipped, and the number of such commands.</summary>
    public int SkipAvailabilityStart { get; set; }

    public int SkipAvailabilityCount { get; set; }

    /// <summary>The tutorials that are skipped together with this one.</summary>
    public string[] AdditionalSkipTutorials { get; set => field = value ?? []; } = [];

    public TutorialRow Rules { get; internal set; } = new();

    public bool HasFlags(int mask) => (Flags & mask) == mask;
    public bool HasFlags(FTUEMetadataFlags flags) => HasFlags((int)flags);
    public string GetCompletionKey() => Rules.CompletionKey;
}

/// <summary>Ready when all triggers were activated and all conditions are true.</summary>
public sealed class FTUETutorialElementTriggerSet
{
    /// <summary>The lowest number runs first.</summary>
    public int Priority { get; set; }

    public IFTUETutorialElementTrigger[] Triggers { get; set; } = [];
    public IFTUETutorialElementConditional[] Conditionals { get; set; } = [];

    public bool IsTriggered =>
        Array.TrueForAll(Triggers, trigger => trigger.IsTriggered())
        && Array.TrueForAll(Conditionals, condition => condition.IsConditionMet());

    public void Configure()
    {
        foreach (var trigger in Triggers) trigger.Configure(OnSubTriggerActivated);
    }

    public void Init()
    {
        foreach (var trigger in Triggers) trigger.Init();
    }

    public void Deinit()
    {
        foreach (var trigger in Triggers)
        {
            Listening.End(trigger);
            trigger.Deinit();
        }
    }

    void OnSubTriggerActivated()
    {
        if (IsTriggered) FTUETutorialTriggerReady.SendMessage(this);
    }
}

/// <summary>A command. It reports its end exactly once, by <see cref="FTUETutorialCommandComplete"/>, and can run again later.</summary>
[FoundByKind]
public interface IFTUETutorialElementCommand
{
    void Run();

    /// <summary>Stops the command and everything that it has started.</summary>
    void Abort();
}

/// <summary>
/// Reports that something may have become true, and returns whether it is. The result stays valid after <see cref="Deinit"/>.
/// </summary>
[FoundByKind]
public interface IFTUETutorialElementTrigger
{
    void Configure(Action onTriggered);
    void Init();
    void Deinit();
    bool IsTriggered();
}

[FoundByKind]
public interface IFTUETutorialElementConditional
{
    bool IsConditionMet();
}

/// <summary>A setting that is different while the tutorial runs.</summary>
[FoundByKind]
public interface IFTUETutorialElementConfiguration
{
    void Init();
    void Deinit();
}
