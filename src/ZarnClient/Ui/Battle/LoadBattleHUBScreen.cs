using Engine;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>Stands for a moment where the battle hub will be, and keeps what somebody wants to find open there.</summary>
public sealed class LoadBattleHUBScreen : GameScreen
{
    const int Nothing = -1;

    int chapterIndex = Nothing;

    /// <summary>The next time the hub opens, it opens on that chapter.</summary>
    public void LoadDirectlyToMap(int chapter) => chapterIndex = chapter;

    protected override void OnShowBegin()
    {
        base.OnShowBegin();
        FrameTasks.After(this, Wait.Frame, DoScreenChange);
    }

    /// <summary>There is no way back from here, only on.</summary>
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
