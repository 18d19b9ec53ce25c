/*
 * Builds the combat screen from the clock, the deck of cards and the bar of action points.
 * AttackModeScreen makes these three first, because the screen component is then given parts found
 * on them. Deck hands over a template that calls Place, and Place wraps a card from Face in an
 * animator with one state for each AnimState. Pose picks the position for a state and At turns it
 * into a clip. That clip finds the card by the name "face", which Place gives it, so the two must
 * change together.
 */
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;
using static ZarnClient.UI.CastItemAnimator;

namespace Content.Screens;

/// <summary>The attacker's cards, and the board in front of them with the points that pay for them.</summary>
static class Hand
{
    const float Wide = 170, High = 238, Sunk = -182;

    [Template] public static SceneObject AttackModeScreen(Ui ui)
    {
        var points = PointsBar(ui);
        var deck = Deck(ui);
        var clock = BattleFrame.Clock(ui);
        // The pulse swells to 1.08 at 0.15, is back at 1 by 0.5 and rests until 1 before it loops.
        // The CombatTimer gets this same animator, and the name "Pulse" ties the trigger to the
        // state.
        var near = new Animator(new("Calm"), new("Pulse", new Clip { Loops = true }.Scale("", Curve.Through((0, 1), (0.15f, 1.08f), (0.5f, 1), (1, 1))))) { Anytime = [new("Pulse") { On = "Pulse" }] };
        clock.With(near, new CombatTimer { timerText = clock.Find("countdown")!.Text, nearEndAnimator = near });
        return ui.Group(clock, deck, points.At(Hang.B, 540, 984, 840, 130)).With(new AttackModeScreen
        {
            groupedLayouts = [BeforeBattle.Grouped("CombatPlayerInfo"), BeforeBattle.Grouped("SurrenderWidget")],
            combatDeck = deck.Part<CombatDeck>(), actionPoints = points.Part<ActionPointsBar>(),
        });
    }

    /// <summary>A card with everything that can lie on it.</summary>
    public static SceneObject Face(Ui ui, float width)
    {
        var (cost, level, count, name) = (ui.Cost(""), ui.Level(""), ui.Badge("", "blue").At(150, -6), ui.Word("", 28).At(-20, 282, 240, 40));
        var face = ui.Card(width, "room-guardroom", children: [cost, level, count.Hidden(), name.Hidden()]);
        var (missing, line) = (ui.Cover("#1A22409E").Hidden(), ui.Cover("#FFD98AE6").Hidden());
        line.RectTransform.SizeDelta = new(0, 4);
        // Both covers lie over the card's window, so they must let touches through to the card
        // below them.
        missing.Image.CatchesTouches = line.Image.CatchesTouches = false;
        // This relies on ui.Card making a child named "window"; without it the lookup gives null
        // and the call fails here.
        face.Find("window")!.Add(missing, line);
        return face.With(new DisplayCard
        {
            picture = face.Part<CardPicture>(), costBadge = cost, levelBadge = level, countBadge = count, cardName = name,
            missing = missing.RectTransform, risingLine = line.RectTransform,
        });
    }

    static SceneObject Deck(Ui ui)
    {
        var signs = Aiming.Indicators(ui);
        // The place ends at 742 + 338 = 1080, the bottom of the page. The entry curve drops time
        // to 0.35 within 0.2, holds it until 3 and eases up to 0.7 at 4.
        var hand = ui.Group().Named("hand").At(Hang.B, 540, 742, 840, 338).With(new CombatDeckPlayerHand
        {
            playerHandCardTemplate = Templates.Make("card", () => Place(ui)), indicators = [.. signs.Select(sign => sign.Part<CastingIndicator>())],
            timeDilationEntryCurve = Curve.Through((0, 1), (0.2f, 0.35f), (3, 0.35f), (4, 0.7f)), timeDilationExitCurve = Curve.Through((0, 0.35f), (0.4f, 1)),
        });
        return ui.Group([hand, .. signs]).Named("deck").With(new CombatDeck { playerHand = hand.Part<CombatDeckPlayerHand>() });
    }

    /// <summary>One place in the hand; its card sinks behind the board when it has to make room.</summary>
    static SceneObject Place(Ui ui)
    {
        var face = Face(ui, Wide);
        // Centred above the card: -45 + 260 / 2 = 85, half of Wide. It ends at -64 + 50 = -14, so
        // 14 stay free between the two.
        var info = ui.Tray(260, 50, ui.Word("", 28).Filling(16, 0, 16, 0)).At(-45, -64).Hidden();
        // State names come from the enum, so the transitions below find them by the same ToString.
        // Each value has two transitions: the one that also asks for Immediate stands before the
        // one with a blend of 0.2, whose condition holds in that case as well.
        var motion = new Animator([.. Enum.GetValues<AnimState>().Select(state => new AnimatorState(state.ToString(), Pose(state)))])
        {
            // In real time, so that the slowed time from the curves in Deck does not slow the
            // cards too.
            InRealTime = true,
            Anytime = [.. Enum.GetValues<AnimState>().SelectMany(state => (Transition[])
            [
                new(state.ToString()) { If = animator => animator.GetInteger(State) == (int)state && animator.GetBool(Immediate) },
                new(state.ToString()) { If = animator => animator.GetInteger(State) == (int)state, Blend = 0.2f },
            ])],
        };
        var casting = new CastItemAnimator { animator = motion };
        // The CanvasGroup on the face is what the Fade in At works on.
        return new SceneObject("place", new RectTransform()).At(54, 0, Wide, High).Add(face.Named("face").Centered().With(new CanvasGroup()), info).With(motion, casting,
            new CombatDeckPlayerHandCard { displayCard = face.Part<DisplayCard>(), castItemAnimator = casting, statsParent = info });
    }

    /// <summary>
    /// A value without a line of its own rests at 0. Hide moves the card down by 182 of the place's
    /// 238.
    /// </summary>
    static Clip Pose(AnimState state) => state switch
    {
        AnimState.Hide => At(Sunk),
        AnimState.Bounce => At(8),
        AnimState.APFull => At(8),
        AnimState.CastingPulling => At(40, turned: -6),
        // it hangs at the pointer then
        AnimState.CastingTargeting => At(40, turned: -6, alpha: 0),
        _ => At(0),
    };

    /// <summary>
    /// Each pose sets height, turn and alpha, even where they are 0 or 1. Leaving CastingTargeting
    /// therefore brings alpha back from 0 and the turn back from -6. The curves are constant; the
    /// movement comes from the blend between states.
    /// </summary>
    static Clip At(float up, float turned = 0, float alpha = 1) =>
        new Clip().Move("face", y: Curve.Constant(up)).Turn("face", z: Curve.Constant(turned)).Fade("face", Curve.Constant(alpha));

    static SceneObject PointsBar(Ui ui)
    {
        var fill = ui.Cover("#A84C24");
        // Starts empty; the bar component gets it as the container for copies of the template. It
        // is added after the fill, so the points lie over the colour.
        var pips = ui.Group().Named("points");
        var number = ui.Word("0", 58);
        var twice = ui.Badge("x2", "red").At(76, -14);
        return ui.Panel(840, 130, children:
            [
                ui.Inset(700, 56, fill.Filling(4, 4, 4, 4), pips.Filling(8, 0, 8, 0)).At(112, 18),
                ui.Icon("action-point", 104).Add(number.Filling()).At(0, -12), twice,
            ]).Named("action-points").With(new ActionPointsBar
            {
                pipTemplate = Templates.Make("point", () => Pip(ui)), pipContainer = pips, doubleMultiplierDisplay = twice, text = number.Text, barFill = fill.Image,
            });
    }

    static SceneObject Pip(Ui ui)
    {
        var pip = ui.Picture("parts/pip-empty");
        // The component gets the sprites as a plain list, so their order carries the meaning:
        // empty, full, cast, fail.
        return pip.With(new ActionPointsPip
        {
            image = pip.Image, sprites = [.. ((string[])["empty", "full", "cast", "fail"]).Select(state => Sprites.Find("parts/pip-" + state))],
        });
    }
}
