using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Tells the player once when the disk is full. He can only quit, because nothing can be saved any more.</summary>
public sealed class InsufficientStorageAlert : Singleton<InsufficientStorageAlert>
{
    bool registeredForLogMessages, alerted;

    public void Init()
    {
        if (registeredForLogMessages) return;
        registeredForLogMessages = true;
        Log.Written += OnWritten;
    }

    void OnWritten(LogSeverity severity, string text, string stack)
    {
        if (alerted || severity != LogSeverity.Exception || !text.Contains(Log.DiskFull)) return;
        alerted = true;
        Breadcrumbs.Add("AlertDiskFull");
        LastAlert.Show("", "Insufficient Device Storage Space");
    }
}
