namespace TolmCommon.Core;

/// <summary>State of the whole application that survives a soft reset.</summary>
public sealed class AppState : Singleton<AppState>
{
    public const string PlayerPrefNameInstalled = "HasPlayed";

    /// <summary>The player is signed in to the game service.</summary>
    [Offered]
    public static bool GameSparksServerConnected { get; set; }

    /// <summary>The packed content couldn't be read.</summary>
    [Offered]
    public bool DeviceStorageInaccessible { get; set; }

    /// <summary>This is the first start after installation.</summary>
    public bool InstallLaunch { get; set; }

    public bool OnQuitting { get; set; }

    /// <summary>After an absence longer than this, the player's profile is requested again.</summary>
    public int SoftCloseDurationProfileSyncTimeSeconds { get; private set; }

    /// <summary>After an absence longer than this, the application restarts.</summary>
    public int SoftCloseDurationAppResetTimeSeconds { get; private set; }

    public AppState() => SetNormalSoftCloseDuration();

    public void SetNormalSoftCloseDuration()
    {
        SoftCloseDurationProfileSyncTimeSeconds = 30;
        SoftCloseDurationAppResetTimeSeconds = 300;
    }

    public static void ApplicationQuit() => Machine.Current.Quit();
}
