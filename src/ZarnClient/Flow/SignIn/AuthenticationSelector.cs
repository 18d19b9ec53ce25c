using TolmCommon.Client;

namespace ZarnClient;

/// <summary>Chooses how to sign in. On a desktop that is always by the device.</summary>
public static class AuthenticationSelector
{
    public static void Start()
    {
        PlayerAuthenticationState.Instance.Complete = false;
        DeviceAuthentication.Instance.AuthenticateAsync(Finish, _ => Finish());
    }

    static void Finish() => PlayerAuthenticationState.Instance.Complete = true;
}
