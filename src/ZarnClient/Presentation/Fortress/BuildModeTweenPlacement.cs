/*
 * Moves a transform in two phases, both driven by one game loop handler: a tween along a cubic
 * Bézier curve from p0 to p3, then a swing to the overshoot endpoint and back. An overshootTime of
 * -1 means that the second phase isn't running. UpdatePosition can redirect a movement at any
 * time; only a completed one sends the finished event.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using TolmCommon.Core;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>Moves a dropped item along a curve into its cell, a little too far and back.</summary>
public sealed class BuildModeTweenPlacement(Transform rootTransform, IBuildItem buildItem)
{
    const float Speed = 300, CurveDipPercentage = 0.25f, OvershootDuration = 0.2f, OvershootPercentage = 0.4f, MaxOvershootDistance = 10;

    readonly FloatTween tween = new();
    Vector3 p0, p1, p2, p3, overshootEndpoint;
    float overshootTime = -1;

    public bool IsAnimating => tween.IsRunning || overshootTime >= 0;
    /// <summary>
    /// Depends on the curve's endpoints, so these must be set first: 150 units take 0.5 seconds.
    /// </summary>
    public float Duration => Vector3.Distance(p0, p3) / Speed;

    public void UpdatePosition(Vector3 end)
    {
        Deinit();
        if (rootTransform.LocalPosition == end) return;
        SetCurveEndpoints(end);
        tween.Start(0, 1, Duration, Easings.QuinticIn);
        GameLoopEventInvoker.Instance.OnUpdateEvent += OnUpdate;
    }

    public void Deinit()
    {
        if (!IsAnimating) return;
        tween.Stop();
        overshootTime = -1;
        GameLoopEventInvoker.Instance.OnUpdateEvent -= OnUpdate;
    }

    void SetCurveEndpoints(Vector3 end)
    {
        var start = rootTransform.LocalPosition;
        // From height 0 to 40 the dip is at -10, so the curve arrives from below; at equal heights
        // there is no dip.
        var dip = MathF.Min(start.Y, end.Y) - CurveDipPercentage * MathF.Abs(end.Y - start.Y);
        (p0, p3) = (start, end);
        p1 = new(start.X + 0.25f * (end.X - start.X), dip, end.Z);
        p2 = new(start.X + 0.75f * (end.X - start.X), dip, end.Z);
        // Continues the direction of arrival. From (0, 0) to (100, 40), p2 is (75, -10), which
        // gives (10, 20); that is longer than 10 and is shortened to about (4.5, 8.9).
        var beyond = (end - p2) * OvershootPercentage;
        if (beyond.Length() > MaxOvershootDistance) beyond = Vector3.Normalize(beyond) * MaxOvershootDistance;
        overshootEndpoint = (start.X, start.Y) == (end.X, end.Y) ? end : end + beyond;
    }

    void OnUpdate(float seconds)
    {
        if (tween.IsRunning)
        {
            tween.Advance(seconds);
            var (s, r) = (tween.Value, 1 - Math.Clamp(tween.Value, 0, 1));
            rootTransform.LocalPosition = r * r * r * p0 + 3 * r * r * s * p1 + 3 * r * s * s * p2 + s * s * s * p3;
            if (tween.IsRunning) return;
            // Set before FinishPlacement, whose Deinit would otherwise see no animation and leave
            // the handler subscribed.
            overshootTime = 0;
            if (overshootEndpoint == p3) FinishPlacement();
            return;
        }
        overshootTime = MathF.Min(overshootTime + seconds, OvershootDuration);
        // The sine goes from 0 to 1 after 0.1 seconds and back to 0 after 0.2.
        rootTransform.LocalPosition = Vector3.Lerp(p3, overshootEndpoint, MathF.Sin(overshootTime / OvershootDuration * MathF.PI));
        if (overshootTime >= OvershootDuration) FinishPlacement();
    }

    void FinishPlacement()
    {
        // The sine of a rounded pi isn't exactly 0, so the end position is set outright.
        rootTransform.LocalPosition = p3;
        Deinit();
        BuildModeItemRendererFinishedPlacement.SendMessage(buildItem, rootTransform);
    }
}
