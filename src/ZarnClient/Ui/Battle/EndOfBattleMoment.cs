using Engine;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>Shows during the closing scene why the battle has ended, with stars if the player has won.</summary>
public sealed class EndOfBattleMoment : FluidLayout
{
    public required FluidText endOfBattleText;
    public required SceneObject threeStarWinVFX, oneAndTwoStarWinVFX;

    public void SetEndofBattleText(string text) => endOfBattleText.Text = text;
    public void ThreeStarWin() => threeStarWinVFX.SetActive(true);
    public void StarWin() => oneAndTwoStarWinVFX.SetActive(true);

    protected override void OnHideBegin()
    {
        threeStarWinVFX.SetActive(false);
        oneAndTwoStarWinVFX.SetActive(false);
    }
}
