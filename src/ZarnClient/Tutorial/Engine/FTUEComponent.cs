using System.Numerics;
using TolmCommon.Core;
using ZarnClient;
using ZarnClient.Audio;
using ZarnClient.FirstTimeUserExperience;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend;

namespace TolmCommon.Client.FirstTimeUserExperience;

/// <summary>
/// Runs the tutorials, one at a time: it waits for their triggers, runs their commands, and stores that the player has completed them. When
/// there are no more tutorials, it ends.
/// </summary>
public sealed partial class FTUEComponent : IGameComponent
{
    readonly List<Action> cleanupActions = [];
    FTUETutorialTracker tracker = null!;
    FTUETutorialCache cache = null!;
    FTUETutorialPicker picker = null!;
    FTUETutorial? activeTutorial;
    TutorialSkipWidget? skipWidget;
    int currentCommandIndex;
    bool triggersEnabled, activeTutorialConfigured;

    public static FTUEComponent? Instance =>
        GameComponentFactory.Instance.TryGetComponent<FTUEComponent>(out var component) ? component : null;

    /// <summary>False for players who already know the game.</summary>
    public static bool HasLessons { get; set; } = true;

    /// <summary>For reports: the tutorials that the player has done, and the one that runs.</summary>
    public static (string Done, string Active) History => (
        $"[{string.Join(',', LocalPlayer.Instance?.Profile?.CompletedTutorials ?? [])}]",
        Instance?.activeTutorial?.Metadata.GetCompletionKey() ?? "no active tutorial");

    public bool IsActive { get; private set; }
    public bool HasActiveTutorial => activeTutorial is not null;
    public bool HasPendingTutorial => IsActive && picker.HasAnyActivatedTriggers;

    /// <summary>Also whoever has no lessons left.</summary>
    public bool CompletedIntroTutorial => !IsActive || tracker.IsCompleted(Tuning.Unlocks.IntroLesson);

    /// <summary>Whether a lesson begins as soon as the player is at home and nothing else happens there.</summary>
    public bool HasLessonForHome => IsActive && cache.LoadedTriggerSets.Any(set =>
        set.Triggers is [FTUETriggerWhenYourFortressIsIdle { MeansHome: true }]
        && Array.TrueForAll(set.Conditionals, condition => condition.IsConditionMet()));

    IFTUETutorialElementCommand? CurrentCommand =>
        activeTutorialConfigured && activeTutorial?.Commands is { } commands && currentCommandIndex < commands.Length
            ? commands[currentCommandIndex]
            : null;

    public bool ActiveTutorialHasFlags(int mask) => activeTutorial?.Metadata.HasFlags(mask) == true;
    public bool AnyIncompleteTutorialHasFlags(int mask) => IsActive && cache.AnyIncompleteTutorialHasFlags(mask);
    public bool IsOverSkipButton(float x, float y) => skipWidget?.IsOverSkipButton(new Vector2(x, y)) == true;

    public void Create() => EventManager.Instance.AddListener<AppStartUpComplete>(this, Init);

    public void Destroy() => Deinit();

    void Init()
    {
        if (IsActive || !HasLessons) return;
        IsActive = true;
        EventManager.Instance.SendEvent(new StartTimingEvent("FTUEComponentCreate"));
        FTUETutorialConfirmCompletable.AddListener(this, OnConfirmCompletable);
        FTUETutorialCommandComplete.AddListener(this, OnCommandComplete);
        FTUETutorialPickerReady.AddListener(this, OnPickerReady);
        FTUETutorialSkipActive.AddListener(this, SkipActiveTutorial);
        FTUETutorialRegisterSkipCleanupAction.AddListener(this, cleanupActions.Add);
        FTUETutorialUnregisterSkipCleanupAction.AddListener(this, UnregisterSkipCleanupAction);
        tracker = new();
        cache = new(tracker);
        cache.Init();
        picker = new();
        picker.Init();
        EventManager.Instance.SendEvent(new EndTimingEvent("FTUEComponentCreate"));
        EnableTriggersWithCompletionCheck();
    }

    void Deinit()
    {
        if (!IsActive) return;
        IsActive = false;
        DisableTriggers();
        CurrentCommand?.Abort();
        LessonHands.EndLessons();
        DeinitActiveTutorialConfigurations();
        activeTutorial = null;
        picker.Deinit();
        Listening.End(this);
    }

    // while no tutorial is running, the triggers of all remaining ones are active

    void EnableTriggers()
    {
        if (triggersEnabled) return;
        cache.EnsureLoadedTriggers();
        triggersEnabled = cache.LoadedTriggerSets.Count > 0;
        foreach (var set in cache.LoadedTriggerSets.ToArray()) set.Init();
    }

    void DisableTriggers()
    {
        if (!triggersEnabled) return;
        triggersEnabled = false;
        foreach (var set in cache.LoadedTriggerSets.ToArray()) set.Deinit();
    }

    void EnableTriggersWithCompletionCheck()
    {
        EnableTriggers();
        if (triggersEnabled) return;
        EnableNotifications.SendMessage();
        Deinit();
    }

    void OnPickerReady()
    {
        if (!triggersEnabled)
        {
            picker.CleanPendingTriggers(static _ => true);
            return;
        }
        DisableTriggers();
        picker.CleanPendingTriggers(CleanSkipTriggersFromPendingList);
        picker.CleanPendingTriggers(set => cache.GetTutorial(set) is null);
        if (picker.SelectTutorialFromPending() is not { } chosen || cache.LoadTutorial(chosen) is not { } tutorial)
        {
            EnableTriggersWithCompletionCheck();
            return;
        }
        (activeTutorial, activeTutorialConfigured) = (tutorial, false);
        FTUETutorialStarted.SendMessage();
        if (tutorial.Metadata.HasFlags(FTUEMetadataFlags.StopAllMusicOnActivation)) AudioManager.Instance?.StopMusic();
        StartTutorial(tutorial);
    }

    /// <summary>Tutorials that the player doesn't need any more are marked as completed.</summary>
    bool CleanSkipTriggersFromPendingList(FTUETutorialElementTriggerSet set)
    {
        if (cache.GetTutorial(set) is not { } tutorial) return true;
        if (tutorial.TriggerSet == set) return false;
        CompleteTutorial(tutorial, skipped: false, autoSkipped: true);
        if (!tutorial.Metadata.HasFlags(FTUEMetadataFlags.SkipTriggersDoNotCascade))
            SkipRelatedTutorials(tutorial.Metadata, skipped: false, autoSkipped: true);
        return true;
    }

    void StartTutorial(FTUETutorial tutorial)
    {
        var key = tutorial.Metadata.GetCompletionKey();
        Breadcrumbs.Add($"FTUE: Tutl+ {key}", alwaysLog: true);
        BackendManager.Instance?.Communicator?.StartTutorial(key);
        cleanupActions.Clear();
        foreach (var configuration in tutorial.Configurations!) configuration.Init();
        (currentCommandIndex, activeTutorialConfigured) = (0, true);
        tutorial.Commands![0].Run();
        // the command may have ended the tutorial
        if (activeTutorial == tutorial
            && tutorial.Metadata is { SkipAvailabilityCount: > 0, SkipAvailabilityStart: 0 } window
            && currentCommandIndex < window.SkipAvailabilityCount)
        {
            OpenSkipWidget();
        }
    }

    /// <summary>A command that was stopped can still report its end, so only the current one counts.</summary>
    void OnCommandComplete(IFTUETutorialElementCommand command)
    {
        if (isSkipping || command != CurrentCommand || activeTutorial is not { } tutorial) return;
        currentCommandIndex++;
        var (first, count) = (tutorial.Metadata.SkipAvailabilityStart, tutorial.Metadata.SkipAvailabilityCount);
        if (CurrentCommand is { } next)
        {
            if (count > 0 && currentCommandIndex == first) OpenSkipWidget();
            else if (count > 0 && currentCommandIndex == first + count) CloseSkipWidget();
            next.Run();
            return;
        }
        CloseSkipWidget();
        DeinitActiveTutorialConfigurations();
        if (tutorial.CompletionConfirmed || !tutorial.Metadata.HasFlags(FTUEMetadataFlags.RequireCommandConfirmationToCompleteTutorial))
            CompleteTutorial(tutorial, skipped: false, autoSkipped: false);
        activeTutorial = null;
        EnableTriggersWithCompletionCheck();
    }

    void OnConfirmCompletable() => activeTutorial?.CompletionConfirmed = true;

    void CompleteTutorial(FTUETutorial tutorial, bool skipped, bool autoSkipped)
    {
        var key = tutorial.Metadata.GetCompletionKey();
        Breadcrumbs.Add($"FTUE: Tutl-: {key}", alwaysLog: true);
        tracker.MarkCompleted(key);
        if (tutorial.Metadata.TelemetryKey is { Length: > 0 } stage)
            TelemetrySendTutorialStageFinished.SendMessage(stage, skipped, autoSkipped);
        if (tutorial.Metadata.HasFlags(FTUEMetadataFlags.NotificationsActivator)) EnableNotifications.SendMessage();
        cache.UnloadTutorial(tutorial);
    }

    void DeinitActiveTutorialConfigurations()
    {
        if (!activeTutorialConfigured || activeTutorial is null) return;
        activeTutorialConfigured = false;
        foreach (var configuration in Enumerable.Reverse(activeTutorial.Configurations!)) configuration.Deinit();
    }
}
