using TolmCommon.Client;
using ZarnCore;
using static ZarnCore.KingdomBattleInfo;

namespace ZarnClient.UI;

/// <summary>Says who rises from the ground. Whoever knows him already can skip it.</summary>
public sealed class BossIntro : GameScreen
{
    public required FluidText bossName;
    public required FluidButton skipButton;

    protected override void InitViews() => skipButton.Clicked.Add(AnimatedCameraFinished.SendMessage);

    protected override void OnShowBegin()
    {
        base.OnShowBegin();
        bossName.Text = Current?.AttackType == KingdomAttackType.GateKeeper ? "$TEXT_BOSS_GK_COMBATNAME" : "$TEXT_BOSS_GK2_COMBATNAME";
    }

    protected override bool OnBackButtonPressed()
    {
        AnimatedCameraFinished.SendMessage();
        return true;
    }
}
