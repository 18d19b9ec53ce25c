using Engine;
using TolmCommon.Client;
using ZarnClient.Audio;

namespace ZarnClient.UI;

/// <summary>Shows during the closing scene why the battle has ended, with stars if the player has won.</summary>
public sealed class EndOfBattleMoment : FluidLayout
{
    public required FluidText endOfBattleText;
    public required FluidImage ribbon;
    public required SceneObject threeStarWinVFX, oneAndTwoStarWinVFX;

    /// <summary>What the lady of the house thinks of raiders who won, and of those who didn't.</summary>
    public required ClipData queenAngryClip, queenCheerClip;

    public void SetEndofBattleText(string text, bool lost)
    {
        endOfBattleText.Text = text;
        ribbon.Material = lost ? Ui.Greyed : null;
    }

    public void Comment(bool attackerWon) => AudioManager.Instance?.PlayUIAudio(attackerWon ? queenAngryClip : queenCheerClip);
    public void ThreeStarWin() => threeStarWinVFX.SetActive(true);
    public void StarWin() => oneAndTwoStarWinVFX.SetActive(true);

    protected override void OnHideBegin()
    {
        threeStarWinVFX.SetActive(false);
        oneAndTwoStarWinVFX.SetActive(false);
    }
}
