using System.Numerics;
using Engine.Interface;

namespace Engine.Input;

/// <summary>A finger on the screen, or the mouse while its button is pressed.</summary>
public sealed class Finger(int index)
{
    /// <summary>0 for the mouse and the first finger.</summary>
    public int Index => index;

    public Vector2 Position { get; internal set; }
    public Vector2 DownPosition { get; internal set; }

    /// <summary>The movement in this frame.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Whether it touches an interface element that hides the world.</summary>
    public bool OverInterface { get; internal set; }

    /// <summary>Whether it did so when it touched the screen.</summary>
    public bool BeganOverInterface { get; internal init; }

    /// <summary>The seconds since it touched the screen.</summary>
    public float Age { get; internal set; }

    /// <summary>It has gone farther than a hand trembles, so this is no tap.</summary>
    public bool HasMoved => Travelled >= Pointers.DragThreshold;

    internal float Travelled;
}

/// <summary>
/// Touches for everything but interface elements: the camera, and things in the world. They are reported before the frame's updates, also
/// for fingers on the interface.
/// </summary>
public static class Fingers
{
    const float TapSeconds = 0.4f, ZoomPerNotch = 1.12f;

    static readonly List<Finger> Touching = [];
    static float spread;

    public static IReadOnlyList<Finger> List => Touching;

    public static Signal<Finger> Down { get; private set; } = new();

    /// <summary>Sent every frame while a finger is down.</summary>
    public static Signal<Finger> Held { get; private set; } = new();

    /// <summary>Sent in each frame in which a pressed finger has moved.</summary>
    public static Signal<Finger> Drag { get; private set; } = new();

    public static Signal<Finger> Up { get; private set; } = new();

    /// <summary>Sent when a finger was down for a short time, hardly moved, and has clicked nothing of the interface.</summary>
    public static Signal<Finger> Tap { get; private set; } = new();

    /// <summary>Sent with the number of fingers when the screen was tapped for a hidden action.</summary>
    public static Signal<int> MultiTap { get; private set; } = new();

    /// <summary>
    /// The change of the distance between two fingers since the last frame. The mouse wheel over the world has the same effect.
    /// </summary>
    public static Signal<float> Pinch { get; private set; } = new();

    /// <summary>The middle between the fingers, or the pointer when the wheel was turned.</summary>
    public static Vector2 PinchCenter { get; private set; }

    /// <summary>Removes all fingers and listeners.</summary>
    public static void Reset()
    {
        Touching.Clear();
        (Down, Held, Drag, Up, Tap, MultiTap, Pinch) = (new(), new(), new(), new(), new(), new(), new());
    }

    internal static void Take(in InputEvent input)
    {
        if (input.Kind == InputKind.Wheel)
        {
            PinchCenter = input.Position;
            if (!Canvas.HidesWorldAt(input.Position)) Pinch.Send(MathF.Pow(ZoomPerNotch, input.Amount));
            return;
        }
        var index = input.Pointer;
        var finger = Touching.Find(one => one.Index == index);
        if (input.Kind == InputKind.Press && finger is null)
        {
            var at = input.Position;
            var isOverInterface = Canvas.HidesWorldAt(at);
            finger = new(index) { Position = at, DownPosition = at, OverInterface = isOverInterface, BeganOverInterface = isOverInterface };
            Touching.Add(finger);
            spread = 0;
            Down.Send(finger);
            return;
        }
        if (finger is null) return;
        var step = input.Position - finger.Position;
        finger.Position = input.Position;
        finger.Delta += step;
        finger.Travelled += step.Length();
        if (input.Kind != InputKind.Release) return;

        finger.OverInterface = Canvas.HidesWorldAt(input.Position);
        TellMoved(finger);
        Touching.Remove(finger);
        spread = 0;
        Up.Send(finger);
        if (finger.Age < TapSeconds && !finger.HasMoved && !Pointers.Of(index).HasClicked) Tap.Send(finger);
    }

    internal static void Tell()
    {
        for (var i = 0; i < Touching.Count; i++)
        {
            var finger = Touching[i];
            finger.Age += GameTime.RealDelta;
            if (finger.Delta != default) finger.OverInterface = Canvas.HidesWorldAt(finger.Position);
            TellMoved(finger);
            Held.Send(finger);
        }
        TellPinch();
    }

    internal static void EndFrame()
    {
        foreach (var finger in Touching) finger.Delta = default;
    }

    static void TellMoved(Finger finger)
    {
        if (finger.Delta != default) Drag.Send(finger);
    }

    static void TellPinch()
    {
        if (Touching.Count != 2) return;
        var apart = Vector2.Distance(Touching[0].Position, Touching[1].Position);
        PinchCenter = (Touching[0].Position + Touching[1].Position) / 2;
        if (spread > 1 && apart > 1 && apart != spread) Pinch.Send(apart / spread);
        spread = apart;
    }
}
