/*
 * Builds what lessons lay over the game, and the animators that move it. The depths set the order:
 * the highlighter at Depths.Lesson, the dialogue one higher, the overlay with hand and frame two
 * higher, the skip button at Depths.Always. The bubble's animator follows bool flags and reports
 * through Part when a clip has ended; hand and frame use ByState, which goes to the state whose
 * number an integer parameter holds. Clips find their objects by paths such as "board/text", so a
 * name given with Named must change together with the clips.
 */
using System.Numerics;
using Content.Sounds;
using Engine;
using Engine.Animation;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.Audio;
using ZarnClient.UI;
using Bubble = ZarnClient.UI.DialogueBubble;
using Pointer = ZarnClient.UI.TutorialPointer;

namespace Content.Screens;

/// <summary>What lessons show over the game: speech bubbles, the pointing hand, the frame, and the button that skips.</summary>
static class Lessons
{
    const float SpeechWidth = 980, SpeechHeight = 192;

    [Template]
    public static SceneObject TutorialHighlighterWidget(Ui ui)
    {
        var highlighter = Overlays.Highlighter(ui, Depths.Lesson);
        // the overlay around it fades the darkness, so it needs no transition of its own
        highlighter.Get<RectTransformHighlighterWidget>()!.transitionType = FluidLayoutTransitionType.None;
        highlighter.Get<Animator>()!.Enabled = false;
        return highlighter;
    }

    [Template]
    public static SceneObject TutorialOverlayWidget(Ui ui)
    {
        var line = new FluidLineRenderer
        {
            WidthMultiplier = 9,
            Colors = new((0, Ui.Cream.WithAlpha(0)), (0.3f, Ui.Cream.WithAlpha(0.8f)), (1, "#FFD98A")),
        };
        line.SetVertexCount(24);
        var way = Ui.New("way").Sized(0, 0).With(line);
        way.RectTransform.AnchorMin = default;
        way.RectTransform.AnchorMax = default;
        way.RectTransform.Pivot = default;
        var end = ui.Icon("down").Named("way-end");
        var beyond = ui.Icon("down").Named("beyond");
        var hand = Hand(ui);
        var frame = Frame(ui);
        // The way, its end and the far pointer start hidden. Frame and hand don't: their pictures
        // start at alpha 0, and their own animators fade them in. The group catches no touches, so
        // the player can still use what lies below.
        return ui.Group(way.Hidden(), end.Hidden(), frame, hand, beyond.Hidden())
            .With(new CanvasGroup { CatchesTouches = false }, new TutorialOverlayWidget
            {
                depth = Depths.Lesson + 2,
                ignoreSafeArea = true,
                transitionType = FluidLayoutTransitionType.Code,
                lineRenderer = line,
                lineEnd = end.RectTransform,
                worldPointer = beyond.RectTransform,
                screenPointer = hand.Part<Pointer>(),
                dottedArea = frame.Part<TutorialDottedArea>(),
                defaultColor = "#0E1530",
                failureColor = "#5A1420",
            });
    }

    [Template]
    public static SceneObject TutorialSkipWidget(Ui ui)
    {
        var skip = ui.Button("night", "$BTN_SKIP_LESSON", size: 28).Named("skip").Sized(206, 72);
        skip.RectTransform.AnchorMin = skip.RectTransform.AnchorMax = skip.RectTransform.Pivot = default;
        return ui.Group(skip)
            .With(new TutorialSkipWidget { depth = Depths.Always, skipButton = skip.Button, text = skip.Part<FluidText>() });
    }

    /// <summary>
    /// The bubble's name comes from the DialogueBubble method below, so renaming the method changes
    /// it here, but not the literal name that the method gives to its root object.
    /// </summary>
    [Template]
    public static SceneObject DialogueWidget(Ui ui) => ui.Group().With(new DialogueWidget
    {
        depth = Depths.Lesson + 1,
        transitionType = FluidLayoutTransitionType.Code,
        defaultDialogueBubble = nameof(DialogueBubble),
        dialogueClips = [.. Voices.AllSayings.Select(saying => new ClipData(saying, MixerType.FTUE) { Volume = 0.7f })],
    });

    /// <summary>The bubble is as wide as the screen, but only its part next to the speaker is visible.</summary>
    [Template]
    public static SceneObject DialogueBubble(Ui ui)
    {
        // The right margin of 310 keeps the text clear of the bust, which takes 270 + 34 = 304 on
        // that side. The bust is 345 high and starts 4 above the edge of a board of 192, so it
        // rises 157 above the board.
        var text = ui.Sentence("", 32, TextAlignment.UpperLeft).Named("text").With(new CanvasGroup()).Filling(46, 52, 310, 30);
        var name = ui.Word("", 30);
        var sign = ui.Block("blue", Ui.New("content").Add(name.Filling())).Named("sign").At(34, -26, 264, 56);
        sign.Part<FluidButton>().Interactable = true;
        var bust = ui.Picture("parts/bust-marda").Named("bust").Sized(270, 345);
        bust.RectTransform.AnchorMin = new(1, 0);
        bust.RectTransform.AnchorMax = new(1, 0);
        bust.RectTransform.Pivot = new(1, 0);
        bust.RectTransform.AnchoredPosition = new(-34, 4);
        // within the text, so that it doesn't point at anything else
        var more = Ui.New("more").Sized(40, 40).Add(ui.Icon("arrow", 40).Named("arrow")).With(new CanvasGroup { Alpha = 0 });
        more.RectTransform.AnchorMin = new(1, 0);
        more.RectTransform.AnchorMax = new(1, 0);
        more.RectTransform.AnchoredPosition = new(-345, 38);

        var board = ui.Panel(SpeechWidth, SpeechHeight, children: [sign, text, bust, more]).Named("board")
            .With(new CanvasGroup { Alpha = 0 });
        // Anchored along the parent's whole right side, the board is as high as the bubble and 980
        // wide, however wide the bubble is. With such anchors the height in SizeDelta is added to
        // the parent's, so it has to be zero; the 192 from Panel would make the board too high.
        board.RectTransform.AnchorMin = new(1, 0);
        board.RectTransform.AnchorMax = Vector2.One;
        board.RectTransform.Pivot = new(1, 0.5f);
        board.RectTransform.SizeDelta = new(SpeechWidth, 0);
        board.RectTransform.AnchoredPosition = default;

        // Board, line and arrow each have a layer, so that one line can replace another while the
        // board stays. Real time keeps them moving when the game's time is slowed or halted.
        var animator = new Animator(Part(
            "Speaker",
            new Clip().Fade("board", Motions.Out(0, 1, 0.2f)).Move("board", y: Motions.Out(-40, 0, 0.2f)),
            Bubble.TransitionType.ShowSpeaker,
            new Clip().Fade("board", Motions.Out(1, 0, 0.12f)),
            Bubble.TransitionType.HideSpeaker))
        { InRealTime = true };
        animator.WithLayer("line", Part("Line",
            new Clip().Fade("board/text", Motions.Out(0, 1, 0.05f)), Bubble.TransitionType.ShowLine,
            new Clip().Fade("board/text", Motions.Out(1, 0, 0.08f)), Bubble.TransitionType.HideLine));
        // Built without Part, as nothing waits for its end. One flag switches between hidden and
        // bobbing, in which the arrow moves 10 to the side and back every 0.8 seconds.
        animator.WithLayer(
            "more",
            new("Hidden", new Clip().Fade("board/more", Curve.Constant(0))) { Ways = [When("Bob", Bubble.ShowTapToContinue, true)] },
            new(
                "Bob",
                new Clip { Loops = true }
                    .Fade("board/more", Curve.Constant(1))
                    .Move("board/more/arrow", x: Curve.Through((0, 0), (0.4f, 10), (0.8f, 0))))
            {
                Ways = [When("Hidden", Bubble.ShowTapToContinue, false)],
            });
        return Ui.New("DialogueBubble").Sized(SpeechWidth, SpeechHeight).Add(board).With(animator, new Bubble
        {
            animator = animator,
            image = bust.Image,
            text = text.Text,
            speakerName = name.Text,
        });
    }

    /// <summary>
    /// The animation of a part that is hidden at first, appears and disappears with a parameter of the animator, and reports when it has
    /// done so.
    /// </summary>
    static AnimatorState[] Part(string name, Clip come, Bubble.TransitionType shown, Clip go, Bubble.TransitionType hidden)
    {
        // The show name is both a state and the flag; the hide name is only a state. For
        // "Speaker", ShowSpeaker turning true leads from Away to the state ShowSpeaker, whose clip
        // calls FinishTransition at its end with the number of shown. Turning false, it leads to
        // HideSpeaker, which reports in the same way and waits there for the next true. Away isn't
        // entered again.
        var (show, hide) = ("Show" + name, "Hide" + name);
        return
        [
            new("Away") { Ways = [When(show, show, true)] },
            new(show, come.At(come.Length, nameof(Bubble.FinishTransition), number: (int)shown)) { Ways = [When(hide, show, false)] },
            new(hide, go.At(go.Length, nameof(Bubble.FinishTransition), number: (int)hidden)) { Ways = [When(show, show, true)] },
        ];
    }

    static Transition When(string state, string flag, bool on) => new(state) { If = animator => animator.GetBool(flag) == on };

    /// <summary>The tip of the finger is the object's position; the hand points down.</summary>
    static SceneObject Hand(Ui ui)
    {
        SceneObject Picture(string name, float side) => Tip(ui.Picture("parts/hand").Named(name), side).With(new CanvasGroup { Alpha = 0 });
        var ripple = ui.Picture("parts/halo").Named("ripple").Sized(90, 90).With(new CanvasGroup { Alpha = 0 });
        var hand = Ui.New("hand").Sized(0, 0).Add(ripple, Picture("finger", 0), Picture("other", 0));

        Clip Shown() => new Clip { Loops = true }.Fade("finger", Curve.Constant(1)).Fade("other", Curve.Constant(0));
        Clip Still(Clip clip) => clip.Fade("ripple", Curve.Constant(0)).Move("finger", Curve.Constant(0), Curve.Constant(0));
        // Both fingers show and mirror each other: from 30 to 130 they start 60 apart and are 260
        // apart after a second. Swapping the numbers closes the pinch.
        Clip Pinch(float from, float to) => new Clip { Loops = true }
            .Fade("finger", Curve.Constant(1))
            .Fade("other", Curve.Constant(1))
            .Fade("ripple", Curve.Constant(0))
            .Move("finger", x: Curve.EaseInOut(0, from, 1, to))
            .Move("other", x: Curve.EaseInOut(0, -from, 1, -to));
        // The finger comes down from 26, rests on the target from 0.35 to 0.55 and is back at 26
        // at the end, so the loop has no jump. The ripple of Click depends on these times: it is
        // brightest at 0.35 and gone by 0.8, which hides its size falling back from 1.3 to 0.3.
        var press = Curve.Through((0, 26), (0.35f, 0), (0.55f, 0), (1, 26));
        var clips = new Dictionary<Pointer.AnimState, Clip>
        {
            [Pointer.AnimState.Hidden] = new Clip()
                .Fade("finger", Curve.Constant(0))
                .Fade("other", Curve.Constant(0))
                .Fade("ripple", Curve.Constant(0)),
            [Pointer.AnimState.ShownSword] = Still(Shown()),
            [Pointer.AnimState.Bounce] = Shown().Fade("ripple", Curve.Constant(0)).Move("finger", y: press),
            [Pointer.AnimState.Click] = Shown().Move("finger", y: press)
                .Fade("ripple", Curve.Through((0, 0), (0.35f, 0.9f), (0.8f, 0), (1, 0)))
                .Scale("ripple", Curve.Through((0, 0.3f), (0.35f, 0.4f), (0.8f, 1.3f), (1, 1.3f))),
            [Pointer.AnimState.Swipe] = Shown().Fade("ripple", Curve.Constant(0)).Move("finger", y: Curve.EaseInOut(0, 0, 1, -160)),
            [Pointer.AnimState.ShownHand] = Still(Shown()),
            [Pointer.AnimState.PinchOpen] = Pinch(30, 130),
            [Pointer.AnimState.PinchClose] = Pinch(130, 30),
        };
        var animator = ByState(clips);
        return hand.With(animator, new Pointer { animator = animator });
    }

    static SceneObject Tip(SceneObject picture, float side)
    {
        var rect = picture.RectTransform;
        // The pivot is the finger tip, 62/130 from the left and 14/190 from the top. The half turn
        // goes around it, so the tip stays in place and the hand lies above. Another picture needs
        // other numbers.
        rect.Pivot = new(62 / 130f, 1 - 14 / 190f);
        rect.AnchorMin = new(0.5f);
        rect.AnchorMax = new(0.5f);
        rect.AnchoredPosition = new(side, 0);
        rect.LocalEulerAngles = new(0, 0, 180);
        return picture;
    }

    static SceneObject Frame(Ui ui)
    {
        // Negative margins put the rings 12 and 24 outside the area. In Bounce the echo has faded
        // by 0.9, so its size falls back from 1.08 to 0.97 unseen.
        var ring = ui.Picture("parts/ring").Named("ring").Filling(-12, -12, -12, -12).With(new CanvasGroup { Alpha = 0 });
        var echo = ui.Picture("parts/ring").Named("echo").Filling(-24, -24, -24, -24).With(new CanvasGroup { Alpha = 0 });
        var animator = ByState(new Dictionary<TutorialDottedArea.AnimState, Clip>
        {
            [TutorialDottedArea.AnimState.Hidden] = new Clip().Fade("ring", Curve.Constant(0)).Fade("echo", Curve.Constant(0)),
            [TutorialDottedArea.AnimState.Idle] = new Clip().Fade("ring", Curve.Constant(1)).Fade("echo", Curve.Constant(0.4f)),
            [TutorialDottedArea.AnimState.Bounce] = new Clip { Loops = true }
                .Fade("ring", Curve.Constant(1))
                .Fade("echo", Curve.Through((0, 0.7f), (0.9f, 0), (1, 0)))
                .Scale("echo", Curve.Linear(0, 0.97f, 1, 1.08f)),
        });
        return ui.Group(echo, ring).Named("frame").With(animator, new TutorialDottedArea { animator = animator });
    }

    /// <summary>
    /// States take their names from the enum values, and a transition from anywhere leads to the
    /// one whose number equals Pointer.State. The frame reads that same parameter, with numbers
    /// from its own enum. A value without a clip gets no transition, so setting it leaves the
    /// current state in place.
    /// </summary>
    static Animator ByState<T>(IReadOnlyDictionary<T, Clip> clips) where T : struct, Enum =>
        new([.. clips.Select(entry => new AnimatorState(entry.Key.ToString(), entry.Value))])
        {
            InRealTime = true,
            Anytime = [.. clips.Keys.Select(state =>
                new Transition(state.ToString()) { If = one => one.GetInteger(Pointer.State) == Convert.ToInt32(state) })],
        };
}
