namespace ZarnClient.GameModes;

/// <summary>Waits for the decisions that were asked for since the sign-in, such as news and offers.</summary>
public sealed class GameModeWaitingForEngageState : ModeComponent
{
    public override void Create()
    {
        base.Create();
        if (EngageManager.Instance is not { RequestsInFlight: > 0 }) GoOn();
        else AllEngageRequestsCompleted.AddListener(this, GoOn);
    }

    static void GoOn() => GoTo<ZarnCore.GameModes.GameModeStartupCompleted>();
}
