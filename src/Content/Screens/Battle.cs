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
        for (var i = 0; i < levels.Length; i++) levels[i].At(Hang.C, 260 + i % 3 * 480, 320 + i / 3 * 260, 440, 200);
        return ui.Page(ui.Icon("raid"), "$CAMPAIGN_MAP_TITLE", close, levels)
            .With(new BattleHUBScreen { close = close.Button, levels = [.. levels.Select(level => level.Button)] });
    }

    [Template] public static SceneObject AttackPlanningScreen(Ui ui)
    {
        var start = ui.Button("amber", "$BTN_START_ATTACK", "raid", 50, 100).Named("start");
        return ui.Group(start.At(Hang.BR, 1512, 908, 384, 148)).With(new AttackPlanningScreen { startAttack = start.Button, portals = [] });
    }

    [Template] public static SceneObject MulliganScreen(Ui ui)
    {
        var ready = ui.Button("amber", "$BTN_READY", size: 46).Named("ready");
        return ui.Group(ready.At(Hang.B, 760, 866, 400, 124)).With(new MulliganScreen { ready = ready.Button });
    }

    [Template] public static SceneObject CombatResultsScreen(Ui ui)
    {
        var (ribbon, stars) = (ui.Ribbon(""), ui.Word("", 84));
        var proceed = ui.Button("amber", "$BTN_CONTINUE", size: 46).Named("continue");
        return ui.Group(ui.Cover(Ui.Veil), ribbon.At(Hang.T, 490, 50, 940, 152), stars.At(Hang.C, 660, 420, 600, 120), proceed.At(Hang.B, 760, 866, 400, 124))
            .With(new CombatResultsScreen { outcome = ribbon.Text, stars = stars.Text, proceed = proceed.Button });
    }
}
