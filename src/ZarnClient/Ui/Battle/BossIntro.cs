using TolmCommon.Client;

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
        bossName.Text = KingdomsAttackUIInfo.BossNameKey;
    }

    protected override bool OnBackButtonPressed()
    {
        AnimatedCameraFinished.SendMessage();
        return true;
    }
}
