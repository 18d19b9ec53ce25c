/*
 * Builds two views around the travelling troupe: PlayScreen, a stage with scenery, puppets and
 * curtains, and WatchAdDialog, which offers a tired hero two ways to recover. PlayScreen puts the
 * stage together from Puppet, Curtain and Valance, the latter two sewn from Cloth, and hands the
 * movable parts to its layout along with Program. The stage measures are shared constants, so its
 * parts fit only while these agree.
 */
using System.Numerics;
using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>What the travelling troupe plays, and its stage.</summary>
static class Plays
{
    /// <summary>
    /// Ten folds of 62 make 620, half of the width, so the two curtains close the stage. The
    /// valance has ten pieces of double width, 1240 in all. Whoever changes Width must change Fold
    /// or the number of folds too.
    /// </summary>
    const float Width = 1240, Height = 720, Fold = 62;

    /// <summary>
    /// Each entry holds a text key, the name of a scenery picture and the names of two figures. The
    /// array is shared by the screens built here, so it should not be altered.
    /// </summary>
    static readonly Play[] Program =
    [
        new("$PLAY_CHAIR", "chapter-shelf", "brannoch", "marda"),
        new("$PLAY_GHOST", "chapter-coast", "ruel", "hedda"),
        new("$PLAY_MILLER", "chapter-mills", "gorrim", "tobin"),
        new("$PLAY_GUILD", "chapter-reach", "isolde", "corvane"),
    ];

    [Template]
    public static SceneObject PlayScreen(Ui ui)
    {
        var title = ui.Title("", 52).At(Hang.T, 360, 26, 1200, 72);
        var leave = ui.Close();
        var scenery = ui.Landscape("parts/chapter-shelf");
        // Left comes before right here and among the curtains, and the layout receives both arrays
        // in that order.
        SceneObject[] puppets = [Puppet(ui, -270), Puppet(ui, 270)];
        SceneObject[] curtains = [Curtain(0), Curtain(1)];
        var floor = Ui.New("floor").With(new RoundedBox { Radius = 0, Color = "#5A3A26", UpperColor = new(1.3f, 1.3f, 1.3f) });
        // The mask cuts off what leaves the stage. Later pieces lie in front: puppets stand before
        // the floor, curtains close over the puppets, and the valance hides the top of the
        // curtains.
        var stage = Ui.New("stage").Sized(Width, Height).Centered(0, -56).With(new Mask())
            .Add(scenery, floor.At(0, Height - 70, Width, 70)).Add(puppets).Add(curtains).Add(Valance());
        // The frame is larger by 14 on each side and must keep the same centre as the stage. It
        // spans heights 110 to 858, between the title, which ends at 98, and the caption at 900.
        var frame = ui.Panel(Width + 28, Height + 28, nails: true).Centered(0, -56);
        var words = ui.Word("", 46).Filling(40, 0, 40, 0);
        var caption = ui.Tray(Width, 108, words).At(Hang.B, 340, 900);
        var bar = ui.Bar("amber", 0).At(Hang.B, 340, 1024, Width, 22);
        var layout = new PlayScreen
        {
            transitionType = FluidLayoutTransitionType.Animation,
            depth = Depths.Opened,
            plays = Program,
            titleText = title.Text,
            words = words.Text,
            scenery = scenery.Image,
            progress = Ui.FillOf(bar),
            puppets = [.. puppets.Select(puppet => puppet.Image)],
            curtains = [.. curtains.Select(curtain => curtain.Transform)],
            leaveButton = leave.Button,
        };
        return ui.Group(ui.Cover("#0B1020F4").Touchable(), frame, stage, title, caption, bar, leave)
            .With(new CanvasGroup(), Motions.Transitions(Motions.FadeIn, Motions.FadeOut), layout);
    }

    /// <summary>Asks how a tired hero shall recover.</summary>
    [Template]
    public static SceneObject WatchAdDialog(Ui ui)
    {
        // The right column begins at 356 and is 480 wide, so it ends at 836, 44 before the
        // window's edge.
        const float width = 880, height = 560, room = 480, left = 356;
        var title = ui.Title("", 42);
        var close = ui.Square("close", "red", 66).Named("close").At(width - 82, 13);
        // The picture keeps its proportion of 180 to 230, which gives a height of about 370.6.
        // That is slightly more than the window of 280 by 370 around it, so no edge shows. The
        // float divisor prevents a whole-number division.
        var face = ui.Picture("art/hero-marda-quill").Sized(290, 290 * 230 / 180f).Centered();
        var picture = Ui.New("hero").At(40, 130, 280, 370).With(new Mask()).Add(face);
        var time = ui.Word("", 28).Filling();
        // The first 64 of the column are left to the health icon, which is 60 wide.
        var bar = ui.Bar("green").Add(time).At(left + 64, 140, room - 64, 46);
        var healed = ui.Word("", 32).At(left, 200, room, 46);
        healed.Text.Color = "#7BD65A";
        var watch = ui.Button("amber", " ", "smile", 32, 56).Named("watch-play").At(left, 258, room, 104);
        var pay = Pieces.CostButton(ui, "blue").Named("heal-now").At(left, 378, room, 120);
        pay.Part<UpgradeButton>().Title = "$PLAY_HERO_CROWNS";
        return Dialogs.Modal(
            ui,
            ui.Window(width, height, title, picture, ui.Icon("health", 60).At(left, 133), bar, healed, watch, pay, close),
            new WatchAdDialog
            {
                title = title.Text,
                exitButton = close.Button,
                heroImage = face.Image,
                starHealedMessage = healed.Text,
                watchAdButton = watch.Button,
                payWithCrownsButton = pay.Part<UpgradeButton>(),
                regenBar = bar.Add(new HealthRegenerationBar
                {
                    text = time.Text,
                    fill = Ui.FillOf(bar),
                    bar = bar.RectTransform,
                    wide = room - 64,
                    narrow = room - 64,
                    high = Sprites.Find("parts/fill-green"),
                    low = Sprites.Find("parts/fill-amber"),
                }),
            });
    }

    static SceneObject Puppet(Ui ui, float right)
    {
        var puppet = ui.Picture("parts/bust-marda").Sized(360, 460);
        // Anchored and pivoted at its feet, the puppet stands on the stage's lower edge whatever
        // its height, and right counts from the middle.
        puppet.RectTransform.Pivot = new(0.5f, 0);
        puppet.RectTransform.AnchorMin = puppet.RectTransform.AnchorMax = new(0.5f, 0);
        puppet.RectTransform.AnchoredPosition = new(right, 0);
        return puppet;
    }

    /// <param name="side">0 for the left, 1 for the right half.</param>
    static SceneObject Curtain(int side)
    {
        // Each cloth is one wider than its fold, so neighbours overlap and no gap opens between
        // them.
        var curtain = Ui.New("curtain").Add([.. Enumerable.Range(0, 10).Select(i => Cloth(i).At(i * Fold, 0, Fold + 1, Height))]);
        curtain.Sized(Width / 2, Height);
        var place = curtain.RectTransform;
        // The curtain hangs from its own upper corner, (0, 1) or (1, 1). If it is made narrower,
        // its outer edge stays in place and the stage opens from the middle.
        place.Pivot = place.AnchorMin = place.AnchorMax = new(side, 1);
        place.AnchoredPosition = Vector2.Zero;
        return curtain;
    }

    /// <summary>
    /// The top 34 of 110 lie above the stage and are masked away. The radius of 62 is half of a
    /// piece's width of 124, so the lower ends are round.
    /// </summary>
    static SceneObject Valance() => Ui.New("valance").At(0, -34, Width, 110)
        .Add([.. Enumerable.Range(0, 10).Select(i => Cloth(i, 62).At(i * 2 * Fold, 0, 2 * Fold, 110))]);

    /// <summary>
    /// Even and odd folds alternate between two reds, which makes the pleats visible.
    /// </summary>
    static SceneObject Cloth(int fold, float radius = 0) => Ui.New("cloth").With(new RoundedBox
    {
        Radius = radius,
        Color = fold % 2 == 0 ? "#A33A44" : "#8A2C38",
        UpperColor = new(0.7f, 0.7f, 0.7f),
    });
}
