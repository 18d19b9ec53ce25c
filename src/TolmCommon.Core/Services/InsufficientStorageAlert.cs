using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>
/// Tells the player that the disk is full. What couldn't be saved because of that is saved as soon as he has made room and says so.
/// </summary>
public sealed class InsufficientStorageAlert : Singleton<InsufficientStorageAlert>
{
    readonly Lock turn = new();
    bool registeredForLogMessages, isShown;
    Action? saveAgain;

    public void Init()
    {
        if (registeredForLogMessages) return;
        registeredForLogMessages = true;
        Log.Written += OnWritten;
    }

    /// <summary>Also for several who wait, on any thread, there is one message.</summary>
    public void Show(Action? saveAgain = null)
    {
        lock (turn)
        {
            this.saveAgain += saveAgain;
            if (isShown) return;
            isShown = true;
        }
        Breadcrumbs.Add("AlertDiskFull");
        LastAlert.ShowFullDisk(TryAgain);
    }

    void OnWritten(LogSeverity severity, string text, string stack)
    {
        if (severity == LogSeverity.Exception && text.Contains(Log.DiskFull)) Show();
    }

    void TryAgain()
    {
        Action? waiting;
        lock (turn) (waiting, saveAgain, isShown) = (saveAgain, null, false);
        waiting?.Invoke();
    }
}
