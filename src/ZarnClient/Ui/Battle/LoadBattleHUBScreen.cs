using Engine;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>Replaces itself with the battle hub after one frame, and can make the hub open a certain chapter or the boosts.</summary>
public sealed class LoadBattleHUBScreen : GameScreen
{
    const int Nothing = -1;

    ChapterRow? chapter;
    int playBoostIndex = Nothing;
    bool isForRaid;

    /// <summary>Makes the hub open the boosts the next time, with this place selected.</summary>
    public void LoadToPlayBoostScreen(int slot) => playBoostIndex = slot;

    /// <summary>The way of somebody who wants to raid a neighbour. The hub shows him where.</summary>
    public static void GoToRaids()
    {
        GameMenu.Instance!.GetLayout<LoadBattleHUBScreen>().isForRaid = true;
        GameModeStateMachineContainer.SetNextState(typeof(GameModeBattleSetupState));
    }

    public static void GoToChapter(ChapterRow chapter)
    {
        GameMenu.Instance!.GetLayout<LoadBattleHUBScreen>().chapter = chapter;
        GameModeStateMachineContainer.SetNextState(typeof(GameModeBattleSetupState));
    }

    public static void GoToNewestChapter() => GoToChapter(CampaignUtilities.NewestChapter);

    protected override void OnShowBegin()
    {
        base.OnShowBegin();
        FrameTasks.After(this, Wait.Frame, DoScreenChange);
    }

    /// <summary>The back button does nothing here.</summary>
    protected override bool OnBackButtonPressed() => true;

    void DoScreenChange()
    {
        var (wanted, boost) = (chapter, playBoostIndex);
        Menu.OpenInstead<BattleHUBScreen>(hub => hub.IsForRaid = isForRaid);
        (chapter, playBoostIndex, isForRaid) = (null, Nothing, false);
        if (wanted is not null) ((BattleHUBScreen)Menu.Screen!).SelectChapter(wanted);
        else if (boost != Nothing) PlayBoostScreen.LoadScreen(boost);
    }
}
