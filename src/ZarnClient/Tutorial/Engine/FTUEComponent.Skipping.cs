using TolmCommon.Core;
using ZarnClient;
using ZarnClient.UI;
using ZarnCore;

namespace TolmCommon.Client.FirstTimeUserExperience;

public sealed partial class FTUEComponent
{
    bool isSkipping;

    void OpenSkipWidget() => skipWidget = GameMenu.Instance?.OpenTutorialSkipWidget();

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
    void SkipActiveTutorial()
    {
        CloseSkipWidget();
        if (isSkipping || activeTutorial is not { } tutorial) return;
        isSkipping = true;
        if (tutorial.Metadata.HasFlags(FTUEMetadataFlags.SkippingAbortsCombat) && CombatMetadataComponent.Instance is not null)
            CombatExitEventAbortBattle.SendMessage(false);
        var tied = Hands.Tie();
        EventManager.Instance.SendEvent(new ClientScreenTransitionOverlayEvent(
            () =>
            {
                using (tied) FinishSkipping(tutorial);
            },
            "",
            ScreenTransitionType.CloudsWithText));
    }

    void FinishSkipping(FTUETutorial tutorial)
    {
        // the game may have restarted meanwhile
        if (IsActive && activeTutorial == tutorial)
        {
            var undo = cleanupActions.ToArray();
            cleanupActions.Clear();
            foreach (var action in undo) action();
            CurrentCommand?.Abort();
            isSkipping = false;
            DeinitActiveTutorialConfigurations();
            activeTutorial = null;
            CompleteTutorial(tutorial, skipped: true, autoSkipped: false);
            SkipRelatedTutorials(tutorial.Metadata, skipped: true, autoSkipped: false);
            CameraEventResetToStateDefault.SendMessage();
            EnableTriggersWithCompletionCheck();
        }
        isSkipping = false;
        GameMenu.Instance?.CloseTransitionOverlayWidget(ScreenTransitionType.CloudsWithText);
    }

    void SkipRelatedTutorials(FTUETutorialElementMetadata metadata, bool skipped, bool autoSkipped)
    {
        foreach (var bundleId in metadata.AdditionalSkipTutorials)
            if (cache.GetTutorial(bundleId) is { } related && !tracker.IsCompleted(related.Metadata.GetCompletionKey()))
                CompleteTutorial(related, skipped, autoSkipped);
    }
}
