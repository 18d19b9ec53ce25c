/*
 * Holds the start until the reachability component reports a connection, then goes on to
 * GameModeSelectBackend. The component's callback stores the answer and raises a flag, and Update
 * polls that flag to change the mode.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.UI;

namespace ZarnClient.GameModes;

/// <summary>Waits until there is a network connection. The answer contains the server's configuration.</summary>
public sealed class GameModeBootState : StartUpStep
{
    readonly SceneObject reachability = new("BootStateInternetReachability");
    bool networkConnectionEstablished;

    public override void Create()
    {
        base.Create();
        SplashScreenInstance.Instance.Load();
        reachability.Add<InternetReachabilityComponent>().BlockUntil(body =>
        {
            // Stored before the event is sent, so that its listeners can already read the
            // configuration.
            ServerConfigIniDataFacade.Instance.OnLoadSet(body);
            networkConnectionEstablished = true;
            EventManager.Instance.SendEvent(new StartupInternetConnectivityEstablished(body));
        });
    }

    public override void Destroy()
    {
        Scene.Destroy(reachability);
        base.Destroy();
    }

    protected override void Update(float seconds)
    {
        if (networkConnectionEstablished) GoTo<ZarnCore.GameModes.GameModeSelectBackend>();
    }
}
