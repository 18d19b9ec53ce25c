/*
 * Builds what a defending player sees outside the fight itself: the challenge tile for the home
 * screen and the screen where he picks the door for the visitors. The selection screen nests two
 * templates: its pool makes rows with Wave, and each row makes its portraits with Visitor. The
 * sizes depend on one another, from the panel's width down to the grid cell, so change them
 * together.
 */
using Engine;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.Audio;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>The screens of battles in which the player defends his own fortress.</summary>
static class Defending
{
    /// <summary>
    /// The row of doors is sized for this number: buttons 132 wide, 148 apart, end at 3 * 148 + 132
    /// = 576, the full width of the row. Another number needs another width and start.
    /// </summary>
    const int MostPortals = 4;

    /// <summary>
    /// Tile and vault take the same rectangle. The vault starts hidden, and ChallengeWidget holds
    /// both, so one can stand in for the other.
    /// </summary>
    [Template]
    public static SceneObject ChallengeWidget(Ui ui)
    {
        var tile = ui.Tile("protection", "$BTN_CHALLENGE").Named("challenge").At(Hang.BL, 384, 924, 136, 132);
        // This badge is both the sign and the text of its own timer: EventTimerView is attached to
        // it below and fetched back with Part.
        var left = ui.Badge("", "blue").At(56, -16);
        Home.Calls(ui, tile, CTACategory.ChallengeRootButton, 138, (int)CTATypeChallenge.ChallengeAvailable);
        var vault = Vaults.Slot(ui).Named("challenge-vault").At(Hang.BL, 384, 924, 136, 132);
        return ui.Group(tile.Add(left), vault.Hidden()).With(new ChallengeWidget
        {
            button = tile.Button,
            sign = left.With(new EventTimerView { timerText = left.Text }).Part<EventTimerView>(),
            displayVault = vault.Part<DisplayVault>(),
        });
    }

    [Template]
    public static SceneObject ChallengePortalSelectionScreen(Ui ui)
    {
        const float width = 520;
        var title = ui.Word("", 40).At(20, 16, width - 40, 56);
        var about = ui.Sentence("", 24).At(24, 74, width - 48, 100);
        about.Text.Color = Ui.Quiet;
        // Rows go into the child named "content", which is looked up below as the parent for the
        // pool.
        var waves = ui.Scroll(spacing: 12).At(24, 184, width - 48, 420);
        var reward = ui.Amount("", 32, TextAlignment.Left).At(84, 14, 110, 44);
        var bonus = ui.Amount("", 32, TextAlignment.Left).At(312, 14, 110, 44);
        var worth = ui.Inset(
                width - 48,
                72,
                ui.Icon("spirit", 56).At(18, 8),
                reward,
                ui.Icon("vault", 56).At(246, 8),
                bonus)
            .At(24, 620);
        var vault = Vaults.Bonus(ui, width - 48).At(24, 706);
        var panel = ui.Panel(width, 810, children: [title, about, waves, worth, vault]).Named("visitors").At(Hang.TL, 24, 24);

        // The toggle group has to exist before the doors, because each door is handed the same
        // group when it is made.
        var ways = ui.Group().Named("ways").At(Hang.B, 672, 936, 576, 112);
        var group = ways.Add(new ToggleGroup());
        SceneObject[] portals = [.. Enumerable.Range(0, MostPortals)
            .Select(i => BeforeBattle.Way(ui, group).Named($"way-{i + 1}").At(i * 148, 0, 132, 112))];
        var start = ui.Button("amber", "$BTN_LET_THEM_IN", "protection", 42, 84).Named("start").At(Hang.BR, 1512, 908, 384, 148);
        var exit = ui.Square("leave").Named("exit").At(Hang.BL, 24, 984);
        return ui.Group(panel, ui.Word("$TEXT_WHICH_DOOR", 34).At(Hang.B, 560, 872, 800, 46), ways.Add(portals), exit, start)
            .With(new ChallengePortalSelectionScreen
            {
                setMusic = true,
                screenMusic = MusicTypeID.Planning,
                titleText = title.Text,
                descriptionText = about.Text,
                rewardText = reward.Text,
                bonusText = bonus.Text,
                bonusVault = vault.Part<BonusVault>(),
                portals = [.. portals.Select(portal => portal.Part<PortalButton>())],
                startButton = start.Button,
                exitButton = exit.Button,
                waveInfoParent = waves.Find("content")!.Transform,
                waveInfoPool = new(Templates.Make("wave", () => Wave(ui)).Part<ChallengeWaveInfo>()),
            });
    }

    /// <summary>
    /// The 472 is the width of the scroll list that holds the row, 520 - 48. The grid is handed
    /// over along with a template for visitors, and stays empty until then.
    /// </summary>
    public static SceneObject Wave(Ui ui)
    {
        var title = ui.Word("", 26, TextAlignment.Left).At(16, 30, 110, 38);
        // Four cells of 84 and three gaps of 2 make 342, exactly what the row's 472 leaves beside
        // the 130 kept for the title.
        var grid = new GridLayoutGroup
        {
            CellSize = new(84, 90), Spacing = new(2), Padding = new(0, 8, 0, 0), Constraint = GridConstraint.FixedColumnCount,
            ConstraintCount = 4,
        };
        return ui.Inset(472, 98, title, Ui.New("kinds").Filling(130, 0, 0, 0).With(grid)).With(new ChallengeWaveInfo
        {
            title = title.Text,
            grid = grid,
            visitors = new(Templates.Make("visitor", () => Visitor(ui)).Part<WaveVisitor>()),
        });
    }

    /// <summary>
    /// The size 84 by 90 equals the cell of the grid in Wave. The image inside the face is found by
    /// the name "picture", so WaveVisitor can set it without touching the frame.
    /// </summary>
    static SceneObject Visitor(Ui ui)
    {
        var face = ui.Face("portraits/gate-pikeman", 74).At(0, 4);
        var count = ui.Badge("", "blue").At(40, 54);
        count.Transform.LocalScale = new(0.85f);
        return Ui.New("visitor").Sized(84, 90).Add(face, count)
            .With(new WaveVisitor { picture = face.Find("picture")!.Image, count = count.Text });
    }
}
