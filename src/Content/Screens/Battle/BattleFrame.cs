/*
 * Builds layouts as trees of plain UI objects and hands their texts, images and buttons to widget
 * components. CombatPlayerInfo is the largest: Scoreboard, Player, Hero and Loot each build one
 * part and return it with what the component needs from it. Positions are meant for a screen 1920
 * wide, and Hang names the side or corner that a part belongs to. What changes over time is
 * described by animators, whose states follow flags and triggers that are not set here. Clock and
 * Box also serve the planning screens.
 */
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.Audio;
using ZarnClient.UI;
using ZarnCore.Backend.Model;

namespace Content.Screens;

/// <summary>What every battle screen has around the fight: both players, stars, loot, heroes, surrender and emojis.</summary>
static class BattleFrame
{
    /// <summary>
    /// Portrait edges and the stripes of both plates are built in Friends; CombatPlayerInfo gets
    /// the two colours along with each plate's stripe and edge images.
    /// </summary>
    public static readonly Color Friends = "#E4572E", Enemies = "#2BB3A3";

    [Template]
    public static SceneObject CombatPlayerInfo(Ui ui)
    {
        var (stars, tracking, scoreboard) = Scoreboard(ui);
        var attacker = Player(ui, mirrored: false);
        var defender = Player(ui, mirrored: true);
        // Each portrait is 104 wide and the step is 112, which leaves 8 between them at x 24, 136
        // and 248.
        SceneObject[] heroes = [.. Enumerable.Range(0, 3).Select(i => Hero(ui).At(Hang.TL, 24 + 112 * i, 120))];
        // The seat has a SquadHeroHUDItem like the heroes, but it is passed on as objectiveHealth
        // and stays out of squadHUDItems.
        var (resources, seat, displays) = Loot(ui);
        var (stakes, kingdomsInfo) = Bosses.Stakes(ui);
        var frame = ui.Group([scoreboard, attacker.Root, defender.Root, .. heroes, resources, .. stakes]).Named("frame");
        return ui.Group(frame).With(new CombatPlayerInfo
        {
            frame = frame.Transform,
            depth = Depths.Frame,
            stars = stars,
            starTracking = tracking,
            scoreboard = scoreboard,
            attacker = attacker,
            defender = defender,
            kingdomsInfo = kingdomsInfo,
            resources = resources,
            resourceDisplays = displays,
            squadHUDItems = [.. heroes.Select(hero => hero.Part<SquadHeroHUDItem>())],
            objectiveHealth = seat,
            friendlyColor = Friends,
            enemyColor = Enemies,
        });
    }

    [Template]
    public static SceneObject SurrenderWidget(Ui ui)
    {
        var flag = ui.Square("flag").Named("surrender").Explained(ui, "$BTN_SURRENDER").At(Hang.BL, 24, 984);
        return ui.Group(flag).With(new SurrenderWidget { depth = Depths.Frame, flagButton = flag.Button });
    }

    /// <summary>The emojis open above their button.</summary>
    [Template]
    public static SceneObject EmojiWidget(Ui ui)
    {
        const float size = 78, gap = 8;
        var open = ui.Square("smile").Named("feel").Explained(ui, "$TEXT_OPTIONS_EMOJI").At(Hang.BL, 112, 984);
        SceneObject[] moods = [.. ((string[])["angry", "facepalm", "happy", "sad", "shock", "thumbs-up"])
            .Select((mood, i) =>
                ui.Block("night", ui.Icon("emoji-" + mood, 60).Named("mood").Centered()).Named(mood)
                    .At(gap + i * (size + gap), gap, size, size))];
        // Six moods make the board 6 * 86 + 8 = 524 wide and 94 high, so its width follows the
        // list.
        var board = ui.Panel(moods.Length * (size + gap) + gap, size + 2 * gap, children: moods).At(Hang.BL, 24, 824);
        var face = ui.Icon("emoji-happy", 120).Centered(0, 6);
        var bubble = ui.Picture("parts/disc").Sized(170, 170).Add(face).At(Hang.BL, 112, 780)
            .With(new CanvasGroup { Alpha = 0, CatchesTouches = false });
        bubble.Image.Color = Ui.Cream;
        // Show and Hide are started by triggers and have no way out of their own: the bubble
        // swells to 1.15, settles at 1 after 0.28 seconds, and then stays until Hide comes.
        var motion = new Animator(
            new AnimatorState("Hidden", new Clip().Fade("", Curve.Constant(0))),
            new("Show", new Clip().Fade("", Motions.Out(0, 1, 0.1f)).Scale("", Curve.Through((0, 0.4f), (0.16f, 1.15f), (0.28f, 1)))),
            new("Hide", new Clip().Fade("", Motions.Out(1, 0, 0.2f))))
        {
            InRealTime = true,
            Anytime = [new("Show") { On = "Show" }, new("Hide") { On = "Hide" }],
        };
        // The board starts hidden and is added last, which puts it over the bubble where the two
        // overlap.
        return ui.Group(open, bubble.With(motion), board.Hidden()).With(new EmojiWidget
        {
            depth = Depths.Screen + 1,
            openEmojiButton = open.Button,
            emojiGroupObject = board,
            emojis = [.. moods.Select(mood => mood.Button)],
            emojiDisplay = motion,
            shownEmoji = face.Image,
        });
    }

    /// <summary>The time that is left.</summary>
    public static SceneObject Clock(Ui ui)
    {
        // The planning screens look this text up by the name countdown, so the two must be changed
        // together.
        var time = ui.Word("", 46).At(0, 58, 160, 60).Named("countdown");
        time.Text.OutlineWidth = 0;
        return ui.Panel(160, 122, children: [ui.Icon("time", 50).At(55, 8), time]).Named("clock").At(Hang.T, 880, 8)
            .With(new CanvasGroup(), new ClockCase { time = time.Text });
    }

    static CombatPlayerInfo.PlayerInfo Player(Ui ui, bool mirrored)
    {
        const float width = 444;
        var name = ui.Word("", 30, mirrored ? TextAlignment.Right : TextAlignment.Left);
        var level = ui.Word("", 28);
        var face = ui.Face("avatars/fox", 76);
        var stripe = ui.Cover(Friends).At(Side(6, width - 12), 70, width - 12, 8);
        var plate = ui.Panel(width, 84, children:
        [
            stripe, face.At(Side(16, 76), 0), name.At(Side(108, 260), 16, 260, 44),
            ui.Picture("parts/disc").Sized(50, 50).At(Side(width - 69, 50), 14).Add(level.Filling()),
        ]);
        // The pivot is the upper corner at the screen's edge, so a plate that is scaled down stays
        // in that corner.
        plate.RectTransform.Pivot = new(mirrored ? 1 : 0, 1);
        // the scoreboard is 680 wide; 20 units stay free on both sides of it and at the screen's edges
        plate.At(mirrored ? Hang.TR : Hang.TL, mirrored ? 1452 : 24, 20).Add(new Shrinking { Taken = 680 + 4 * 20 });
        // The parent is the disc behind the number, so this works only once level has been added
        // to it above.
        level.Transform.Parent!.SceneObject.Image.Color = "#3F5788";
        stripe.Image.CatchesTouches = false;
        // The names picture and edge have to match what Ui.Face calls its children. The stripe and
        // the face's edge are passed together as the images of this side.
        return new(plate, name.Text, level.Text, face.Find("picture")!.Image, [stripe.Image, face.Find("edge")!.Image]);

        // Keeps the distance from the outer edge: a face 76 wide at 16 goes to 444 - 16 - 76 = 352
        // on the mirrored plate.
        float Side(float left, float wide) => mirrored ? width - left - wide : left;
    }

    /// <summary>
    /// A hero's portrait with the health bar. It shakes when he is hit, turns yellow when he is about to fall, and grey when he has fallen.
    /// </summary>
    static SceneObject Hero(Ui ui)
    {
        var window = new SceneObject("window", new RectTransform()).At(7, 7, 90, 80).With(new Mask());
        var portrait = ui.Picture("portraits/marda-quill").Sized(100, 100).Centered(0, 8).Named("portrait");
        // Lies under a back that is 6 smaller each way and set in by 3, so only a rim 3 wide
        // remains visible.
        var edge = Box("edge", 104, 116, 14, Friends);
        var lost = Lost(ui, 88, 20);
        var bar = ui.Bar("red", 1).Sized(88, 20);
        var harm = ui.Icon("physical", 40);
        // signs over fighters yield to it, but cards can be played behind it
        edge.Part<RoundedBox>().CatchesTouches = true;
        edge.Part<RoundedBox>().HidesWorld = false;
        var motion = new Animator(
            new("Well", Looks(Friends, 0)),
            new(
                "Hurt",
                Looks(Friends, 0).Move("window/portrait", x: Curve.Through((0, 0), (0.05f, -6), (0.1f, 6), (0.15f, -4), (0.2f, 0))))
            {
                // The shake lasts 0.2 seconds; afterwards the portrait goes back to Well by
                // itself.
                Ways = [new("Well") { AtEnd = true }],
            },
            new("Low", Looks("#FFE66D", 0).Scale("edge", new Curve(new(0, 1), new(0.35f, 1.07f), new(0.7f, 1)))),
            new("Down", Looks("#4D5468", 1)))
        {
            // The conditions exclude each other: Dead wins over HealthCritical, and a hit shakes
            // the portrait only while neither is set.
            Anytime =
            [
                new("Down") { If = hero => hero.GetBool(SquadHeroHUDItem.Dead) },
                new("Hurt")
                {
                    On = SquadHeroHUDItem.Hit,
                    If = hero => !hero.GetBool(SquadHeroHUDItem.Dead) && !hero.GetBool(SquadHeroHUDItem.HealthCritical),
                },
                new("Low") { If = hero => hero.GetBool(SquadHeroHUDItem.HealthCritical) && !hero.GetBool(SquadHeroHUDItem.Dead) },
            ],
        };
        return new SceneObject("hero", new RectTransform()).Sized(104, 116)
            .Add(edge, Box("back", 98, 110, 12, Ui.Ink).At(3, 3), window.Add(portrait), bar.At(8, 90), lost.At(8, 90), harm.At(72, -8))
            .With(motion, new SquadHeroHUDItem
            {
                healthbar = Ui.FillOf(bar),
                deltaHealthbar = lost.Image,
                portrait = portrait.Image,
                typeIcon = harm.Image,
                animator = motion,
            });

        // Each state sets both the edge and the grey, so that neither is left over from the state
        // before. The edge's curve is there only to have the setter called; its value is ignored.
        static Clip Looks(Color edge, float grey) => new Clip()
            .Set<RoundedBox>("edge", (box, _) => box.Color = edge, Curve.Constant(0))
            .Set<FluidImage>("window/portrait", (face, value) => face.Material = value > 0 ? Ui.Greyed : null, Curve.Constant(grey));
    }

    static SceneObject Lost(Ui ui, float width, float height)
    {
        var lost = ui.Picture("parts/fill-amber").Sized(width, height);
        // Clear hides it at first. Callers lay it over a bar of the same size, so it shows there
        // once it is given a colour.
        lost.Image.Color = Color.Clear;
        return lost;
    }

    /// <summary>
    /// Lets touches through unless the caller turns them on, as Hero does for its edge. The place
    /// at 0, 0 is only a start, which callers can replace with another At.
    /// </summary>
    public static SceneObject Box(string name, float width, float height, float radius, Color color) =>
        new SceneObject(name, new RectTransform()).At(0, 0, width, height).With(new RoundedBox
        {
            Radius = radius,
            Color = color,
            CatchesTouches = false,
        });

    static (SceneObject Tray, SquadHeroHUDItem Seat, CombatResourceDisplay[] Displays) Loot(Ui ui)
    {
        var lost = Lost(ui, 104, 24);
        var bar = ui.Bar("teal", 1).Sized(104, 24);
        SceneObject[] displays =
        [
            Display(ui, "gold", CurrencyType.Gold),
            Display(ui, "crystals", CurrencyType.Crystals),
            Display(ui, "spirit", CurrencyType.PEP),
            Display(ui, "stone", CurrencyType.Stone),
        ];
        var seat = new SquadHeroHUDItem { healthbar = Ui.FillOf(bar), deltaHealthbar = lost.Image };
        var health = new SceneObject("seat", new RectTransform()).Sized(164, 52)
            .Add(ui.Icon("seat", 52).At(0, 0), bar.At(60, 14), lost.At(60, 14)).With(seat);
        var tray = ui.Panel(444, 64).Named("seat-and-loot");
        // At this point the tray holds only what the panel itself brought along, which the layout
        // group must not line up with the contents. The loop therefore has to run before health
        // and displays are added.
        foreach (var back in tray.Transform.Children) back.SceneObject.Add(new LayoutElement { IgnoresLayout = true });
        // The upper right corner stays fixed, so a wider tray grows to the left.
        tray.RectTransform.Pivot = new(1, 1);
        // The contents need 164 + 4 * 126 + 4 * 6 = 692 and the padding, so the 444 given above is
        // only a first width that the fitter replaces.
        tray.At(Hang.TR, 1452, 120).Add(health).Add(displays).With(
            new HorizontalLayoutGroup { Alignment = TextAlignment.Center, Spacing = 6, Padding = new(12, 6, 12, 6) },
            new ContentFitter { FitsWidth = true, FitsHeight = false },
            // the clock in the middle keeps its room
            new Shrinking { Taken = 160 + 4 * 24 });
        return (tray, seat, [.. displays.Select(display => display.Part<CombatResourceDisplay>())]);
    }

    static SceneObject Display(Ui ui, string icon, CurrencyType currency)
    {
        var amount = ui.Amount("0", 28, TextAlignment.Left);
        return new SceneObject(icon, new RectTransform()).Sized(126, 48)
            .Add(ui.Icon(icon, 48).At(0, 0), amount.At(52, 4, 84, 40))
            .With(new CombatResourceDisplay
            {
                currencyType = currency,
                amountText = amount.Text,
                particleTemplate = Templates.Make("loot", () => Loot(icon)),
            });
    }

    static SceneObject Loot(string icon) => Pieces.Coins(icon).With(new AudioTrigger(new ClipData("Loot")));

    static (CombatStars Stars, StarTracking Tracking, SceneObject Board) Scoreboard(Ui ui)
    {
        var (left, leftStars) = Stars(ui, 18);
        // 446 mirrors the 18 on the left: the last star ends at 446 + 160 + 56 = 662, which leaves
        // 18 of the 680.
        var (right, rightStars) = Stars(ui, 446);
        var leftMedals = Medals(ui).At(40, 20);
        var rightMedals = Medals(ui).At(452, 20);
        // Only the left row gets counts, with a room as the sign for the first two stars and the
        // seat for the third. The right row gets plain hero icons instead.
        var items = Enumerable.Range(0, 3).Select(i => Missing(ui, i == 2 ? "seat" : "room", left, i)).ToArray();
        for (var i = 0; i < 3; i++) right.Add(ui.Icon("hero", 32).At(12 + i * 80, 65));
        // in narrow windows the loot comes close to the middle
        var word = ui.Word("", 34).At(-60, 176, 800, 50).Named("earned").With(new CanvasGroup { Alpha = 0 });
        var motion = new Animator(
            new AnimatorState(ZarnClient.UI.CombatStars.Ready, new Clip().Fade("earned", Curve.Constant(0))),
            Word("Player"), Word("Defender"))
        {
            Anytime = [new("Player") { On = "Player" }, new("Defender") { On = "Defender" }],
        };
        var board = ui.Panel(680, 104, children: [left, right, leftMedals, rightMedals, word]).Named("stars").At(Hang.T, 620, 14);
        var stars = new CombatStars
        {
            earnedText = word.Text,
            earnedClip = new("Star1"),
            attackerComplete = [.. items.Select(item => item.SlashIcon)],
            animator = motion,
            attacker = new(left, leftMedals, leftStars),
            defender = new(right, rightMedals, rightStars),
        };
        board.With(motion, stars);
        return (stars, new() { star1 = items[0], star2 = items[1], star3 = items[2] }, board);

        // The name is that of the state and also of the trigger that starts it. The word is there
        // after 0.2 seconds, holds until 2.2, is gone at 2.5, and then Ready keeps it invisible.
        static AnimatorState Word(string name) => new(
            name,
            new Clip()
                .Fade("earned", Curve.Through((0, 0), (0.2f, 1), (2.2f, 1), (2.5f, 0)))
                .Scale("earned", Curve.Through((0, 1.3f), (0.2f, 1), (2.5f, 1))))
        {
            Ways = [new(ZarnClient.UI.CombatStars.Ready) { AtEnd = true }],
        };
    }

    static (SceneObject Row, FluidImage[] Stars) Stars(Ui ui, float left)
    {
        var row = new SceneObject("stars", new RectTransform()).At(left, 0, 240, 104);
        var stars = new FluidImage[3];
        for (var i = 0; i < 3; i++)
        {
            var star = ui.Icon("star-full", 56).At(i * 80, 10);
            // The full star lies over the empty one at the same place and starts at 0, so a
            // FillAmount of 0.5 shows its lower half.
            star.Image.Filling = Filling.FromBottom;
            star.Image.FillAmount = 0;
            row.Add(ui.Icon("star-empty", 56).At(i * 80, 10), star);
            stars[i] = star.Image;
        }
        return (row, stars);
    }

    static StarTracking.TrackingItem Missing(Ui ui, string icon, SceneObject row, int star)
    {
        var count = ui.Amount("", 22);
        var sign = ui.Icon(icon, 30);
        var done = ui.Icon("check", 26);
        // The row is 100 wide and shifted by 22 to be centred under its star: for star 1 it runs
        // from 58 to 158, and the star's middle is at 80 + 28 = 108.
        row.Add(ui.Row(3, sign, count, done).At(star * 80 - 22, 64, 100, 32));
        return new(count.Text, sign, done);
    }

    static SceneObject Medals(Ui ui) =>
        new SceneObject("medals", new RectTransform()).Sized(190, 64)
            .Add(ui.Icon("medals", 60).At(0, 2), ui.Amount("0", 34, TextAlignment.Left).At(70, 8, 120, 46));
}
