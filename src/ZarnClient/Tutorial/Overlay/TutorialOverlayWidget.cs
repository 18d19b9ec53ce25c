/*
 * Darkens the screen and guides the player with a hand, a frame and an arrow. Opening fetches the
 * highlighter that shows the darkness; its color and alpha come from two tweens that OnUpdate
 * advances. For a moving hand, a path is configured first and StartAnimation then repeats it until
 * StopAnimation or PositionPointer ends it. Points are given in pixels of the screen, and Place
 * turns them into anchors. OnLateUpdate puts the arrow on its target in the world, or at the edge
 * if that lies too far out.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Core;

namespace ZarnClient.UI;

/// <summary>
/// What tutorials show over the game: darkness with holes, a hand that points or moves, a frame, and an arrow at the edge of the screen
/// towards things outside of it. Everything uses real time, because tutorials can slow down or pause the game.
/// </summary>
public sealed class TutorialOverlayWidget : FluidLayout
{
    const float Degrees = 180 / MathF.PI;

    public required FluidLineRenderer lineRenderer;
    public required RectTransform lineEnd, worldPointer;
    public required TutorialPointer screenPointer;
    public required TutorialDottedArea dottedArea;
    public required Color defaultColor, failureColor;

    /// <summary>The acceleration of things that are thrown, in screens.</summary>
    public Vector2 gravity = new(0, -1);

    public float colorTransitionTime = 0.25f, hideTransitionTime = 0.25f;

    readonly FloatTween floatTweener = new(), alphaTweener = new();
    readonly ColorTween colorTweener = new();
    /// <summary>
    /// The path is acceleration * t² + vNaught * t + pNaught, where t is the share of the way from
    /// 0 to 1 and not a time in seconds. As there is no factor of one half, its direction at t is
    /// vNaught + 2 * acceleration * t.
    /// </summary>
    Vector2 pNaught, vNaught, acceleration;
    float startRot, endRot, hideTransitionTimer;
    Vector3 worldTargetPosition;
    Vector2 worldTargetSafeBorder;

    public RectTransformHighlighterWidget HighlightWidget { get; private set; } = null!;

    /// <summary>Whether the hand is visible.</summary>
    public bool IsPointing => screenPointer.Shown != TutorialPointer.AnimState.Hidden;

    /// <summary>Where the thing lies that it points at, or null.</summary>
    public Rect? Shown =>
        IsPointing || dottedArea.Shown != TutorialDottedArea.AnimState.Hidden ? dottedArea.RectTransform.ScreenRect : null;

    public bool IsAnimating => floatTweener.IsRunning;
    /// <summary>
    /// Place writes the position into both anchors, so either of them is the position as a share of
    /// the screen.
    /// </summary>
    public Vector2 NormalizedPointerPosition => screenPointer.RectTransform.AnchorMin;

    /// <summary>
    /// The 90 degrees are added because the hand points down without a rotation: (0, -1) gives -90
    /// + 90 = 0, (1, 0) gives 90 and (0, 1) gives 180.
    /// </summary>
    public static float TangentVectorToRotation(Vector2 tangent) => MathF.Atan2(tangent.Y, tangent.X) * Degrees + 90;

    /// <summary>The way from the middle of the screen to the point.</summary>
    [Offered]
    public static float ScreenPointToRotation(Vector2 point) => TangentVectorToRotation((2 * point - Screen.Size) / Screen.Width);

    public void SetDottedAreaState(TutorialDottedArea.AnimState state) => dottedArea.SetAnimState(state);
    public void SetPointerState(TutorialPointer.AnimState state) => screenPointer.SetAnimState(state);

    public void SetDottedAreaRect(Rect area)
    {
        var frame = dottedArea.RectTransform;
        (frame.AnchorMin, frame.AnchorMax) = (ScreenRects.NormalizeToScreen(area.Min), ScreenRects.NormalizeToScreen(area.Max));
        (frame.SizeDelta, frame.AnchoredPosition) = (Vector2.Zero, Vector2.Zero);
    }

    public void PositionPointer(Vector2 position, float rotation)
    {
        // A running animation would overwrite the position in the next OnUpdate.
        StopAnimation();
        PlacePointer(position, rotation);
    }

    // the path of a drag

    public void ConfigureLinearAnimation(Vector2 start, float startRotation, Vector2 end, float endRotation) =>
        ConfigurePointerAnimation(start, startRotation, end, endRotation, Vector2.Zero);

    public void ConfigureParabolicAnimation(Vector2 start, float startRotation, Vector2 end, float endRotation) =>
        ConfigurePointerAnimation(start, startRotation, end, endRotation, gravity * Screen.Size);

    /// <summary>
    /// vNaught is chosen so that the path meets its end whatever the pull, which cancels out at 1.
    /// From (100, 100) to (300, 100) with a pull of (0, -1000), vNaught is (200, 1000), and halfway
    /// the hand is at (200, 350), a quarter of the pull above the straight line.
    /// </summary>
    public void ConfigurePointerAnimation(Vector2 start, float startRotation, Vector2 end, float endRotation, Vector2 pull)
    {
        (pNaught, acceleration, vNaught, startRot, endRot) = (start, pull, end - start - pull, startRotation, endRotation);
        // The last index has to give exactly 1, so the line needs at least two points.
        for (var i = 0; i < lineRenderer.Count; i++) lineRenderer.SetPosition(i, PathAt(i / (lineRenderer.Count - 1f)));
        // The end piece looks along the direction of the path at 1. With the numbers above that is
        // (200, -1000), steeply down to the right.
        Place(lineEnd, PathAt(1), TangentVectorToRotation(vNaught + 2 * acceleration));
    }

    public Vector2 PathAt(float share) => acceleration * share * share + vNaught * share + pNaught;

    /// <summary>Repeats the movement along the path.</summary>
    public void StartAnimation(float seconds)
    {
        StopAnimation();
        ShowLine(true);
        floatTweener.Start(0, 1, seconds, Easings.QuarticOut);
    }

    public void StopAnimation()
    {
        ShowLine(false);
        floatTweener.Stop();
    }

    // things outside of the screen

    /// <param name="safeBorder">The margin at each edge, as shares of the screen.</param>
    public void ShowPointerToWorld(Vector3 position, Vector2 safeBorder)
    {
        (worldTargetPosition, worldTargetSafeBorder) = (position, safeBorder);
        worldPointer.SceneObject.SetActive(true);
    }

    public void HidePointerToWorld() => worldPointer.SceneObject.SetActive(false);

    // darkness

    /// <summary>Shows that the player's current drag won't have the desired effect.</summary>
    public void SetIsFailing(bool failing)
    {
        var color = failing ? failureColor : defaultColor;
        // Comparing with the end value lets callers repeat this every frame without restarting the
        // fade. Starting from the current value avoids a jump if the color turns back midway.
        if (colorTweener.EndValue != color) colorTweener.Start(colorTweener.Value, color, colorTransitionTime);
    }

    public void CrossfadeAlpha(float alpha, float seconds)
    {
        if (MathF.Abs(alphaTweener.EndValue - alpha) > 0.001f) alphaTweener.Start(alphaTweener.Value, alpha, seconds);
        if (seconds <= 0) UpdateColorAndEnabled();
    }

    protected override bool OnBackButtonPressed() => true;

    protected override void OnShowBegin()
    {
        HighlightWidget = GameMenu.Instance!.OpenTutorialHighlighter();
        HighlightWidget.BlockRaycastAroundFocusRect = HighlightWidget.BlockRaycastInFocusRect = false;
        // Both tweens start at their end, with an alpha of 0, so the overlay opens invisible until
        // CrossfadeAlpha is called.
        colorTweener.Start(defaultColor, defaultColor, 0);
        alphaTweener.Start(0, 0, 0);
        UpdateColorAndEnabled();
        FinishShowLayout();
    }

    protected override void OnHideBegin()
    {
        // The timer runs as long as the fade, and OnUpdate finishes the hiding when it is used up.
        hideTransitionTimer = hideTransitionTime;
        CrossfadeAlpha(0, hideTransitionTime);
        SetPointerState(TutorialPointer.AnimState.Hidden);
        SetDottedAreaState(TutorialDottedArea.AnimState.Hidden);
        HighlightWidget.BlockRaycastAroundFocusRect = HighlightWidget.BlockRaycastInFocusRect = false;
    }

    protected override void OnHideEnd()
    {
        StopAnimation();
        HidePointerToWorld();
        GameMenu.Instance?.CloseTutorialHighlighter();
    }

    protected override void OnUpdate()
    {
        if (colorTweener.IsRunning || alphaTweener.IsRunning)
        {
            colorTweener.Advance(GameTime.RealDelta);
            alphaTweener.Advance(GameTime.RealDelta);
            UpdateColorAndEnabled();
        }
        if (floatTweener.IsRunning)
        {
            floatTweener.Advance(GameTime.RealDelta);
            PlacePointer(PathAt(floatTweener.Value), startRot + (endRot - startRot) * floatTweener.Value);
            // The hand was placed at the end of the path in this frame; now the movement starts
            // over with the same duration.
            if (!floatTweener.IsRunning) floatTweener.Start(0, 1, floatTweener.Duration, Easings.QuarticOut);
        }
        if (IsInHidingTransition && (hideTransitionTimer -= GameTime.RealDelta) <= 0) FinishHideLayout();
    }

    protected override void OnLateUpdate()
    {
        if (!worldPointer.SceneObject.ActiveSelf || World.Camera is not { } camera) return;
        var seen = camera.ToPicture(worldTargetPosition);
        var from = 2 * new Vector2(seen.X, seen.Y) - Vector2.One;
        // Here the middle of the screen is 0 and its edges are -1 and 1. With a border of 0.1 the
        // limit is 0.8: a target at (2, 0.5) is scaled by min(0.4, 1.6) to (0.8, 0.2), which keeps
        // the direction and puts the arrow at (0.9, 0.6) of the screen. On a target within the
        // limits the arrow stands unrotated.
        var limit = Vector2.One - 2 * worldTargetSafeBorder;
        var rotation = 0f;
        if (MathF.Abs(from.X) > limit.X || MathF.Abs(from.Y) > limit.Y)
        {
            from *= MathF.Min(limit.X / MathF.Abs(from.X), limit.Y / MathF.Abs(from.Y));
            rotation = TangentVectorToRotation(from);
        }
        Place(worldPointer, (from + Vector2.One) / 2 * Screen.Size, rotation);
    }

    void UpdateColorAndEnabled()
    {
        // The fade scales the alpha of the color itself: 0.6 in a fade at 0.5 is passed on as 0.3.
        var color = colorTweener.Value;
        HighlightWidget.UpdateColorAndEnabled(color.WithAlpha(color.A * alphaTweener.Value));
    }

    void ShowLine(bool show)
    {
        lineRenderer.SceneObject.SetActive(show);
        lineEnd.SceneObject.SetActive(show);
    }

    void PlacePointer(Vector2 position, float rotation)
    {
        Place(screenPointer.RectTransform, position, rotation);
        // Reads the angle that Place has just set, so it has to come second.
        screenPointer.UpdateAnimRotation();
    }

    static void Place(RectTransform piece, Vector2 position, float rotation)
    {
        piece.AnchorMin = piece.AnchorMax = ScreenRects.NormalizeToScreen(position);
        piece.AnchoredPosition = Vector2.Zero;
        piece.LocalEulerAngles = new(0, 0, rotation);
    }
}
