/*
 * Builds the celebration of a new level and the animator that drives it. The whole stays invisible
 * in the state Away until the trigger Play fades it in and lets the star and the ribbon pop up;
 * the trigger Continue fades it out and then calls back into the widget. The rows of stats come
 * from a pool with Stat as its template, for a grid that starts empty, and Friend makes the two
 * models at the sides.
 */
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>The screen that tells the player that he has reached a new level.</summary>
static class LevelUp
{
    const float FriendWide = 640;

    [Template]
    public static SceneObject LevelUpWidget(Ui ui)
    {
        var evening = ui.Landscape("scenes/evening");
        var rays = Ui.New("rays").Filling(0, 0, 0, 260).With(new Rays { Color = "#FFD98A", CatchesTouches = false });
        var halo = ui.Picture("parts/halo").Sized(900, 900).Centered(0, -330);
        halo.Image.Color = "#FFB45466";
        var old = ui.Word("", 64).Sized(200, 90).Centered(-300, -350);
        var now = ui.Word("", 96).Filling();
        old.Text.Color = Ui.Quiet;
        var level = ui.Icon("star-full", 260).Named("level").Centered(0, -360).Add(now);
        var title = ui.Ribbon("$LEVEL_UP_RIBBON").Named("title").Centered(0, -180);
        // Two cells of 580 and the gap of 20 make up the width of 1180. Eight stats take four
        // rows, 4 * 80 + 3 * 12 = 356 of the 400; a fifth row would need 448.
        var stats = Ui.New("stats").Sized(1180, 400).Centered(0, 130).With(new GridLayoutGroup
        {
            CellSize = new(580, 80), Spacing = new(20, 12), Constraint = GridConstraint.FixedColumnCount, ConstraintCount = 2,
            Alignment = TextAlignment.Center,
        });
        // the two best heroes are glad with him; narrow windows have no room for them
        var left = Friend(ui, towards: 205).Named("left").At(Hang.BL, -150, 380, FriendWide, 760);
        // Both reach 150 beyond their edge of the screen, the right one from 1430 to 2070. Their
        // directions, 205 and 155, lie 25 to either side of 180, so they mirror each other.
        var right = Friend(ui, towards: 155).Named("right").At(Hang.BR, 1920 + 150 - FriendWide, 380, FriendWide, 760);
        var friends = ui.Group(left, right);
        // A mere point in the centre of the star, from which 60 sparks burst. PlaysAtOnce is off,
        // so nothing flies until the particle system is started.
        var sparks = Ui.New("sparks").Sized(0, 0).Centered(0, -360).With(
            new ParticleSystem
            {
                MaxCount = 70, Duration = 0.5f, Burst = 60, PlaysAtOnce = false, Lifetime = (0.7f, 1.7f), Speed = (320, 1200), Spread = 180,
                Gravity = 620, Keeps = 0.5f, Size = (24, 62), Spin = (-200, 200), Sprite = Sprites.Find("effects/star"),
                ColorOverLife = new((0, "#FFF0B0"), (0.7f, "#FFC84A"), (1, "#FFC84A00")),
            },
            new ParticleImage());
        var next = ui.Button("amber", "$BTN_CONTINUE", size: 50).Named("continue").At(Hang.B, 760, 916, 400, 124);
        // An empty path means the object that carries the animator, and the fades need the
        // CanvasGroup there. The ribbon is held at 0 for the first 0.2 seconds, so that it follows
        // the star. The event at 0.15 comes just as the fading out ends.
        var motion = new Animator(
            new AnimatorState("Away", new Clip().Fade("", Curve.Constant(0))),
            new(
                "Play",
                new Clip()
                    .Fade("", Motions.Out(0, 1, 0.2f))
                    .Scale("level", Curve.Through((0, 0.2f), (0.25f, 1.25f), (0.45f, 1)))
                    .Scale("title", Curve.Through((0, 0), (0.2f, 0), (0.4f, 1.08f), (0.5f, 1)))),
            new(
                "Continue",
                new Clip().Fade("", Motions.Out(1, 0, 0.15f)).At(0.15f, nameof(ZarnClient.UI.LevelUpWidget.OnLevelUpAnimComplete))))
        {
            InRealTime = true,
            Anytime = [new("Play") { On = "Play" }, new("Continue") { On = "Continue" }],
        };
        // Later pieces lie over earlier ones, hence the backdrop first and the button last.
        return ui.Group(
                ui.Cover(Ui.Ink),
                evening,
                ui.Cover("#0E1530A4"),
                rays,
                halo,
                old,
                ui.Icon("arrow", 72).Centered(-185, -350),
                level,
                friends,
                title,
                stats,
                sparks,
                next)
            .With(new CanvasGroup(), motion, new Sparing { Pieces = [(friends, 1700)] }, new LevelUpWidget
            {
                ignoreSafeArea = true,
                oldLevelText = old.Text,
                newLevelText = now.Text,
                statsContainer = stats.Transform,
                continueButton = next.Button,
                animator = motion,
                friends = [left.Part<Fluid3DObject>(), right.Part<Fluid3DObject>()],
                sparks = sparks.Part<ParticleSystem>(),
                statPool = new(Templates.Make("stat", () => Stat(ui)).Part<LevelUpStat>()),
            });
    }

    /// <summary>With room above and beside him for whatever he swings.</summary>
    static SceneObject Friend(Ui ui, float towards)
    {
        var friend = ui.Model(towards: towards);
        friend.Part<Fluid3DObject>().objectOffsets = new(0, 0, 26);
        return friend;
    }

    /// <summary>
    /// On a tray 580 wide the name runs from 94 to 310, the increase from 310 to 420 and the total
    /// from 434 to 554. The tag starts at 470 and is added last, so while it shows it lies over the
    /// total.
    /// </summary>
    static SceneObject Stat(Ui ui)
    {
        var icon = ui.Icon("gold", 60).At(16, 12);
        var name = ui.Sentence("", 28, TextAlignment.Left);
        var increase = ui.Amount("", 30, TextAlignment.Right);
        var total = ui.Amount("", 36, TextAlignment.Right);
        name.Text.Wraps = false;
        increase.Text.Color = "#7BD65A";
        var isNew = ui.Tag("$LEVEL_UP_NEW").At(Hang.TR, 1920 - 110, 20);
        return ui.Tray(
                580, 84,
                icon,
                name.Filling(94, 0, 270, 0),
                total.At(Hang.TR, 1920 - 146, 18, 120, 48),
                increase.At(Hang.TR, 1920 - 270, 20, 110, 44),
                isNew)
            .With(new LevelUpStat
            {
                statImage = icon.Image,
                nameText = name.Text,
                increaseText = increase.Text,
                totalText = total.Text,
                newFeature = isNew,
            });
    }
}
