using Engine;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>The windows beside what the player has chosen on the kingdom map.</summary>
static class Targets
{
    const float Width = 560;

    [Template] public static SceneObject KingdomObjectQuery(Ui ui)
    {
        var title = ui.Word("", 36);
        var level = ui.Badge("", "blue");
        var close = ui.Close();
        return Beside(
            ui, new KingdomObjectQuery { title = title.Text, level = level.Text, exitButton = close.Button }, close, title, level);
    }

    [Template] public static SceneObject KingdomCardQuery(Ui ui)
    {
        var name = ui.Word("", 36);
        var close = ui.Close();
        return Beside(ui, new KingdomCardQuery { cardNameText = name.Text, exitButton = close.Button }, close, name);
    }

    [Template] public static SceneObject MoveScreen(Ui ui)
    {
        var coordinates = ui.Word("", 36);
        var close = ui.Close();
        return Beside(ui, new MoveScreen { coordsText = coordinates.Text, exitButton = close.Button }, close, coordinates);
    }

    /// <summary>A window at the right edge, so that the map stays in view.</summary>
    static SceneObject Beside(Ui ui, KingdomWindow layout, SceneObject close, SceneObject title, SceneObject? sign = null)
    {
        var panel = ui.Panel(Width, 240).Add(title.At(90, 24, Width - 180, 56), close.At(Width - 86, 16));
        if (sign is not null) panel.Add(sign.At(24, 28));
        return ui.Group(panel.At(Hang.TR, 1336, 20, Width, 240)).With(layout);
    }
}
