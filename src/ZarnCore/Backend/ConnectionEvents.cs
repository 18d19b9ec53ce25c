using TolmCommon.Core;

namespace ZarnCore.Backend;

/// <summary>Opens the connection. Without a key and a secret, those of the build are used.</summary>
public sealed class GameSparksCommunicatorConnectionOpenRequest(string? apiKey = null, string? apiSecret = null) : GameEvent
{
    public string? ApiKey => apiKey;
    public string? ApiSecret => apiSecret;
}

public sealed class GameSparksCommunicatorConnectionCloseRequest : GameEvent;

/// <summary>The service has told the client to use another address.</summary>
public sealed class GameSparksCommunicatorRecreateConnectionRequest(string? apiKey, string? apiSecret) : GameEvent
{
    public string? ApiKey => apiKey;
    public string? ApiSecret => apiSecret;
}

public sealed class GameSparksSetDeviceIdRequest(string id) : GameEvent
{
    public string Id => id;
}

/// <summary>The service has become available or unavailable.</summary>
public sealed class GameSparksAvailabilityChanged : StaticBaseEvent<GameSparksAvailabilityChanged, bool>;

public sealed class GameSparksAvailability : Singleton<GameSparksAvailability>
{
    bool registered;

    public void Register()
    {
        if (registered) return;
        registered = true;
        GameSparksHostObject.Instance.AvailabilityChanged.AddListener(GameSparksAvailabilityChanged.SendMessage);
    }
}
