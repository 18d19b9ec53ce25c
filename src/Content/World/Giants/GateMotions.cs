using Engine.Animation;
using static Engine.Animation.Curve;

namespace Content.World.Giants;

/// <summary>What the first gatekeeper does.</summary>
static class GateMotions
{
    /// <summary>
    /// Seconds until a blow falls. They count from the moment at which it is decided, a turn before the others show anything.
    /// </summary>
    const float Blow = 1, Snap = 0.75f;

    const string Body = Giant.FigureName, Jaw = "Jaw", Left = "Flail left", Right = "Flail right", Drum = "Drum";

    public static Animator Make() => GiantMotions.Animate(Breathe(), Swing(), Bite(), Rise(), Fall(), Roar(), Stamp());

    static Clip Breathe() => new Clip(4) { Loops = true }
        .Move(Jaw, y: Resting((0, 0), (2, 0.7f), (4, 0)))
        .Turn(Drum, Linear(0, 0, 4, 720))
        .Turn(Left, z: Resting((0, -7), (2, 5), (4, -7)))
        .Turn(Right, z: Resting((0, -5), (2, 7), (4, -5)));

    /// <summary>The ball goes up, and comes down on whoever stands on the left.</summary>
    static Clip Swing() => new Clip(1.9f)
        .Turn(Left, Resting((0, 0), (Blow, -14), (1.9f, 0)), z: Resting((0, 0), (Blow * 0.7f, -112), (Blow, -26), (1.35f, 14), (1.9f, 0)))
        .Turn(Body, z: Resting((0, 0), (Blow * 0.7f, -2.4f), (Blow, 3), (1.9f, 0)))
        .Move(Jaw, y: Resting((0, 0), (Blow * 0.7f, 1.1f), (1.9f, 0)))
        .Turn(Drum, Linear(0, 0, 1.9f, 720))
        .Heard(0.15f, "FlailSwings");

    static Clip Bite() => new Clip(1.6f)
        .Move(Jaw, y: Resting((0, 0), (Snap * 0.8f, 1.6f), (Snap, -6), (Snap + 0.2f, -5), (1.6f, 0)))
        .Turn(Body, Resting((0, 0), (Snap * 0.8f, 3), (Snap, -6), (1.6f, 0)))
        .Turn(Drum, Linear(0, 0, 1.6f, 1080))
        .Heard(Snap - 0.42f, "GateBites");

    /// <summary>Two eyes at the edge of the ground, a wait, then all of it; and it leans over whoever has come.</summary>
    static Clip Rise() => new Clip(5)
        .Move(Body, y: Resting((0, -42), (0.6f, -27), (1.7f, -26.4f), (2.9f, 1.4f), (3.2f, 0), (5, 0)))
        .Turn(
            Body, Resting((0, 0), (3, 3), (3.6f, -7), (4.3f, -7), (5, 0)),
            z: Resting((0, 0), (1.8f, 2), (2.3f, -2), (3, 0), (3.9f, 1.5f), (5, 0)))
        .Move(Jaw, y: Resting((0, -5), (3.1f, -5), (3.6f, 1.4f), (4.3f, 1.2f), (5, 0)))
        .Turn(Drum, Linear(0, 0, 5, 1440))
        .Turn(Left, z: Resting((0, 0), (3, 30), (3.7f, -26), (4.4f, 9), (5, -7)))
        .Turn(Right, z: Resting((0, 0), (3, -30), (3.7f, 30), (4.4f, -9), (5, -5)))
        .Heard(0, "GiantRumbles")
        .Lands(2.9f)
        .Heard(3.3f, "GateRoars");

    static Clip Roar() => new Clip(2.8f)
        .Move(Jaw, y: Resting((0, 0), (0.3f, -4), (0.7f, 1.4f), (1, -3), (1.4f, 1.6f), (2.3f, 1.4f), (2.8f, 0)))
        .Turn(Body, Resting((0, 0), (0.5f, -4), (1.3f, 6), (2.3f, 6), (2.8f, 0)))
        .Turn(Left, z: EaseInOut(0, 0, 2.8f, -720))
        .Turn(Right, z: EaseInOut(0, 0, 2.8f, 720))
        .Heard(0.5f, "GateRoars");

    static Clip Stamp() => new Clip(2.2f)
        .Move(Body, y: Resting((0, 0), (0.25f, 3), (0.45f, 0), (0.75f, 3), (0.95f, 0), (1.3f, 4.4f), (1.6f, 0), (2.2f, 0)))
        .Turn(Body, z: Resting((0, 0), (0.25f, 5), (0.45f, 0), (0.75f, -5), (0.95f, 0), (2.2f, 0)))
        .Move(Jaw, y: Resting((0, 0), (0.45f, -4), (0.75f, 0), (0.95f, -4), (1.3f, 1.4f), (2.2f, 0)))
        .Lands(0.45f)
        .Lands(0.95f)
        .Lands(1.6f)
        .Heard(0.2f, "GateRoars");

    /// <summary>It bites its own lip, and the ground takes it back.</summary>
    static Clip Fall() => new Clip(6.5f)
        .Move(Jaw, y: Resting((0, 0), (0.6f, 1.5f), (1.6f, 1.5f), (1.9f, -8), (6.5f, -8)))
        .Turn(Body, Resting((0, 0), (0.7f, 8), (1.7f, 8), (2.4f, -9), (6.5f, -12)), z: Resting((0, 0), (2.4f, 4), (6.5f, 9)))
        .Move(Body, y: Resting((0, 0), (2, 0), (2.6f, -4), (6.5f, -29)))
        .Turn(Left, z: Resting((0, 0), (0.8f, -50), (1.8f, 20), (6.5f, 0)))
        .Turn(Right, z: Resting((0, 0), (0.8f, 50), (1.8f, -20), (6.5f, 0)))
        .Heard(0.2f, "GateGroans")
        .Lands(1.9f)
        .Heard(2.6f, "GiantRumbles")
        .Lands(5);
}
