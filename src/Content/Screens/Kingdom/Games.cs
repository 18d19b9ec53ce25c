using Engine;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>The games on the kingdom map, in which every raid counts.</summary>
static class Games
{
    [Template] public static SceneObject KingdomsGamesScreen(Ui ui)
    {
        var close = ui.Close();
        return Pieces.LargeWindow(
            ui, ui.Page(ui.Icon("laurel"), "$TEXT_KINGDOMS_LEADERBOARD", close), new KingdomsGamesScreen { exitButton = close.Button });
    }
}
