/*
 * Sends its first request on construction, then relies on regular calls of Update to check the
 * answer and to try again after a pause. It ends when the text was used, after three failures or
 * when patience runs out. IsOver doesn't tell which of these happened.
 */
using TolmCommon.Client.AssetBundles;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Asks for a small file until a useful one comes, or until it is plain that none will.</summary>
/// <param name="use">Takes the text, and throws if it can't be used.</param>
sealed class PatientRequest(string what, string address, Action<string> use)
{
    const int AnswerSeconds = 10, MostFailures = 3;

    /// <summary>
    /// Patience counts from construction and covers attempts and pauses together. If each attempt
    /// failed at once, they would start at about 0, 2 and 4 seconds.
    /// </summary>
    static readonly TimeSpan Pause = TimeSpan.FromSeconds(2), Patience = TimeSpan.FromSeconds(12);

    readonly DateTime begun = Clock.UtcNow;
    HttpRequest? request = HttpRequest.Get(address, AnswerSeconds);
    DateTime nextTry;
    int failures;

    public bool IsOver { get; private set; }

    public void Update()
    {
        if (IsOver) return;
        if (request is { IsDone: true } done)
        {
            // Null marks the pause between attempts, and keeps one answer from being counted
            // twice.
            request = null;
            if (IsUseful(done)) return;
            failures++;
            nextTry = Clock.UtcNow + Pause;
        }
        if (failures == MostFailures || Clock.UtcNow - begun > Patience)
        {
            Log.Error($"{what} can't be fetched, so the content on this machine is used");
            End();
        }
        else if (request is null && Clock.UtcNow >= nextTry) request = HttpRequest.Get(address, AnswerSeconds);
    }

    public void End()
    {
        IsOver = true;
        request?.Dispose();
    }

    bool IsUseful(HttpRequest done)
    {
        var error = done.Error;
        try
        {
            if (error == "")
            {
                use(done.Text);
                return IsOver = true;
            }
        }
        catch (Exception failure)
        {
            error = failure.Message;
        }
        // The count rises only after this method returns, so zero means the first failure. Later
        // ones send just the event.
        if (failures == 0) Log.Error($"1x {what} download request failed. error:{error}");
        EventManager.Instance.SendEvent(new OnLoadedAssetBundleError(address, error, done.IsNetworkError, done.IsHttpError));
        return false;
    }
}
