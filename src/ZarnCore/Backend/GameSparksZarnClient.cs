using TolmCommon.Core;
using ZarnCore.Backend;

namespace ZarnClient.Backend;

/// <summary>Opens and closes the connection to the game service on request, and updates it every frame.</summary>
public sealed class GameSparksZarnClient : IGameComponent
{
    static GameSparksHostObject Line => GameSparksHostObject.Instance;

    public void Create()
    {
        EventManager.Instance.AddListener<GameSparksCommunicatorConnectionOpenRequest>(this, Open);
        EventManager.Instance.AddListener<GameSparksCommunicatorConnectionCloseRequest>(this, Close);
        EventManager.Instance.AddListener<GameSparksCommunicatorRecreateConnectionRequest>(this, Recreate);
        EventManager.Instance.AddListener<GameSparksSetDeviceIdRequest>(this, SetDeviceId);
        GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.Update, Update);
    }

    static void Open(object? sender, EventArgs arguments)
    {
        var request = (GameSparksCommunicatorConnectionOpenRequest)sender!;
        Line.CreateGAASSceneObject(request.ApiKey, request.ApiSecret);
    }

    static void Close(object? sender, EventArgs arguments) => Line.DestroyGAASSceneObject();

    static void Recreate(object? sender, EventArgs arguments)
    {
        var request = (GameSparksCommunicatorRecreateConnectionRequest)sender!;
        Line.RecreateGAASSceneObject(request.ApiKey, request.ApiSecret);
    }

    static void SetDeviceId(object? sender, EventArgs arguments) => Line.SetDeviceId(((GameSparksSetDeviceIdRequest)sender!).Id);

    static void Update(object? sender, GameLoopEventArgs arguments) => Line.Update();
}
