using Engine;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>The fight of the guilds against the gatekeepers.</summary>
static class Giants
{
    [Template] public static SceneObject BossQuery(Ui ui)
    {
        var close = ui.Close();
        var page = ui.Page(ui.Icon("gatekeeper"), "", close);
        return Pieces.LargeWindow(ui, page, new BossQuery { title = page.Find("title")!.Text, exitButton = close.Button });
    }
}
