using TolmCommon.Core;

namespace TolmCommon.Client.FirstTimeUserExperience;

[Flags]
public enum FTUEMetadataFlags
{
    /// <summary>From its end on the player may be sent notifications.</summary>
    NotificationsActivator = 1,

    DoNotDisableOfflineActivityWidget = 2,
    SkipTriggersDoNotCascade = 4,

    /// <summary>It only counts as done when one of its commands said so; otherwise it comes again.</summary>
    RequireCommandConfirmationToCompleteTutorial = 8,

    StopAllMusicOnActivation = 16,
    UNUSED = 32,
    SkippingAbortsCombat = 64,
    DisableOfflineActivityWidgetIfThisTutorialIsUnfinished = 128,
    ShowEditFortressRemoveButton = 256,
}

/// <summary>One lesson: when it comes, when it isn't needed, what it changes while it runs, and its steps.</summary>
public sealed class FTUETutorial
{
    public FTUETutorialElementMetadata Metadata { get; set; } = new();
    public FTUETutorialElementTriggerSet TriggerSet { get; set; } = new();
    public FTUETutorialElementTriggerSet[] SkipTriggerSets { get; set; } = [];

    /// <summary>Not there until the tutorial is about to run; neither are the commands.</summary>
    public IFTUETutorialElementConfiguration[]? Configurations { get; set; }

    public IFTUETutorialElementCommand[]? Commands { get; set; }
    public bool CompletionConfirmed { get; set; }

    public IEnumerable<FTUETutorialElementTriggerSet> TriggerSets => [TriggerSet, .. SkipTriggerSets];
}

public sealed class FTUETutorialElementMetadata
{
    int cachedFacadeIndex = -1;

    public int Flags { get; set; }
    public string? Created { get; set; }
    public string? Edited { get; set; }
    public string? TelemetryKey { get; set; }

    /// <summary>The first command during which the player may skip the rest, and during how many he may.</summary>
    public int SkipAvailabilityStart { get; set; }

    public int SkipAvailabilityCount { get; set; }

    /// <summary>Whoever skips this one needs those neither.</summary>
    public string[] AdditionalSkipTutorials { get; set; } = [];

    public bool HasFlags(int mask) => (Flags & mask) == mask;
    public bool HasFlags(FTUEMetadataFlags flags) => HasFlags((int)flags);
    public string GetCompletionKey() => cachedFacadeIndex < 0 ? "" : ZarnCore.FTUEDataFacade.Instance.GetCompletionKey(cachedFacadeIndex);
    public void CacheFacadeIndex(int row) => cachedFacadeIndex = row;
    public int CacheFacadeIndex() => cachedFacadeIndex;
}

/// <summary>Ready when all its triggers have been set off and all its conditions hold.</summary>
public sealed class FTUETutorialElementTriggerSet
{
    /// <summary>The lowest comes first.</summary>
    public int Priority { get; set; }

    public IFTUETutorialElementTrigger[] Triggers { get; set; } = [];
    public IFTUETutorialElementConditional[] Conditionals { get; set; } = [];

    public bool IsTriggered => Array.TrueForAll(Triggers, trigger => trigger.IsTriggered()) && Array.TrueForAll(Conditionals, condition => condition.IsConditionMet());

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

/// <summary>A step. It says that it is done exactly once, by <see cref="FTUETutorialCommandComplete"/>, and may run again another time.</summary>
public interface IFTUETutorialElementCommand
{
    void Run();

    /// <summary>Stops a running step: nothing it began goes on.</summary>
    void Abort();
}

/// <summary>Tells when something may have become true, and answers whether it is. The answer outlives <see cref="Deinit"/>.</summary>
public interface IFTUETutorialElementTrigger
{
    void Configure(Action onTriggered);
    void Init();
    void Deinit();
    bool IsTriggered();
}

public interface IFTUETutorialElementConditional
{
    bool IsConditionMet();
}

/// <summary>Something that is different while the tutorial runs.</summary>
public interface IFTUETutorialElementConfiguration
{
    void Init();
    void Deinit();
}
