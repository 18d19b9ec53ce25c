/*
 * Connects the events that ask for a connection with the one GameSparksHostObject, so that their
 * senders needn't know it. Opening does nothing while a connection exists, whereas recreating
 * closes the old one first.
 */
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
        EventManager.Instance.AddListener<GameSparksCommunicatorConnectionCloseRequest>(this, () => Line.DestroyGAASSceneObject());
        EventManager.Instance.AddListener<GameSparksCommunicatorRecreateConnectionRequest>(this, Recreate);
        // The id is kept only while a connection exists, so it must be set after opening and again
        // after recreating.
        EventManager.Instance.AddListener<GameSparksSetDeviceIdRequest>(this, request => Line.SetDeviceId(request.Id));
        // Timeouts are found only in this update; without it an unanswered request would block
        // GSProxy's queue.
        GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.Update, () => Line.Update());
    }

    static void Open(GameSparksCommunicatorConnectionOpenRequest request) =>
        Line.CreateGAASSceneObject(request.ApiKey, request.ApiSecret);

    static void Recreate(GameSparksCommunicatorRecreateConnectionRequest request) =>
        Line.RecreateGAASSceneObject(request.ApiKey, request.ApiSecret);
}
