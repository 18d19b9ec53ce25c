using Engine;
using TolmCommon.Client;
using TolmCommon.Core;

namespace ZarnClient.UI;

/// <summary>Replaces itself with the battle hub after one frame, and can make the hub open a certain chapter or the boosts.</summary>
public sealed class LoadBattleHUBScreen : GameScreen
{
    const int Nothing = -1;

    int chapterIndex = Nothing, playBoostIndex = Nothing;
    bool isForRaid;

    /// <summary>Makes the hub open this chapter the next time.</summary>
    public void LoadDirectlyToMap(int chapter) => chapterIndex = chapter;

    /// <summary>Makes the hub open the boosts the next time, with this place selected.</summary>
    public void LoadToPlayBoostScreen(int slot) => playBoostIndex = slot;

    /// <summary>The way of somebody who wants to raid a neighbour. The hub shows him where.</summary>
    public static void GoToRaids()
    {
        GameMenu.Instance!.GetLayout<LoadBattleHUBScreen>().isForRaid = true;
        GameModeStateMachineContainer.SetNextState(typeof(ZarnCore.GameModes.GameModeBattleSetupState));
    }

    protected override void OnShowBegin()
    {
        base.OnShowBegin();
        FrameTasks.After(this, Wait.Frame, DoScreenChange);
    }

    /// <summary>The back button does nothing here.</summary>
    protected override bool OnBackButtonPressed() => true;

    void DoScreenChange()
    {
        var (menu, chapter, boost) = (GameMenu.Instance!, chapterIndex, playBoostIndex);
        var hub = menu.GetLayout<BattleHUBScreen>();
        hub.IsForRaid = isForRaid;
        (chapterIndex, playBoostIndex, isForRaid) = (Nothing, Nothing, false);
        menu.GetStack(GameMenuLayoutCollectionID.Screen).PopOneAndPushLayout(hub);
        if (chapter != Nothing) hub.SelectChapter(chapter);
        else if (boost != Nothing) PlayBoostScreen.LoadScreen(boost);
    }
}
