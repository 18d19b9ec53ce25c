/*
 * Runs a quarter-second tween on the room's transform, advanced by the game loop only while it
 * moves. UpdatePosition starts or redirects it, Deinit stops it without a message, and arrival
 * sends BuildModeItemRendererFinishedDropping.
 */
using Engine;
using Engine.Animation;
using TolmCommon.Core;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>The movement of a room that is lowered because it has lost its support, or raised by another room.</summary>
public sealed class BuildModeTweenDrop(Transform rootTransform, IRoom room)
{
    const float Duration = 0.25f;

    readonly Vector3Tween tween = new();
    bool movingUp;

    public bool IsAnimating => tween.IsRunning;

    public void UpdatePosition(System.Numerics.Vector3 end)
    {
        Deinit();
        // A room that is already there sends no finished event.
        if (rootTransform.LocalPosition == end) return;
        // A room with an open roof is reported as lowered even when it rises.
        movingUp = rootTransform.LocalPosition.Y < end.Y && !room.Rules.IsOpenRoof;
        tween.Start(rootTransform.LocalPosition, end, Duration, Easings.QuinticIn);
        GameLoopEventInvoker.Instance.OnUpdateEvent += OnUpdate;
    }

    public void Deinit()
    {
        if (!IsAnimating) return;
        tween.Stop();
        GameLoopEventInvoker.Instance.OnUpdateEvent -= OnUpdate;
    }

    void OnUpdate(float seconds)
    {
        tween.Advance(seconds);
        rootTransform.LocalPosition = tween.Value;
        if (tween.IsRunning) return;
        // Deinit would return early now that the tween has ended, so the handler is removed here,
        // before a listener can start another movement.
        GameLoopEventInvoker.Instance.OnUpdateEvent -= OnUpdate;
        BuildModeItemRendererFinishedDropping.SendMessage(room, rootTransform, movingUp);
    }
}
