using Engine;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>
/// Shows that the game is waiting for the service, or that the connection is lost. It is open for as long as the game runs.
/// </summary>
public sealed class ConnectivityWidget : FluidLayout
{
    public required SceneObject errorSign, activitySign;
    public required FluidText waitingText;

    ConnectionError connectionError = null!;
    ConnectionActivity connectionActivity = null!;

    protected override void InitViews()
    {
        connectionError = new SceneObject("connectionError").Add(new ConnectionError());
        connectionError.Init(errorSign.SetActive);
        connectionActivity = new SceneObject("connectionActivity").Add(new ConnectionActivity());
        connectionActivity.Init(activitySign.SetActive);
    }

    protected override void DeinitViews()
    {
        Scene.DestroyNow(connectionActivity.SceneObject);
        Scene.DestroyNow(connectionError.SceneObject);
    }

    protected override void OnUpdate()
    {
        if (!activitySign.ActiveSelf) return;
        var message = Hands.Instance is { AreTiedForLong: true } hands ? hands.WaitingFor : "";
        waitingText.SceneObject.SetActive(message.Length > 0);
        waitingText.Text = message;
    }
}
