/*
 * Builds the object trees that lie over the screens: notices, connection signs, tooltip, letterbox
 * bars, highlighter, touch blockers and the cover between screens. A template method makes its
 * pieces first, groups them, then attaches a widget component that receives references to those
 * pieces. Later children are drawn over earlier ones, so the order inside a group matters. Clips
 * find the pieces they move or fade by name, an empty name meaning the animated object itself, so
 * names in clips and trees must match. Sign, Highlighter and Bank hold construction that is kept
 * apart from the single widgets.
 */
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;
using static TolmCommon.Core.ScreenTransitionType;

namespace Content.Screens;

/// <summary>What appears over every screen without being asked for: notices, waiting signs and covers.</summary>
static class Overlays
{
    /// <summary>
    /// TipMargin is both the inset of the tooltip's visible panel within its body and part of the
    /// text padding and arrow offset, so changing it moves all three together.
    /// </summary>
    const float ToastSeconds = 2.4f, TipMargin = 26;

    [Template]
    public static SceneObject ToastWidget(Ui ui)
    {
        // Without wrapping the text stays on one line, and the sign's fitter widens to hold it.
        var text = ui.Sentence("", 30);
        text.Text.Wraps = false;
        var board = Sign(ui, text).Named("toast");
        // Sign adds its content after the tray's own backing, so child 0 is still the backing and
        // not the text.
        var glass = board.Transform.Children[0].SceneObject.Image;
        board.At(Hang.T, 810, 236, 300, 76);

        // The curves finish after 0.2 seconds, but the clip is given the whole ToastSeconds. The
        // "toast" track moves only the board, while the fade acts on the group around it.
        var come = new Clip(ToastSeconds).Fade("", Motions.Out(0, 1, 0.2f)).Move("toast", y: Motions.Out(40, 0, 0.2f));
        return ui.Group(board).With(new CanvasGroup { CatchesTouches = false }, Motions.Transitions(come, Motions.FadeOut), new ToastWidget
        {
            depth = Depths.Toast,
            transitionType = FluidLayoutTransitionType.Animation,
            message = text.Text,
            image = glass,
        });
    }

    [Template]
    public static SceneObject ConnectivityWidget(Ui ui)
    {
        var waiting = ui.Sentence("", 28);
        var lost = ui.Sentence("$WARN_CONNECTION_LOST", 28);
        waiting.Text.Wraps = false;
        lost.Text.Wraps = false;
        // A full turn of 360 degrees ends at the angle where it began, so the loop shows no jump.
        var turn = new Clip { Loops = true }.Turn("", z: Curve.Linear(0, 0, 1.4f, -360));
        var clock = ui.Icon("time", 56).With(new Animator(new AnimatorState("Turn", turn)) { InRealTime = true });
        // Both signs take the same place and start hidden; shown together they would cover each
        // other. The starting box is centred on a layout 1920 wide: 810 + 300 / 2 = 960.
        var activity = Sign(ui, clock, waiting).At(Hang.T, 810, 104, 300, 64);
        var error = Sign(ui, ui.Icon("info", 48), lost).At(Hang.T, 810, 104, 300, 64);
        return ui.Group(activity.Hidden(), error.Hidden()).With(new CanvasGroup { CatchesTouches = false }, new ConnectivityWidget
        {
            depth = Depths.Connection,
            activitySign = activity,
            errorSign = error,
            waitingText = waiting.Text,
        });
    }

    [Template]
    public static SceneObject TooltipWidget(Ui ui)
    {
        var text = ui.Sentence("", 26);
        text.Add(new LayoutElement());
        var close = ui.Square("close", "red", 64).At(Hang.TR, 1890, -34);
        close.Add(new LayoutElement { IgnoresLayout = true });
        // The visible panel is 26 smaller than the body on each side, which leaves a margin for
        // the arrow to stick out into.
        var board = ui.Panel(300, 80).Filling(TipMargin, TipMargin, TipMargin, TipMargin);
        // The text sets the width: padding is 26 + 40 = 66 on the left and right, so text 400 wide
        // gives a body of 532 and a visible panel of 480.
        var body = ui.Group(board, text).Named("body").Sized(300, 100)
            .With(
                new VerticalLayoutGroup
                {
                    Padding = new(TipMargin + 40, TipMargin + 18, TipMargin + 40, TipMargin + 18),
                    Alignment = TextAlignment.Center,
                },
                new ContentFitter { FitsWidth = true });
        // The panel stretches over the body as its background. Without IgnoresLayout the vertical
        // layout would stack it above the text as another row.
        board.Add(close).With(new LayoutElement { IgnoresLayout = true });

        // a square rotated by 45 degrees, half of it hidden behind the bubble: the visible half is the arrow
        var arrow = ui.Panel(50, 50).Centered(TipMargin + 10);
        // Half the diagonal of a 50 square is about 35.4 and its centre lies 36 from the pointer's
        // origin, so one corner falls almost on that origin. Turning the pointer therefore swings
        // the arrow about its own tip.
        arrow.Transform.LocalEulerAngles = new(0, 0, 45);
        var pointer = ui.Group(arrow).Named("pointer");
        var point = ui.Group(pointer, body).Named("point");
        // Shrinks the three holders to points, so that positions are measured from a single spot.
        // This also replaces the 300 by 100 given to the body above, and leaves its size to the
        // ContentFitter.
        foreach (var piece in (SceneObject[])[pointer, point, body]) piece.Sized(0, 0).Centered();
        var group = new CanvasGroup();
        return ui.Group(point).With(group, new TooltipWidget
        {
            depth = Depths.Tip,
            ignoreSafeArea = true,
            targetPoint = point.RectTransform,
            pointer = pointer.RectTransform,
            body = body.RectTransform,
            bodyText = text.Text,
            closeTipButton = close.Button,
            canvasGroup = group,
            pivots = [0, 0, 1, 1],
        });
    }

    [Template]
    public static SceneObject LetterboxWidget(Ui ui)
    {
        var above = ui.Cover("#0B1024").Named("above");
        var below = ui.Cover("#0B1024").Named("below");
        // The upper bar spans the top 12 percent of the height and the lower one the bottom 12
        // percent, whatever the screen's proportions.
        above.RectTransform.AnchorMin = new(0, 0.88f);
        below.RectTransform.AnchorMax = new(1, 0.12f);
        // The travel of 140 has to exceed the height of a bar, or a strip would stay in view: on a
        // layout 1080 high, a bar is 0.12 * 1080 = 129.6.
        var come = new Clip().Move("above", y: Motions.Out(140, 0, 0.4f)).Move("below", y: Motions.Out(-140, 0, 0.4f));
        var go = new Clip().Move("above", y: Motions.Out(0, 140, 0.3f)).Move("below", y: Motions.Out(0, -140, 0.3f));
        return ui.Group(above, below).With(Motions.Transitions(come, go), new LetterboxWidget
        {
            depth = Depths.Opened,
            ignoreSafeArea = true,
            transitionType = FluidLayoutTransitionType.Animation,
        });
    }

    [Template]
    public static SceneObject OverlayWidget(Ui ui)
    {
        var content = ui.Group().Named("content");
        return ui.Group(content).With(new OverlayWidget { depth = Depths.Tip, content = content.RectTransform });
    }

    [Template] public static SceneObject RectTransformHighlighterWidget(Ui ui) => Highlighter(ui, Depths.Opened);

    /// <summary>Darkens the whole screen except one or two places.</summary>
    public static SceneObject Highlighter(Ui ui, int depth)
    {
        // The holes exist only in the material's drawing, so this image cannot decide what may be
        // pressed. It lets touches through and leaves blocking to the four covers made below.
        var dark = ui.Cover(Ui.Veil).Named("dark");
        dark.Image.Material = Ui.WithHoles();
        dark.Image.CatchesTouches = false;
        var inside = ui.Cover(Color.Clear).Named("inside");
        inside.Image.CatchesTouches = false;
        // The covers go by position: left, right, top, bottom. They are children of one object
        // with a single button, so a press on whichever side reaches the same button.
        SceneObject[] around = [.. Enumerable.Range(0, 4).Select(_ => ui.Cover(Color.Clear))];
        var press = ui.Group(around).Named("around").With(new FluidButton());
        return ui.Group(dark, inside, press).With(
            new CanvasGroup(),
            Motions.Transitions(Motions.FadeIn, Motions.FadeOut),
            new RectTransformHighlighterWidget
            {
                depth = depth,
                ignoreSafeArea = true,
                transitionType = FluidLayoutTransitionType.Animation,
                screenOverlayAndBlocker = dark.Image,
                screenBlocker = inside.Image,
                button = press.Button,
                blockerLeft = around[0].RectTransform,
                blockerRight = around[1].RectTransform,
                blockerTop = around[2].RectTransform,
                blockerBottom = around[3].RectTransform,
            });
    }

    [Template]
    public static SceneObject PopupBackgroundBlockerWidget(Ui ui)
    {
        // Unlike the highlighter, each side has a button of its own. The array matters: a bare
        // Select would build new covers on each pass, and the buttons and blockers below would
        // then refer to different objects.
        SceneObject[] around = [.. Enumerable.Range(0, 4).Select(_ => ui.Cover(Color.Clear).With(new FluidButton()))];
        return ui.Group(around).With(new PopupBackgroundBlockerWidget
        {
            depth = Depths.Opened,
            ignoreSafeArea = true,
            buttons = [.. around.Select(one => one.Button)],
            leftBlocker = around[0].RectTransform,
            rightBlocker = around[1].RectTransform,
            topBlocker = around[2].RectTransform,
            bottomBlocker = around[3].RectTransform,
        });
    }

    [Template]
    public static SceneObject TransitionOverlayWidget(Ui ui)
    {
        // At 1500 aside, a bank is out of view on a layout 1920 wide: its furthest cloud reaches
        // 202 past the middle, so its inner edge ends at 1500 - 202 = 1298, beyond the screen's
        // edge at 960.
        const float Away = 1500, Seconds = 0.55f;
        var text = ui.Word("", 56).Sized(1200, 90).Centered(0, 110);
        // The sign has a CanvasGroup of its own because the clips fade it separately from the
        // clouds.
        var sign = ui.Group(ui.Picture("parts/lantern").Centered(0, -20), text).Named("sign").With(new CanvasGroup());
        var clouds = ui.Group(
                Bank(ui, -1).Named("left"),
                Bank(ui, 1).Named("right"),
                sign)
            .Named("clouds").With(new CanvasGroup());
        var picture = new FluidRawImage { Color = "#0B1024" };
        var plain = ui.Group().Named("plain").With(new CanvasGroup(), picture);

        // Clouds and plain colour live in the same tree, so the clip sets the alpha of both, to
        // show one and hide the other. The sign fades in from 0.33 to 0.55 seconds, when the banks
        // have nearly met.
        var gather = new Clip()
            .Fade("plain", Curve.Constant(0))
            .Fade("clouds", Curve.Constant(1))
            .Fade("sign", Curve.Linear(Seconds * 0.6f, 0, Seconds, 1))
            .Move("left", Motions.Out(-Away, 0, Seconds))
            .Move("right", Motions.Out(Away, 0, Seconds));
        // The sign is gone after 0.15 seconds, while the eased banks have barely begun to part.
        var part = new Clip().Fade("plain", Curve.Constant(0)).Fade("sign", Curve.Linear(0, 1, 0.15f, 0))
            .Move("left", Curve.EaseInOut(0, 0, Seconds, -Away)).Move("right", Curve.EaseInOut(0, 0, Seconds, Away));
        var darken = new Clip().Fade("clouds", Curve.Constant(0)).Fade("plain", Curve.Linear(0, 0, 0.3f, 1));
        var lighten = new Clip().Fade("clouds", Curve.Constant(0)).Fade("plain", Curve.Linear(0, 1, 0.4f, 0));
        // For each trigger the state with a condition stands before the one without, so that
        // clouds are tested for first and the plain fade is what remains. ShowState and HideState
        // must therefore hold the transition type by the time Show or Hide is sent.
        var animator = new Animator(
            new("Default"),
            Motions.Showing("Gather", gather),
            Motions.Hiding("Part", part),
            Motions.Showing("Darken", darken),
            Motions.Hiding("Lighten", lighten))
        {
            InRealTime = true,
            Anytime =
            [
                new("Gather") { On = "Show", If = cover => IsCloudy(cover.GetInteger("ShowState")) },
                new("Darken") { On = "Show" },
                new("Part") { On = "Hide", If = cover => IsCloudy(cover.GetInteger("HideState")) },
                new("Lighten") { On = "Hide" },
            ],
        };
        return ui.Group(clouds, plain).With(animator, new TransitionOverlayWidget
        {
            depth = Depths.Cover,
            ignoreSafeArea = true,
            transitionType = FluidLayoutTransitionType.Animation,
            image = picture,
            kingdomsFortressSwapText = text.Text,
        });

        // Tests bits rather than equality, so a transition that combines either flag with others
        // still counts as cloudy, and 0 does not.
        static bool IsCloudy(int transition) => (transition & (int)(CloudsWithText | FindingOpponent)) != 0;
    }

    /// <summary>A dark sign as wide as its content.</summary>
    static SceneObject Sign(Ui ui, params ReadOnlySpan<SceneObject> children)
    {
        var sign = ui.Tray(300, 64);
        // Takes the tray's backing out of the layout, so that it keeps spanning the sign and takes
        // up no slot in the row. An icon 56 wide and text 400 wide then give 40 + 56 + 16 + 400 +
        // 40 = 552.
        sign.Transform.Children[0].SceneObject.Add(new LayoutElement { IgnoresLayout = true });
        return sign.Add(children).With(
            new HorizontalLayoutGroup { Padding = new(40, 0, 40, 0), Spacing = 16, Alignment = TextAlignment.Center },
            new ContentFitter { FitsWidth = true, FitsHeight = false });
    }

    /// <summary>One half of the clouds that close over the screen: two layers that both reach beyond the middle.</summary>
    public static SceneObject Bank(Ui ui, int side)
    {
        var bank = ui.Group();
        Color[] colors = ["#F0B78A", "#8FA9B8", "#5F7F9C", "#41597F", "#31456B"];
        // Later layers lie in front and draw back by 70 each. The inner edges of layer 0 reach 100
        // to 202 past the middle, so the two halves overlap; those of layer 4 stop 69.6 to 158.4
        // short of it, which leaves the layers behind visible.
        for (var layer = 0; layer < colors.Length; layer++)
            for (var row = 0; row < 6; row++)
            {
                // irregular, but the same every time
                var ragged = (row * 37 + layer * 61) % 100;
                var (width, height) = (1500f, 270f);
                // How far the cloud reaches past the middle; a negative value stops short of it.
                // For layer 2, row 1, ragged is (37 + 122) % 100 = 59, so inner is 100 - 140 +
                // 70.8 = 30.8.
                var inner = 100 - layer * 70 + ragged * 1.2f;
                var cloud = ui.Group().Sized(width, height).With(new RoundedBox { Radius = height / 2, Color = colors[layer] });
                // Rows are 190 apart and 270 high, so neighbours overlap by 80. Odd layers are
                // shifted by 60, which keeps their seams off those of the even layers.
                bank.Add(cloud.Centered(side * (width / 2 - inner), (row - 2.5f) * 190 + (layer % 2) * 60));
            }
        return bank;
    }
}
