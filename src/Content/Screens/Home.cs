/*
 * Builds the screen of the player's own fortress: profile, purse, shield time and the buttons
 * around the edges, over the containers for what belongs to the rooms. The one method makes each
 * piece first, then places them in a group, and last gives their texts, buttons and parts to
 * YourFortressScreen, which fills them in. Texts start empty for that reason.
 */
using Engine;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.Audio;
using ZarnClient.UI;

namespace Content.Screens;

static class Home
{
    [Template] public static SceneObject YourFortressScreen(Ui ui)
    {
        var name = ui.Word("", 32, TextAlignment.Left);
        var level = ui.Badge("", "blue");
        var medals = ui.Amount("", 24);
        var raid = ui.Button("amber", "$BTN_RAID", "raid", 56, 100).Named("raid");
        var build = ui.Button("blue", "$BTN_EDIT_FORTRESS", "build", 38, 74).Named("build");
        // The button carries a widget of its own and is also given to the screen below as
        // editFortressButton, so both hold the same one.
        build.Add(new FortressHUDWidget { button = build.Button });
        var settings = ui.Square("settings").Named("settings");
        // The FluidButton makes the whole panel a button, which the screen reads as
        // profile.Button.
        var profile = ui.Panel(424, 116, children:
            [
                ui.Face("portraits/marda-quill").At(13, 9), name.At(124, 16, 200, 42), ui.Icon("league-rope").At(332, 14),
                medals.At(324, 74, 80, 34), level.At(16, 70),
            ]).Named("profile").With(new FluidButton());
        var (left, harvesters) = (ui.Amount("", 28, TextAlignment.Left).At(72, 7, 136, 38), ui.Group().Named("harvesters"));
        var shield = ui.Tray(214, 52, ui.Icon("protection", 58).At(2, -4), left).Named("shield");
        var purse = Pieces.Purse(ui);
        // What comes first lies lowest, so selection and harvesters stay under the controls. Each
        // Hang keeps a piece at its own edge or corner when the window changes. On a page of 1920
        // by 1080, raid ends at 1512 + 384 = 1896 and 908 + 148 = 1056, which leaves 24 on both
        // sides.
        return ui.Group(FortressPieces.Selection(ui), harvesters,
            profile.At(Hang.TL, 24, 20, 424, 116), settings.At(Hang.TR, 1824, 20),
            purse.At(Hang.TR, 510, 28, 1260, 56), shield.At(Hang.TL, 24, 152),
            build.At(Hang.BL, 24, 940, 336, 116), raid.At(Hang.BR, 1512, 908, 384, 148)).With(new YourFortressScreen
        {
            groupedLayouts = [BeforeBattle.Grouped("FortressProgressionUI")],
            setMusic = true, screenMusic = MusicTypeID.Fortress, ambience = AmbienceType.FortressViewAmbience,
            playerName = name.Text,
            level = level.Text,
            medals = medals.Text,
            raid = raid.Button,
            editFortressButton = build.Button,
            roomOverlayPool = FortressPieces.Overlays(ui),
            displayHarvesterContainer = harvesters,
            displayHarvesterPool = new(Templates.Make("harvester", () => FortressPieces.Harvester(ui)).Part<DisplayHarvester>()),
            shieldContainer = shield,
            shieldTimerText = left.Text,
            topLevelCurrency = purse.Part<TopLevelCurrencyWidget>(),
            settings = settings.Button,
            profile = profile.Button,
        });
    }
}
