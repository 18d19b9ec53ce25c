/*
 * Passes drags and pinches to the active camera behaviour unless the fingers are on the interface.
 * One finger at a time owns the drag, from OnFingerDown to OnFingerUp. One finger on the interface
 * blocks dragging, two block zooming. The count of these fingers is renewed on each press and
 * after the camera's late update.
 */
using System.Numerics;
using Engine.Input;

namespace ZarnClient;

public sealed partial class CameraControllerComponent
{
    const int NoFinger = -1;

    readonly List<int> guiInteractionFingers = [];

    /// <summary>If a finger leaves the interface, the camera doesn't react to it until the end of the frame.</summary>
    int guiInteractionFingersHighWaterCountThisFrame;

    int dragFingerIndex = NoFinger;
    Vector2 lastDragScreenPosition;
    bool draggingEnabled, zoomingEnabled;

    public bool IsDragging => Fingers.List.Count == 1 && guiInteractionFingersHighWaterCountThisFrame == 0 && dragFingerIndex != NoFinger;
    public bool IsPinching => Fingers.List.Count == 2 && guiInteractionFingersHighWaterCountThisFrame < 2;
    public bool DisableDragging => guiInteractionFingersHighWaterCountThisFrame > 0 || !draggingEnabled;
    public bool DisableZooming => guiInteractionFingersHighWaterCountThisFrame > 1 || !zoomingEnabled;

    public void SetDraggingEnabled(bool enabled) => draggingEnabled = enabled;
    public void SetZoomingEnabled(bool enabled) => zoomingEnabled = enabled;

    void ListenToFingers()
    {
        Fingers.Down.Add(this, OnFingerDown);
        Fingers.Drag.Add(this, OnFingerDrag);
        Fingers.Up.Add(this, OnFingerUp);
        Fingers.Pinch.Add(this, OnPinch);
    }

    void CountInterfaceFingers() => guiInteractionFingersHighWaterCountThisFrame = guiInteractionFingers.Count;

    void OnFingerDown(Finger finger)
    {
        if (finger.OverInterface) guiInteractionFingers.Add(finger.Index);
        // Counted before the check below, so that a press on the interface doesn't start a drag
        // itself.
        CountInterfaceFingers();
        if (DisableDragging || dragFingerIndex != NoFinger) return;
        (dragFingerIndex, lastDragScreenPosition) = (finger.Index, finger.Position);
        ActiveCameraBehavior.OnDragStart();
    }

    /// <summary>A click moves nothing. A second finger interrupts the drag but doesn't end it.</summary>
    void OnFingerDrag(Finger finger)
    {
        if (finger.Index != dragFingerIndex || !finger.HasMoved) return;
        if (!DisableDragging && Fingers.List.Count == 1) ActiveCameraBehavior.OnDragUpdate(lastDragScreenPosition, finger.Position);
        // Stored even while a second finger interrupts the drag, so that the view doesn't jump
        // when the drag goes on.
        lastDragScreenPosition = finger.Position;
    }

    void OnFingerUp(Finger finger)
    {
        guiInteractionFingers.Remove(finger.Index);
        if (finger.Index != dragFingerIndex) return;
        // Released even if dragging was disabled meanwhile; otherwise no later finger could start
        // a drag.
        dragFingerIndex = NoFinger;
        if (!DisableDragging) ActiveCameraBehavior.OnDragStop();
    }

    void OnPinch(float amount)
    {
        if (!DisableZooming) ActiveCameraBehavior.OnPinch(amount);
    }
}
