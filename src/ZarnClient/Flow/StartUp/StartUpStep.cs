/*
 * Guards the updates of the steps derived from it: an exception stops the step, is logged and
 * leads to an alert, unless leaving newer content helps. The alerts clear the failed flag, and the
 * next update then runs the step again.
 */
using TolmCommon.Client;
using TolmCommon.Core;
using TolmCommon.Core.Records;

namespace ZarnClient.GameModes;

/// <summary>
/// A step without which the game can't start. If it fails, the game first tries to do without newer content; then the player reads why, and
/// can try again.
/// </summary>
public abstract class StartUpStep : ModeComponent
{
    const string TryAgain = "$START_BTN_TRY_AGAIN";

    bool failed;

    protected override void OnUpdate(float seconds)
    {
        if (failed) return;
        try
        {
            base.OnUpdate(seconds);
        }
        catch (Exception failure)
        {
            // Set first, so that the step doesn't run and fail again with each update while an
            // alert is open.
            failed = true;
            Log.Exception(failure, $"Starting the game in {GetType().Name}");
            if (Log.IsDiskFull(failure))
            {
                InsufficientStorageAlert.Instance.Show(saveAgain: () => failed = false);
                return;
            }
            // An obstacle brings its own text and remedies, so it goes straight to the player.
            // When LeaveNewer returns true, no alert is shown and the step stays stopped.
            if (failure is not StartObstacleException && AssetBundleLoader.Instance.LeaveNewer()) return;
            Tell(failure as StartObstacleException ?? new(TextFor(failure), failure.Message, failure));
        }
    }

    static string TextFor(Exception failure) => failure is RecordException ? "$START_MSG_DAMAGED_RULES" : "$START_MSG_ANYTHING_ELSE";

    void Tell(StartObstacleException obstacle)
    {
        var texts = StringTableComponent.Instance!;
        // A step can fail before GameModeSelectLanguage has filled the table, and the alert needs
        // its texts.
        if (texts.IsEmpty) texts.Populate(LanguageSelection.Instance.ISOCode);
        // An obstacle without remedies gets a button that does nothing itself; the new try comes
        // from clearing the flag below.
        var remedies = obstacle.Remedies.DefaultIfEmpty(new(TryAgain, () => { }));
        Machine.Current.Alert(
            texts.Localize("$START_TITLE"),
            texts.LocalizeFormat(obstacle.TextKey, obstacle.Subject, UserData.Folder),
            [.. remedies.Select(ButtonFor), new(texts.Localize("$BTN_EXIT_GAME"), AppState.ApplicationQuit)]);

        AlertButton ButtonFor(StartRemedy remedy) => new(texts.Localize(remedy.ButtonKey), () =>
        {
            // Applied before the flag is cleared, so that the repeated step already finds the
            // remedy in effect.
            remedy.Apply();
            failed = false;
        });
    }
}
