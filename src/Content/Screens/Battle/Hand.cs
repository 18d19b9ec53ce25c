/*
 * Builds the attacker's screens: the search for an opponent, the introduction of the heroes and
 * the fight with its cards, boosts and action points. AttackModeScreen joins the clock, the deck
 * and the points bar; Deck joins the draw pile, the hand, the boosts and the aiming signs, and
 * wires their components to one another. Cards and boosts share one animator from Resting, whose
 * poses come from Pose. The components steer the animators through parameter names they define,
 * and clips reach widgets by name, so both sets of names must stay in step.
 */
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.Audio;
using ZarnClient.UI;
using static ZarnClient.UI.CastItemAnimator;

namespace Content.Screens;

/// <summary>The attacker's hand of cards, and the bar of action points that pay for them.</summary>
static class Hand
{
    /// <summary>
    /// Size of a held card, and how far it drops when hidden. Pose also compares the drop with
    /// Wide: only a drop deeper than 160 makes a card rest at Asleep, so raising Sunk to -160 or
    /// above would change the Show pose as well.
    /// </summary>
    const float Wide = 160, High = 224, Sunk = -182;

    /// <summary>What can't be played yet sits deep behind the bar and leaves the picture to the fight.</summary>
    const float Asleep = -74;

    /// <summary>
    /// Shared by the bar's first colour, its plain state and the low end of its glow, so the three
    /// can't drift apart.
    /// </summary>
    static readonly Color PointsColor = "#A84C24";

    /// <summary>
    /// The parts are built first and placed afterwards, then AttackModeScreen gets the components
    /// through Part and Add. It also receives the objects for defence and doubled points, which lie
    /// in the same tree as the attacker's widgets.
    /// </summary>
    [Template]
    public static SceneObject AttackModeScreen(Ui ui)
    {
        var points = PointsBar(ui);
        var deck = Deck(ui);
        var clock = BattleFrame.Clock(ui);
        // The empty path means the object that carries the animator, here the clock. One beat
        // swells to 1.08 in 0.15 s, is back at 0.5 s and rests until 1 s before it loops. No
        // transition leads back to Calm.
        var near = new Animator(
            new("Calm"), new("Pulse", new Clip { Loops = true }.Scale("", Curve.Through((0, 1), (0.15f, 1.08f), (0.5f, 1), (1, 1)))))
        {
            Anytime = [new("Pulse") { On = "Pulse" }],
        };
        clock.With(near, new CombatTimer
        {
            timerText = clock.Find("countdown")!.Text,
            nearEndAnimator = near,
            tick = new("Tick"),
        });
        var camera = ui.Button("blue", "$TEXT_FOLLOW_FIGHT", "camera", 30, 44).Named("follow").Filling();
        var speed = SpeedButton(ui).Explained(ui, "$TEXT_BATTLE_SPEED", leftwards: true);
        var pause = ui.Square("pause").Named("pause").Explained(ui, "$TEXT_PAUSE", leftwards: true).At(0, 0);
        // The speed button starts at 88 and is 72 wide, which fills the 160 of this holder.
        var replay = Ui.New("speeds").Add(pause, speed.At(88, 0)).At(Hang.BR, 1736, 984, 160, 78);
        var exit = ui.Square("leave").Named("exit").Explained(ui, "$TEXT_LEAVE_BATTLE").At(Hang.BL, 24, 984);
        var defending = ui.Tray(
            360, 64, ui.Icon("protection", 60).At(8, 0), ui.Word("$TEXT_YOU_DEFEND", 32, TextAlignment.Left).At(80, 8, 264, 48));
        // the badge on the points goes on saying so
        var told = new Clip()
            .Scale("", Curve.Through((0, 1.4f), (0.2f, 1)))
            .Fade("", Curve.Through((0, 0), (0.2f, 1), (4, 1), (4.5f, 0)));
        // Its only state needs no trigger. The line shrinks from 1.4 to its own size in 0.2 s,
        // stays until 4 s and has faded by 4.5 s, through the CanvasGroup attached here.
        var twice = ui.Word("$TEXT_DOUBLE_POINTS", 30).At(Hang.B, 660, 738, 600, 44).Named("twice")
            .With(new CanvasGroup(), new Animator(new AnimatorState("Told", told)));
        var wave = ui.Word("", 32, TextAlignment.Left).At(24, 6, 240, 44);
        var count = ui.Amount("", 28).At(264, 8, 110, 40);
        var jump = new Clip(0.5f).Scale("", Curve.Through((0, 1), (0.14f, 1.25f), (0.5f, 1)));
        // The jump sits in a state named by WaveInfoGroup.NewWave. No transition leads there, so
        // it has to be started by that name.
        var waves = ui.Tray(390, 56, wave, count).Named("waves").At(Hang.T, 765, 144)
            .With(new Animator(new AnimatorState("Calm"), new AnimatorState(WaveInfoGroup.NewWave, jump)));
        // The same two layouts serve both lists below: with the surrender widget added for the
        // usual case, and alone for battles without it.
        IReadOnlyList<FluidLayout> frame = [BeforeBattle.Grouped("CombatPlayerInfo"), BeforeBattle.Grouped("EmojiWidget")];
        points.At(Hang.B, 540, 1004, 840, 130);
        defending.Named("defending").At(Hang.B, 780, 992);
        var follow = Ui.New("to-the-fight").Add(camera).At(Hang.BR, 1566, 882, 330, 84);
        // The points come after the deck, so the bar is drawn over the cards. That is what lets a
        // card sink behind it.
        return ui.Group(clock, waves, deck, points, twice, defending, follow, replay, exit).With(new AttackModeScreen
        {
            setMusic = true,
            screenMusic = MusicTypeID.Attack,
            musicSnapshot = AudioSnapshot.Attack,
            oneShots = [UIAudioClipID.AttackStart],
            groupedLayouts = [.. frame, BeforeBattle.Grouped("SurrenderWidget")],
            disabledSurrenderGroupedLayouts = frame,
            clock = clock,
            combatDeck = deck.Part<CombatDeck>(),
            actionPoints = points.Part<ActionPointsBar>(),
            mightBonusObject = twice,
            defenseModeSign = defending,
            exitButton = exit.Button,
            followCam = follow.Add(new FollowCam { button = camera.Button }),
            waveInfo = waves.Add(new WaveInfoGroup { waveTitle = wave.Text, countText = count.Text }),
            replayControl = replay.Add(new ReplayControl
            {
                speedButton = speed.Button,
                speedText = speed.Part<FluidText>(),
                speedImage = speed.Find("speed-sign")!.Image,
                pausePlayButton = pause.Button,
                pausePlayImage = pause.Find("content")!.Image,
            }),
        });
    }

    /// <summary>
    /// The screen finds the sign by the name "speed-sign" and the text by its type, to show the
    /// current speed on both.
    /// </summary>
    static SceneObject SpeedButton(Ui ui) =>
        ui.Block(
                "night",
                ui.Group(
                    ui.Icon("speed", 40).Named("speed-sign").Centered(0, -10),
                    ui.Word("x1", 24).Sized(64, 30).Centered(0, 20)))
            .Named("speed").Sized(72, 78);

    /// <summary>
    /// Everything but the skip button starts invisible and waits for a trigger: Revealed for the
    /// heroes and the tale, StartCountDown for the number. AttackIntroScreen holds the animators
    /// and pulls these triggers.
    /// </summary>
    [Template]
    public static SceneObject AttackIntroScreen(Ui ui)
    {
        // Cards 176 wide stand 212 apart, so three of them reach from 660 to 1260 and their middle
        // is 960, half of the 1920 layout. Another number of heroes needs another start.
        SceneObject[] heroes = [.. Enumerable.Range(0, 3)
            .Select(i => Introduced(ui).Named($"hero-{i + 1}").At(Hang.B, 660 + i * 212, 720))];
        var skip = ui.Button("night", "$BTN_SKIP", size: 34).Named("skip").At(Hang.BR, 1690, 984, 206, 72);
        var seconds = ui.Word("", 190).At(Hang.T, 810, 120, 300, 220).Named("seconds").With(new CanvasGroup { Alpha = 0 });
        // One beat per number: it appears in 0.08 s, holds until 0.6 s and is gone at 0.9 s, so
        // beats a second apart don't run into each other.
        var count = new Animator(
            new AnimatorState("Waiting", new Clip().Fade("", Curve.Constant(0))),
            new("Second", new Clip()
                .Fade("", Curve.Through((0, 0), (0.08f, 1), (0.6f, 1), (0.9f, 0)))
                .Scale("", Curve.Through((0, 1.8f), (0.15f, 1), (0.9f, 0.9f)))))
        {
            // The full name is needed because this class has a method called AttackIntroScreen,
            // which would hide the type in an expression. After new or between angle brackets only
            // a type can be meant, so the short name works there.
            Anytime = [new("Second") { On = ZarnClient.UI.AttackIntroScreen.StartCountDown }],
        };
        var flavor = ui.Sentence("", 27, TextAlignment.Left).At(24, 16, 324, 204);
        var tale = ui.Panel(372, 236, children: [flavor]).Named("tale").At(Hang.BL, 28, 790)
            .With(new CanvasGroup { Alpha = 0, CatchesTouches = false });
        // In real time, so a slowed game clock doesn't hold up the text. The panel's own alpha of
        // 0 already hides it before the animator runs.
        var tells = new Animator(
            new AnimatorState("Waiting", new Clip().Fade("", Curve.Constant(0))),
            new("In", new Clip().Fade("", Motions.Out(0, 1, 0.25f))))
        {
            InRealTime = true,
            Anytime = [new("In") { On = ZarnClient.UI.AttackIntroScreen.Revealed }],
        };
        return ui.Group([.. heroes, tale.With(tells), seconds.With(count), skip]).With(new AttackIntroScreen
        {
            flavor = flavor.Text,
            flavorAnimator = tells,
            countDown = seconds.Text,
            countDownAnimator = count,
            ambience = AmbienceType.AttackIntroScreen,
            oneShots = [UIAudioClipID.AttackIntroScreenCrowdSurge],
            skipButton = skip.Button,
            characters = [.. heroes.Select(hero => hero.Part<AttackIntroScreen.CharacterInfo>())],
        });
    }

    /// <summary>
    /// The outer object keeps its place in the row and carries the fade, while the inner "person"
    /// does the moving and rises from 120 below. The name tray is 196 wide and starts at -10, so it
    /// sticks out by 10 on both sides of the 176 wide card.
    /// </summary>
    static SceneObject Introduced(Ui ui)
    {
        var face = Cards.Face(ui, 176);
        var name = ui.Word("", 28).Filling(10, 0, 10, 0);
        var motion = new Animator(
            new AnimatorState("Waiting", new Clip().Fade("", Curve.Constant(0))),
            new("In", new Clip().Fade("", Motions.Out(0, 1, 0.15f)).Move("person", y: Motions.Out(-120, 0, 0.3f))))
        {
            InRealTime = true,
            Anytime = [new("In") { On = ZarnClient.UI.AttackIntroScreen.Revealed }],
        };
        return Ui.New("introduced").Sized(176, 310)
            .Add(Ui.New("person").Filling().Add(face.At(0, 0), ui.Tray(196, 48, name).At(-10, 256)))
            .With(new CanvasGroup { Alpha = 0 }, motion, new AttackIntroScreen.CharacterInfo
            {
                portrait = face.Part<DisplayCard>(),
                heroName = name.Text,
                animator = motion,
            });
    }

    /// <summary>
    /// Only the cancel button belongs to this screen; 772 + 376 / 2 = 960 puts it in the middle.
    /// </summary>
    [Template]
    public static SceneObject FindOpponentScreen(Ui ui)
    {
        var cancel = ui.Button("blue", "$BTN_CANCEL_MATCHMAKING").Named("cancel").At(Hang.B, 772, 920, 376, 90);
        return ui.Group(cancel).With(new FindOpponentScreen { cancelButton = cancel.Button });
    }

    /// <summary>
    /// The order matters: the signs exist before the hand that aims with them, and the hand before
    /// the boosts that refer to it. The signs are siblings of the hand and come last, so they lie
    /// over the cards.
    /// </summary>
    static SceneObject Deck(Ui ui)
    {
        var signs = Aiming.Indicators(ui);
        // whoever misses a card by a little doesn't drag the fight away instead
        var hand = ui.Group().Named("hand").At(Hang.B, 540, 796, 840, 284).With(new FluidImage { Color = Color.Clear });
        // Time falls to 0.35 of its speed within 0.2 s, stays there until 3 s and climbs to 0.7 at
        // 4 s, so holding a card for long slows the fight less. Letting go leads from 0.35 back to
        // full speed in 0.4 s.
        hand.With(new CombatDeckPlayerHand
        {
            playerHandCardTemplate = Templates.Make("card", () => Place(ui)),
            indicators = [.. signs.Select(sign => sign.Part<CastingIndicator>())],
            timeDilationEntryCurve = Curve.Through((0, 1), (0.2f, 0.35f), (3, 0.35f), (4, 0.7f)),
            timeDilationExitCurve = Curve.Through((0, 0.35f), (0.4f, 1)),
            tapCardSfxData = new("CardTap"),
            dragCardSfxData = new("CardLift"),
            castCardSfxData = new("CardThrow"),
            refuseCardSfxData = new("CardRefused"),
        });
        var pile = Pile(ui).At(Hang.B, 432, 930);
        // The hand ends at 540 + 840 = 1380. The bottles start 12 further on and, at 82 wide and
        // 94 apart, keep the same gap of 12 between them.
        SceneObject[] bottles = [.. Enumerable.Range(0, 3).Select(i => Bottle(ui).Named($"boost-{i + 1}").At(Hang.B, 1392 + i * 94, 972))];
        // Kept in a variable because the same instance is attached to the deck and also handed to
        // CombatDeck.
        var boosts = new CombatPlayBoostSlotGroup
        {
            slotViews = [.. bottles.Select(bottle => bottle.Part<CombatPlayBoostSlotView>())],
            combatDeckPlayerHand = hand.Part<CombatDeckPlayerHand>(),
        };
        return ui.Group([pile, hand, .. bottles, .. signs]).Named("deck").With(boosts, new CombatDeck
        {
            boosts = boosts,
            playerHand = hand.Part<CombatDeckPlayerHand>(),
            drawPile = pile.Part<CombatDeckDrawPile>(),
            burnCardTemplate = Templates.Make("burning", () => Burning(ui)).Part<CombatDeckBurnCard>(),
        });
    }

    /// <summary>The draw pile: a few card backs with the next card on top.</summary>
    static SceneObject Pile(Ui ui)
    {
        const float width = 84, height = 118;
        var next = Cards.Face(ui, width).Named("next").At(0, 0);
        var count = ui.Badge("", "blue").At(62, -14);
        // A flip widens the card from nothing in 0.2 s at full height, then calls
        // OnFlipCompletedAnimEvent by name, so CombatDeckDrawPile must keep a method of that name.
        // Without HasNextCard the pile goes to Empty from any state, so that flag has to be true
        // for the next card to stay visible.
        var motion = new Animator(
            new AnimatorState("Empty", new Clip().Scale("next", Curve.Constant(0))),
            new("Flip", new Clip().Scale("next", Curve.Through((0, 0), (0.2f, 1)), Curve.Constant(1)).At(0.2f, "OnFlipCompletedAnimEvent")),
            new("Shown", new Clip().Scale("next", Curve.Constant(1))))
        {
            InRealTime = true,
            Anytime =
            [
                new("Flip") { On = CombatDeckDrawPile.FlipCard },
                new("Shown") { On = CombatDeckDrawPile.ShowCard },
                new("Empty") { If = pile => !pile.GetBool(CombatDeckDrawPile.HasNextCard) },
            ],
        };
        // The pattern "is var" matches whatever Held returns; it only gives the card a name inside
        // the expression, so that its own DisplayCard can be passed to the component attached to
        // it. The other branch is never taken.
        return Ui.New("draw-pile").Sized(width, height).Add(Back(8), Back(4), next, count).With(motion, new CombatDeckDrawPile
        {
            displayCard = next.Part<DisplayCard>(),
            animator = motion,
            countText = count.Part<FluidText>(),
            flyingTemplate = Templates.Make("dealt", () =>
                    Held(ui) is var face
                        ? face.With(
                            new CombatDeckDrawPileCard { displayCard = face.Part<DisplayCard>() },
                            new AudioTrigger(new ClipData("CardDeal")))
                        : face)
                .Part<CombatDeckDrawPileCard>(),
        });

        // The back with offset 8 is added first and lies deepest, then the one with 4, then the
        // next card at 0. A back is 8 percent wider than the card, 84 * 1.08 = 90.72, so its rim
        // shows around it.
        SceneObject Back(float offset) => ui.Picture("parts/card-back").Sized(width * 1.08f, width * 1.6f).At(offset - 3, offset - 13);
    }

    /// <summary>A card that is discarded: it lights up, rises and fades.</summary>
    static SceneObject Burning(Ui ui)
    {
        var face = Held(ui);
        // The card swells from 160 / 200 = 0.8 to about 0.86 in 0.12 s, then shrinks to about 0.53
        // while it rises and fades. The event comes at the very end, when nothing is visible any
        // more.
        var burn = new Clip()
            .Fade("", Curve.Through((0, 1), (0.15f, 1), (0.55f, 0)))
            .Move("card", y: Motions.Out(0, 70, 0.55f))
            .Scale("card", Curve.Through((0, Wide / 200), (0.12f, Wide / 185), (0.55f, Wide / 300)))
            .At(0.55f, "OnBurnCompletedAnimEvent");
        // Transitions are listed from special to general: a QueueBlend of 0.3 takes Queue and
        // tilts by 8, while 0.5 or more falls through to QueueOtherwise and tilts by -8. Swapping
        // the two would let the one without a condition catch both. Burn can be reached from the
        // queue or straight from the hand.
        var motion = new Animator(
            new AnimatorState(
                "Whole",
                new Clip().Fade("", Curve.Constant(1)).Move("card", y: Curve.Constant(0)).Scale("card", Curve.Constant(Wide / 200))),
            Queue("Queue", turned: 8),
            Queue("QueueOtherwise", turned: -8),
            new("Burn", burn))
        {
            InRealTime = true,
            Anytime =
            [
                new("Queue") { On = CombatDeckBurnCard.Queue, If = card => card.GetFloat(CombatDeckBurnCard.QueueBlend) < 0.5f },
                new("QueueOtherwise") { On = CombatDeckBurnCard.Queue },
                new("Burn") { On = CombatDeckBurnCard.FromQueue },
                new("Burn") { On = CombatDeckBurnCard.FromHand },
            ],
        };
        // The discarded card lies over the playing area for a while, so it must not catch touches
        // meant for what is below.
        return face.With(
            new CanvasGroup { CatchesTouches = false },
            motion,
            new AudioTrigger(new ClipData("CardBurn")),
            new CombatDeckBurnCard { displayCard = face.Part<DisplayCard>(), animator = motion });

        // Lifts the card by 150 and tilts it in 0.25 s, then reports by event name that it has
        // arrived. The state stays in that pose until a burn trigger comes.
        static AnimatorState Queue(string name, float turned) => new(
            name,
            new Clip()
                .Move("card", y: Motions.Out(0, 150, 0.25f))
                .Turn("card", z: Motions.Out(0, turned, 0.25f))
                .At(0.25f, "OnQueueCompletedAnimEvent"));
    }

    static SceneObject Bottle(Ui ui)
    {
        var icon = ui.Icon("boost-fair-wind", 60).Centered(0, -4);
        var count = ui.Badge("1", "blue").At(52, -12);
        var name = ui.Word("", 28).Filling(16, 0, 16, 0);
        // A dark disc over the icon that is filled like a clock face. At 0 it covers nothing, so a
        // boost starts without any shade.
        var rest = ui.Picture("parts/disc").Sized(74, 74).Centered(0, -4);
        rest.Image.Filling = Filling.Clock;
        rest.Image.Color = "#10182EB0";
        rest.Image.FillAmount = 0;
        var panel = ui.Tray(240, 50, name).Centered(0, -88).Hidden();
        // The ring reaches 11 beyond the face and the block above it only 4, so a rim of 7 is seen
        // when the ring is shown.
        var ring = ui.Picture("parts/ring").Filling(-11, -11, -11, -11).Hidden();
        // no button, which would keep the press for itself
        var block = ui.Picture("parts/button-night").Filling(-4, -4, -4, -4).Touchable();
        var face = Ui.New("face").Filling().Add(ring, block, ui.Group(icon, rest), count).With(new CanvasGroup());
        // The drop of -130 is less deep than Wide, so Pose lets a ready or spent bottle rest at 0
        // instead of Asleep. The name panel lies outside "face" and doesn't move along.
        var motion = Resting(sunk: -130);
        var casting = new CastItemAnimator { animator = motion };
        return Ui.New("bottle").Sized(82, 94).Add(face, panel).With(motion, casting, new CombatPlayBoostSlotView
        {
            castItemAnimator = casting,
            nameText = name.Text,
            namePanel = panel,
            ring = ring,
            countText = count.Part<FluidText>(),
            icon = icon.Image,
            cooldownShade = rest.Image,
        });
    }

    /// <summary>The bar covers a held card's lower edge, so the sign of its damage sits on the upper one.</summary>
    static SceneObject Held(Ui ui)
    {
        // The cards in the hand, the dealt card and the burning card all come from here, so they
        // match in width and badge when one takes over from another.
        var face = Cards.Face(ui, Wide);
        face.Part<DisplayCard>().levelBadge.At(128, -14);
        return face;
    }

    /// <summary>One place in the hand. Its card sinks behind the bar while another one is dragged.</summary>
    static SceneObject Place(Ui ui)
    {
        // The animator sits on the place but moves only the children "face" and "about", so the
        // place itself keeps its position in the hand. The face carries the CanvasGroup that Pose
        // fades.
        var face = Held(ui);
        var name = ui.Word("", 30).At(20, 12, 400, 42);
        var about = ui.Sentence("", 22).At(20, 54, 400, 92);
        SceneObject[] stats = [.. Enumerable.Range(0, 3).Select(i => Building.StatLine(ui).At(34 + i * 130, 146, 124, 46))];
        // It starts 224 above the card and is 206 high, which leaves a gap of 18 over the upper
        // edge. The name "about" is the one the pulling pose moves.
        var info = ui.Tray(440, 206, [name, about, .. stats]).At(-135, -224).Named("about").Hidden();
        var motion = Resting(Sunk);
        var casting = new CastItemAnimator { animator = motion };
        return new SceneObject("place", new RectTransform()).At(77, 0, Wide, High)
            .Add(face.Named("face").Centered().With(new CanvasGroup()), info)
            .With(
                motion,
                casting,
                new CombatDeckPlayerHandCard
                {
                    displayCard = face.Part<DisplayCard>(),
                    castItemAnimator = casting,
                    statsParent = info,
                    cardName = name.Text,
                    description = about.Text,
                    statsContainers = [.. stats.Select(stat => stat.Part<StatLine>())],
                });
    }

    /// <summary>The animation of cards and boosts in the hand, one state for each <see cref="AnimState"/>.</summary>
    static Animator Resting(float sunk) =>
        new([.. Enum.GetValues<AnimState>().Select(state => new AnimatorState(state.ToString(), Pose(state, sunk))
            {
                MomentParameter = state == AnimState.CastingPulling ? PullBlend : "",
            })])
        {
            // Each state gets two ways in, and the order counts: with Immediate set the pose
            // changes at once, otherwise the second one blends over 0.2 s. Real time keeps the
            // cards quick under the finger while the fight is slowed.
            InRealTime = true,
            Anytime = [.. Enum.GetValues<AnimState>()
                .SelectMany(state => (Transition[])
                [
                    new(state.ToString()) { If = animator => animator.GetInteger(State) == (int)state && animator.GetBool(Immediate) },
                    new(state.ToString()) { If = animator => animator.GetInteger(State) == (int)state, Blend = 0.2f },
                ])],
        };

    /// <summary>
    /// Gives the pose for a state; those not listed rest at 0. For Show and Dead a card with -182
    /// goes to -74, while a bottle with -130 stays at 0. CastingPulling runs along PullBlend
    /// instead of time: at 0.5 the card is 51 up and turned by -4.
    /// </summary>
    static Clip Pose(AnimState state, float sunk) => state switch
    {
        AnimState.Hide => At(sunk),
        AnimState.Bounce => At(8),
        AnimState.APFull => At(8),
        AnimState.Show or AnimState.Dead => At(sunk < -Wide ? Asleep : 0),
        // it follows the hand that pulls it, and so does what is said about it
        AnimState.CastingPulling => At(Curve.Linear(0, 12, 1, 90), Curve.Linear(0, 0, 1, -8)).Move("about", y: Curve.Linear(0, 12, 1, 90)),
        // the card is shown at the pointer meanwhile
        AnimState.CastingTargeting => At(40, turned: -6, alpha: 0),
        _ => At(0),
    };

    /// <summary>
    /// A still pose. It also sets "about" back to 0, otherwise the description would stay lifted
    /// after a pull.
    /// </summary>
    static Clip At(float up, float turned = 0, float alpha = 1) =>
        At(Curve.Constant(up), Curve.Constant(turned), alpha).Move("about", y: Curve.Constant(0));

    /// <summary>
    /// The moving pose leaves "about" alone, so a caller that uses it directly adds that track
    /// itself.
    /// </summary>
    static Clip At(Curve up, Curve turned, float alpha = 1) =>
        new Clip().Move("face", y: up).Turn("face", z: turned).Fade("face", Curve.Constant(alpha));

    /// <summary>
    /// The track "collected" is the fill and "sign" the icon with the number, both named below. The
    /// pips group starts empty; ActionPointsBar gets it together with the template for one point.
    /// </summary>
    static SceneObject PointsBar(Ui ui)
    {
        var fill = ui.Cover(PointsColor).Named("collected");
        var pips = ui.Group().Named("points");
        var number = ui.Word("0", 58);
        var twice = ui.Badge("x2", "red").At(76, -14);
        // Plain has to set colour and size outright, because Boosted may be left in the middle of
        // a swing. Its curve only keeps the track going, as the setter ignores the value. The two
        // conditions are opposites, so the flag alone decides the state.
        var motion = new Animator(
            new("Plain", new Clip()
                .Set<FluidImage>("collected", (bar, _) => bar.Color = PointsColor, Curve.Constant(0))
                .Scale("sign", Curve.Constant(1))),
            new("Boosted", new Clip { Loops = true }
                .Set<FluidImage>("collected", (bar, light) => bar.Color = Color.Lerp(PointsColor, "#FFB02E", light), Swelling(0.35f, 0.9f))
                .Scale("sign", Swelling(1, 1.08f))))
        {
            Anytime =
            [
                new("Boosted") { If = bar => bar.GetBool(ActionPointsBar.Boosted) },
                new("Plain") { If = bar => !bar.GetBool(ActionPointsBar.Boosted) },
            ],
        };
        return ui.Panel(840, 130, children:
            [
                ui.Inset(700, 46, fill.Filling(4, 4, 4, 4), pips.Filling(8, 0, 8, 0)).At(112, 14),
                ui.Icon("action-point", 100).Add(number.Filling()).At(2, -24).Named("sign"),
                twice,
            ])
            .Named("action-points")
            .With(motion, new ActionPointsBar
            {
                animator = motion,
                pipTemplate = Templates.Make("point", () => Pip(ui)),
                pipContainer = pips,
                doubleMultiplierDisplay = twice,
                text = number.Text,
                barFill = fill.Image,
            });
    }

    /// <summary>
    /// Out and back in 1.2 s, ending on the value it began with, so the loop has no jump. Glow and
    /// size both use it and therefore swell together.
    /// </summary>
    static Curve Swelling(float from, float to) => Curve.Through((0, from), (0.6f, to), (1.2f, from));

    static SceneObject Pip(Ui ui)
    {
        // The sprites are handed over as a plain list in the order empty, full, cast, fail. Only
        // the position tells them apart, so a new one must not shift the others. The picture
        // starts as the first of them.
        var pip = ui.Picture("parts/pip-empty");
        return pip.With(new ActionPointsPip
        {
            image = pip.Image,
            sprites = [.. ((string[])["empty", "full", "cast", "fail"]).Select(state => Sprites.Find("parts/pip-" + state))],
        });
    }
}
