/*
 * Shows one speaker with one line of text, and animates how they appear, change size and vanish.
 * Position and Line set the target size, which OnUpdate approaches while a line is visible.
 * SetShowing starts the clips, whose end events come back to FinishTransition; when neither
 * speaker nor line is in transition, the waiting callback runs. TypingSpeed has to be set before
 * Line, which reads it. Disabling the bubble restores its first size and drops the callback.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>A speech bubble. It reaches from the speaker across the screen, and is mirrored for a speaker on the left.</summary>
public sealed class DialogueBubble : Component
{
    public enum TransitionState { None, Hiding, Showing }
    /// <summary>
    /// The clips' end events carry these values as numbers, from 0 for ShowSpeaker to 3 for
    /// HideLine, so the order must stay.
    /// </summary>
    public enum TransitionType { ShowSpeaker, HideSpeaker, ShowLine, HideLine }

    /// <summary>
    /// The first two name both a switch of the animator and the state that
    /// SkipAnimationAndTypewriterEffect plays.
    /// </summary>
    public const string ShowSpeaker = "ShowSpeaker", ShowLine = "ShowLine", ShowTapToContinue = "ShowTapToContinue";

    /// <summary>
    /// Share of the remaining way per second: a frame of 0.02 seconds covers a fifth of it.
    /// </summary>
    const float ResizingRate = 10;

    /// <summary>Between the bubble and what a lesson shows.</summary>
    const float Margin = 24;

    /// <summary>It has separate layers for the speaker, the text, and the sign that a touch continues.</summary>
    public required Animator animator;

    public required FluidImage image;
    public required FluidText text, speakerName;

    TransitionState speakerTransitionState, lineTransitionState;
    Vector2 defaultSizeDelta, targetSizeDelta;
    Action? onTransitionFinished;
    bool isResizing;

    /// <summary>What can be seen of it.</summary>
    public float Width => defaultSizeDelta.X;

    public float TypingSpeed { get; set; }
    /// <summary>
    /// Tells what was last asked for, so it is already false while the speaker is still being
    /// hidden.
    /// </summary>
    public bool IsShowingSpeaker => animator.GetBool(ShowSpeaker);
    public bool IsShowingLine => animator.GetBool(ShowLine);
    public bool IsShowing => IsShowingSpeaker || IsShowingLine;
    public bool IsTransitioning => speakerTransitionState != TransitionState.None || lineTransitionState != TransitionState.None;

    /// <summary>Whether the text is still being revealed.</summary>
    public bool IsTyping => text.TypewriterTextEnabled;

    public string Speaker
    {
        set
        {
            image.Sprite = value.Length == 0 ? null : Sprites.Find("parts/bust-" + value);
            speakerName.Text = NameOf(value);
        }
    }

    public static string NameOf(string speaker) => speaker.Length == 0 ? "" : $"$SPEAKER_{speaker.ToUpperInvariant()}";

    public string Line
    {
        get => text.InputText;
        set
        {
            // The whole text is set first so that its full height can be measured before the
            // typewriter effect hides it.
            text.Text = value;
            // Keeps the space around the text: a bubble of 200 with a text field of 120 and a text
            // that needs 180 becomes 260 high.
            var height = RectTransform.SizeDelta.Y - text.RectTransform.Size.Y + text.PreferredHeight;
            text.SetTextWithTypewriterEffect(value, TypingSpeed > 0 ? TypingSpeed : FluidText.DefaultTypewriteTimestep);
            Resize(targetSizeDelta with { Y = Math.Max(height, defaultSizeDelta.Y) });
        }
    }

    public bool Reversed
    {
        get => Transform.LocalScale.X < 0;
        set
        {
            Transform.LocalScale = new(value ? -1 : 1, 1, 1);
            // the texts aren't mirrored
            text.Transform.LocalScale = speakerName.Transform.LocalScale = Transform.LocalScale;
        }
    }

    /// <summary>As shares of the screen.</summary>
    public Vector2 NormalizedScreenPosition
    {
        get => RectTransform.AnchorMin;
        set
        {
            // Returning early also keeps the shift that MakeWayFor has made for this position.
            if (IsAt(value)) return;
            Reversed = value.X <= 0.5f;
            // Measures from the edge that the bubble reaches across to, so one formula serves both
            // sides.
            var inwards = Reversed ? 1 - value.X : value.X;
            var (screen, portrait) = (((RectTransform)Transform.Parent!).Size.X, image.RectTransform.Size.X);
            // The part that lies behind the anchor. For X 0.25, a screen of 1600 and a portrait of
            // 200, inwards is 0.75, beyond 50, width 1250 and the pivot 0.96, so the bubble
            // reaches 1200 from the anchor at 400 to the right edge.
            var beyond = (1 - inwards) * portrait;
            var width = inwards * screen + beyond;
            Resize(targetSizeDelta with { X = width });
            RectTransform.AnchorMin = RectTransform.AnchorMax = value;
            RectTransform.Pivot = new(1 - beyond / width, value.Y);
            RectTransform.AnchoredPosition = Vector2.Zero;
        }
    }

    public bool IsAt(Vector2 position) => Vector2.Distance(RectTransform.AnchorMin, position) < 0.001f;

    /// <summary>Moves up or down if it covers this part of the screen, and if there is room.</summary>
    public void MakeWayFor(Rect shown)
    {
        var board = (RectTransform)image.Transform.Parent!;
        Rect[] parts = [board.ScreenRect, image.RectTransform.ScreenRect, speakerName.RectTransform.ScreenRect];
        // Only parts that overlap the shown area horizontally can cover it; the others matter just
        // for the room at the screen's edges.
        var near = Array.FindAll(parts, part => part.X < shown.Max.X && part.Max.X > shown.X);
        if (!near.Any(part => part.Shared(shown).Height > 0)) return;
        // Screen pixels per unit of the layout. Distances are calculated in pixels and divided by
        // this at the end.
        var scale = board.ScreenRect.Height / board.Size.Y;
        // With near parts from 350 to 550, a shown area from 300 to 400 and scale 1, up is 74 and
        // down is -274. The shorter way wins if it has room, and up wins a tie.
        var up = shown.Max.Y - near.Min(part => part.Y) + Margin * scale;
        var down = shown.Y - near.Max(part => part.Max.Y) - Margin * scale;
        var (hasRoomAbove, hasRoomBelow) = (parts.Max(part => part.Max.Y) + up <= Screen.Height, parts.Min(part => part.Y) + down >= 0);
        if (hasRoomAbove || hasRoomBelow)
            RectTransform.AnchoredPosition += new Vector2(0, (hasRoomAbove && (up <= -down || !hasRoomBelow) ? up : down) / scale);
    }

    public void SetShowing(bool speaker, bool line, bool tapToContinue, Action? onFinished)
    {
        // Null means that this part doesn't change, so a transition that it is still in goes on.
        speakerTransitionState = Switch(ShowSpeaker, speaker) ?? speakerTransitionState;
        lineTransitionState = Switch(ShowLine, line) ?? lineTransitionState;
        animator.SetBool(ShowTapToContinue, line && tapToContinue);
        // There is one callback for both parts. A call during a transition replaces the one that
        // waits; if nothing moves, the new one runs at once.
        if (IsTransitioning) onTransitionFinished = onFinished;
        else onFinished?.Invoke();
    }

    /// <summary>Called by events at the end of the clips.</summary>
    public void FinishTransition(ClipEvent ended)
    {
        var type = (TransitionType)ended.Number;
        var shown = type is TransitionType.ShowSpeaker or TransitionType.ShowLine ? TransitionState.Showing : TransitionState.Hiding;
        ref var state = ref type is TransitionType.ShowSpeaker or TransitionType.HideSpeaker
            ? ref speakerTransitionState
            : ref lineTransitionState;
        // If the direction was changed meanwhile, the late event of the old clip doesn't match and
        // the state stays.
        if (state == shown) state = TransitionState.None;
        if (!IsTransitioning) TellFinished();
    }

    public void SkipAnimationAndTypewriterEffect()
    {
        // Cleared first, so that the callback finds the bubble at rest.
        speakerTransitionState = lineTransitionState = TransitionState.None;
        TellFinished();
        // Starting at 1, the end of the clip, shows the final picture at once. The second number
        // is the layer: 0 for the speaker, 1 for the line.
        animator.Play(IsShowingSpeaker ? ShowSpeaker : "HideSpeaker", 0, 1);
        animator.Play(IsShowingLine ? ShowLine : "HideLine", 1, 1);
        RectTransform.SizeDelta = targetSizeDelta;
        isResizing = false;
        text.SkipTypewriterEffect();
    }

    protected override void OnEnable()
    {
        text.Text = "";
        animator.Rebind();
        // Relies on OnDisable having restored the size; otherwise an enlarged bubble would become
        // the new default.
        targetSizeDelta = defaultSizeDelta = RectTransform.SizeDelta;
    }

    protected override void OnDisable()
    {
        isResizing = false;
        (speakerTransitionState, lineTransitionState, onTransitionFinished) = (TransitionState.None, TransitionState.None, null);
        RectTransform.SizeDelta = defaultSizeDelta;
        // the next speech has to set its own position
        RectTransform.AnchorMin = RectTransform.AnchorMax = new(-1);
    }

    protected override void OnUpdate()
    {
        if (!isResizing) return;
        // The limit of 1 keeps a frame longer than 0.1 seconds from overshooting the target.
        RectTransform.SizeDelta = Vector2.Lerp(RectTransform.SizeDelta, targetSizeDelta, Math.Min(1, ResizingRate * GameTime.RealDelta));
        // Each step covers only a share of the way, so the last unit is jumped to end the
        // movement.
        if (!IsNearTarget) return;
        RectTransform.SizeDelta = targetSizeDelta;
        isResizing = false;
    }

    bool IsNearTarget => Vector2.Abs(RectTransform.SizeDelta - targetSizeDelta) is { X: < 1, Y: < 1 };

    void Resize(Vector2 size)
    {
        targetSizeDelta = size;
        // Without a visible line there is nothing to animate, and the size changes at once.
        isResizing = IsShowingLine && !IsNearTarget;
        if (!isResizing) RectTransform.SizeDelta = size;
    }

    TransitionState? Switch(string part, bool show)
    {
        if (animator.GetBool(part) == show) return null;
        animator.SetBool(part, show);
        return show ? TransitionState.Showing : TransitionState.Hiding;
    }

    void TellFinished()
    {
        // Cleared before the call, so that the callback can itself call SetShowing and leave a new
        // one.
        var finished = onTransitionFinished;
        onTransitionFinished = null;
        finished?.Invoke();
    }
}
