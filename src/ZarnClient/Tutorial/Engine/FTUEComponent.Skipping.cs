using Engine;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;

namespace TolmCommon.Client.FirstTimeUserExperience;

public sealed partial class FTUEComponent
{
    bool isSkipping;

    void OpenSkipWidget()
    {
        skipWidget = GameMenu.Instance?.OpenTutorialSkipWidget();
        skipWidget?.SkipsSeveral = activeTutorial!.Metadata.AdditionalSkipTutorials.Length > 0;
    }

    void CloseSkipWidget()
    {
        if (skipWidget is null) return;
        skipWidget = null;
        GameMenu.Instance?.CloseTutorialSkipWidget();
    }

    void UnregisterSkipCleanupAction(Action action)
    {
        if (cleanupActions.LastIndexOf(action) is >= 0 and var last) cleanupActions.RemoveAt(last);
    }

    /// <summary>Covers the screen and undoes everything that the tutorial has changed.</summary>
    async void SkipActiveTutorial()
    {
        CloseSkipWidget();
        if (isSkipping || activeTutorial is not { } tutorial) return;
        isSkipping = true;
        if (tutorial.Metadata.HasFlags(FTUEMetadataFlags.SkippingAbortsCombat) && CombatMetadataComponent.Instance is not null)
            CombatExitEventAbortBattle.SendMessage(false);
        // clouds that hide the way into the next scene open when it is ready
        var isCovered = GameMenu.Instance is { IsCovered: true };
        using (Hands.Tie())
        {
            if (!isCovered) await Cover();
            // the game may have restarted meanwhile
            if (IsActive && activeTutorial == tutorial) Undo();
            await Wait.Until(static () => AssetBundleLoader.Instance is not { Busy: true });
            if (IsActive && activeTutorial == tutorial) CompleteSkipped(tutorial);
        }
        isSkipping = false;
        if (!isCovered) GameMenu.Instance?.CloseTransitionOverlayWidget(ScreenTransitionType.CloudsWithText);
    }

    static Task Cover()
    {
        var covered = new TaskCompletionSource();
        EventManager.Instance.SendEvent(
            new ClientScreenTransitionOverlayEvent(covered.SetResult, "", ScreenTransitionType.CloudsWithText));
        return covered.Task;
    }

    void Undo()
    {
        var undo = cleanupActions.ToArray();
        cleanupActions.Clear();
        foreach (var action in undo) action();
        CurrentCommand?.Abort();
    }

    void CompleteSkipped(FTUETutorial tutorial)
    {
        DeinitActiveTutorialConfigurations();
        activeTutorial = null;
        CompleteTutorial(tutorial, skipped: true, autoSkipped: false);
        SkipRelatedTutorials(tutorial.Metadata, skipped: true, autoSkipped: false);
        isSkipping = false;
        EnableTriggersWithCompletionCheck();
    }

    void SkipRelatedTutorials(FTUETutorialElementMetadata metadata, bool skipped, bool autoSkipped)
    {
        foreach (var bundleId in metadata.AdditionalSkipTutorials)
            if (cache.GetTutorial(bundleId) is { } related && !tracker.IsCompleted(related.Metadata.GetCompletionKey()))
                CompleteTutorial(related, skipped, autoSkipped);
    }
}
