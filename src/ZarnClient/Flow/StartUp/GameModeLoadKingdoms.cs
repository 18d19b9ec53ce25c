using ZarnCore;

namespace ZarnClient.GameModes;

/// <summary>For players who start on the kingdom map.</summary>
public sealed class GameModeLoadKingdoms : ModeComponent
{
    public override void Create()
    {
        base.Create();
        OnDemandAssetLoadOp.Instance.LoadKingdomMapBundle(GoTo<ZarnCore.GameModes.GameModeWaitingForEngageState>);
    }
}
