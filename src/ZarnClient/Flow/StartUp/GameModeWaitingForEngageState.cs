namespace ZarnClient.GameModes;

/// <summary>
/// Waits for the decisions that were asked for since the sign-in, such as news and offers, and for the goods of those offers. So whatever
/// opens at home is there when the player comes in.
/// </summary>
public sealed class GameModeWaitingForEngageState : ModeComponent
{
    protected override void Update(float seconds)
    {
        if (EngageManager.Instance is { RequestsInFlight: > 0 } || StoreManagerComponent.Instance is { RefreshInProgress: true }) return;
        GoTo<ZarnCore.GameModes.GameModeStartupCompleted>();
    }
}
