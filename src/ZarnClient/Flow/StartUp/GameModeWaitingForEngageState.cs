namespace ZarnClient.GameModes;

/// <summary>Lets offers and the store's catalogue arrive before the game opens.</summary>
public sealed class GameModeWaitingForEngageState : ModeComponent
{
    public override void Create()
    {
        base.Create();
        GoTo<ZarnCore.GameModes.GameModeStartupCompleted>();
    }
}
