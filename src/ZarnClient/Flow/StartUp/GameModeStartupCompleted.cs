using TolmCommon.Core;

namespace ZarnClient.GameModes;

/// <summary>The game is up: from here on it may restart itself, and the doors open.</summary>
public sealed class GameModeStartupCompleted : ModeComponent
{
    public override void Create()
    {
        AppResetStateController.UnBlock(-1);
        EventManager.Instance.SendEvent(new AppStartUpComplete());
        EventManager.Instance.SendEvent(new DNAImmediateUpload());
        base.Create();
    }

    protected override void Update(float seconds) => GoTo<ZarnCore.GameModes.GameModeYourFortressState>();
}
