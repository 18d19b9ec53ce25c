using Engine;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>Replaces itself with the battle hub after one frame, and can make the hub open a certain chapter.</summary>
public sealed class LoadBattleHUBScreen : GameScreen
{
    const int Nothing = -1;

    int chapterIndex = Nothing;

    /// <summary>Makes the hub open this chapter the next time.</summary>
    public void LoadDirectlyToMap(int chapter) => chapterIndex = chapter;

    protected override void OnShowBegin()
    {
        base.OnShowBegin();
        FrameTasks.After(this, Wait.Frame, DoScreenChange);
    }

    /// <summary>The back button does nothing here.</summary>
    protected override bool OnBackButtonPressed() => true;

    void DoScreenChange()
    {
        var (menu, chapter) = (GameMenu.Instance!, chapterIndex);
        chapterIndex = Nothing;
        var hub = menu.GetLayout<BattleHUBScreen>();
        menu.GetStack(GameMenuLayoutCollectionID.Screen).PopOneAndPushLayout(hub);
        if (chapter != Nothing) hub.SelectChapter(chapter);
    }
}
