using System.Text.Json;
using TolmCommon.Core;

namespace ZarnCore.Backend;

/// <summary>
/// The client's connection to the game service. It survives soft resets. If the service doesn't answer, it reports a timeout. It also
/// forwards the service's own messages.
/// </summary>
public sealed class GameSparksHostObject : Singleton<GameSparksHostObject>, IServiceListener
{
    sealed class Sent(DateTime deadline, Action<ServiceAnswer> onAnswer)
    {
        public DateTime Deadline => deadline;
        public Action<ServiceAnswer> OnAnswer => onAnswer;
    }

    readonly List<Sent> underWay = [];
    IGameService? service;
    string? deviceId;

    /// <summary>Opens a connection with a key and a secret. The program sets this function.</summary>
    public static Func<string, string, IGameService>? OpenService { get; set; }

    public BaseEvent<bool> AvailabilityChanged { get; } = new();
    public BaseEvent<string, JsonElement> ScriptMessage { get; } = new();
    public BaseEvent<string> TeamChatMessage { get; } = new();

    public bool Available { get; private set; }

    /// <summary>Without a key and a secret those of the build are used.</summary>
    public void CreateGAASSceneObject(string? apiKey, string? apiSecret)
    {
        if (service is not null) return;
        Breadcrumbs.Add("CreateGAASSceneObject", alwaysLog: true);
        var settings = ConfigIniDataFacade.Instance;
        service = OpenService!(
            apiKey ?? settings.GetStringValue("GameSparksApiKey"), apiSecret ?? settings.GetStringValue("GameSparksApiSecret"));
    }

    public void DestroyGAASSceneObject()
    {
        if (service is null) return;
        Breadcrumbs.Add("DestroyGAASSceneObject", alwaysLog: true);
        service.Dispose();
        (service, deviceId, Available) = (null, null, false);
        underWay.Clear();
    }

    public void RecreateGAASSceneObject(string? apiKey, string? apiSecret)
    {
        DestroyGAASSceneObject();
        CreateGAASSceneObject(apiKey, apiSecret);
    }

    public void SetDeviceId(string id)
    {
        if (service is not null) deviceId = id;
    }

    public string GetDeviceId() => deviceId ?? Machine.Current.Device.UniqueId;

    /// <summary>The callback runs once, in a later frame, with the answer or a timeout.</summary>
    public void Send(ServiceRequest request, RequestTimeout timeout, Action<ServiceAnswer> onAnswer)
    {
        var sent = new Sent(Clock.UtcNow.AddMilliseconds(timeout.Milliseconds), onAnswer);
        underWay.Add(sent);
        service?.Send(request, answer => Finish(sent, answer));
    }

    public void Update()
    {
        service?.Update(this);
        for (var i = underWay.Count - 1; i >= 0; i--)
            if (Clock.UtcNow >= underWay[i].Deadline) Finish(underWay[i], ServiceAnswer.Timeout());
    }

    void Finish(Sent sent, ServiceAnswer answer)
    {
        if (underWay.Remove(sent)) sent.OnAnswer(answer);
    }

    void IServiceListener.OnAvailable(bool available)
    {
        Available = available;
        AvailabilityChanged.SendMessage(available);
    }

    void IServiceListener.OnScriptMessage(string extCode, JsonElement data) => ScriptMessage.SendMessage(extCode, data);
    void IServiceListener.OnTeamChatMessage(string text) => TeamChatMessage.SendMessage(text);
}
