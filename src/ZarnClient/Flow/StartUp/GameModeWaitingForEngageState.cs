namespace ZarnClient.GameModes;

/// <summary>Waits for offers and the store's products before the game begins.</summary>
public sealed class GameModeWaitingForEngageState : ModeComponent
{
    public override void Create()
    {
        base.Create();
        GoTo<ZarnCore.GameModes.GameModeStartupCompleted>();
    }
}
