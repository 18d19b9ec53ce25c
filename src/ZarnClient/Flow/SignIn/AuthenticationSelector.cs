using TolmCommon.Client;

namespace ZarnClient;

/// <summary>Signs the player in the one way a desktop has: by the device.</summary>
public static class AuthenticationSelector
{
    public static void Start()
    {
        PlayerAuthenticationState.Instance.Complete = false;
        DeviceAuthentication.Instance.AuthenticateAsync(Finish, _ => Finish());
    }

    static void Finish() => PlayerAuthenticationState.Instance.Complete = true;
}
