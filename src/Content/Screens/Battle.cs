/*
 * Builds the campaign page: six level buttons and a close button, handed in level order to the
 * BattleHUBScreen component.
 */
using Engine;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

static class Battle
{
    [Template] public static SceneObject BattleHUBScreen(Ui ui)
    {
        var close = ui.Close();
        SceneObject[] levels = [.. Enumerable.Range(1, 6).Select(number => ui.Button(number == 1 ? "amber" : "blue", $"{number}", size: 46).Named($"level-{number}"))];
        // Three to a row: i = 4 gives column 1, row 1, so x is 740 and y is 580.
        for (var i = 0; i < levels.Length; i++) levels[i].At(Hang.C, 260 + i % 3 * 480, 320 + i / 3 * 260, 440, 200);
        return ui.Page(ui.Icon("raid"), "$CAMPAIGN_MAP_TITLE", close, levels)
            .With(new BattleHUBScreen { close = close.Button, levels = [.. levels.Select(level => level.Button)] });
    }
}
