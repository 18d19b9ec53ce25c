/*
 * Ends the start-up: Create unblocks resets, announces the completed start and transmits the
 * version, tuning and test events. Update then opens the kingdoms or the player's fortress.
 */
using TolmCommon.Core;
using ZarnClient.Kingdoms;
using ZarnClient.UI;
using ZarnCore;

namespace ZarnClient.GameModes;

/// <summary>The game has started. From now on it may restart itself, and the player can use it.</summary>
public sealed class GameModeStartupCompleted : StartUpStep
{
    public override void Create()
    {
        AppResetStateController.UnBlock(-1);
        EventManager.Instance.SendEvent(new AppStartUpComplete());
        GameRuleVersionInfoEvent.Instance.Transmit();
        GameTuningOverrideEvent.Instance.Transmit();
        ABTestOverrideEvent.Instance.Transmit();
        EventManager.Instance.SendEvent(new DNAImmediateUpload());
        base.Create();
    }

    protected override void Update(float seconds)
    {
        // Completed belongs to the tuning event transmitted in Create. Both ways wait for it, so
        // neither screen is opened earlier.
        if (!GameTuningOverrideEvent.Instance.Completed) return;
        if (KingdomUtilities.StartInKingdoms) KingdomsHUDWidget.EnterKingdoms();
        else GoTo<ZarnCore.GameModes.GameModeYourFortressState>();
    }
}
