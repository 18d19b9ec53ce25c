using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>The progress of the current sign-in, and the stored choice between device and account.</summary>
public sealed class PlayerAuthenticationState : IGameComponent
{
    public const string KeyHasGooglePlayAuthenticated = "hasGooglePlayAuthenticated",
        KeyHasDeviceAuthenticationPreference = "hasDeviceAuthenticationPreference";

    public static PlayerAuthenticationState Instance { get; private set; } = null!;

    /// <summary>The game service has accepted the player.</summary>
    public bool Authenticated { get; set; }

    /// <summary>The sign-in has ended, successfully or not.</summary>
    public bool Complete { get; set; }

    /// <summary>Once true, it stays so.</summary>
    public bool HasGooglePlayAuthenticated
    {
        get => Preferences.GetInt(KeyHasGooglePlayAuthenticated) == 1;
        set
        {
            if (value) Preferences.SetInt(KeyHasGooglePlayAuthenticated, 1);
        }
    }

    public bool HasDeviceAuthenticationPreference
    {
        get => Preferences.GetInt(KeyHasDeviceAuthenticationPreference) == 1;
        set
        {
            if (value != HasDeviceAuthenticationPreference) Preferences.SetInt(KeyHasDeviceAuthenticationPreference, value ? 1 : 0);
        }
    }

    public void Create() => Instance = this;
    public void Destroy() => Instance = null!;
}
