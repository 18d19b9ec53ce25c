/*
 * Describes the second gatekeeper's movements as clips of timed keys, which Make hands to
 * GiantMotions.Animate. Each key pairs a time with a value, and sounds and landings are set by
 * time as well, so retiming a fall means moving its Lands too: the hop in Knock touches down at
 * 0.75, and so does its Lands. Most clips start and end at zero, so they can follow one another.
 * GetUp starts lying down, and Topple ends there, with the body raised by 6 while it tips.
 */
using Engine.Animation;
using static Engine.Animation.Curve;

namespace Content.World.Giants;

/// <summary>What the second gatekeeper does. She has no feet, so she rocks, hops and spins.</summary>
static class NinepinMotions
{
    /// <summary>
    /// The clips find what they move by these names, so they must match the names of the figure's
    /// parts.
    /// </summary>
    const string Body = Giant.FigureName, Left = "Beside left", Right = "Beside right";

    /// <summary>
    /// The clips go in by position and carry no name of their own, so check the order that Animate
    /// expects before moving one.
    /// </summary>
    public static Animator Make() => GiantMotions.Animate(Rock(), Stare(), Knock(), GetUp(), Topple(), Twirl(), Scold());

    /// <summary>
    /// First and last keys are equal on every track, so the loop closes without a jump. Each son
    /// hops as she starts back from one end of her sway, the left at 0 and the right at 2.2, half a
    /// loop later.
    /// </summary>
    static Clip Rock() => new Clip(4.4f) { Loops = true }
        .Turn(Body, Resting((0, -1.4f), (2.2f, 1), (4.4f, -1.4f)), z: Resting((0, 1.8f), (1.1f, 0), (2.2f, -1.8f), (3.3f, 0), (4.4f, 1.8f)))
        .Move(Left, y: Resting((0, 0), (0.5f, 1.1f), (0.9f, 0), (4.4f, 0)))
        .Move(Right, y: Resting((0, 0), (2.2f, 0), (2.7f, 1.1f), (3.1f, 0), (4.4f, 0)));

    /// <summary>She bends down to somebody, and doesn't look away.</summary>
    static Clip Stare() => new Clip(3.9f)
        .Turn(
            Body, Resting((0, 0), (0.35f, 5), (0.75f, -11), (3.3f, -12), (3.9f, 0)),
            Resting((0, 0), (0.75f, 16), (3.3f, 17), (3.9f, 0)),
            Resting((0, 0), (0.75f, 3), (1.2f, 2), (1.6f, 3), (2, 2), (2.4f, 3), (2.8f, 2), (3.3f, 3), (3.9f, 0)))
        .Turn(Left, Resting((0, 0), (0.75f, -8), (3.3f, -8), (3.9f, 0)))
        .Turn(Right, Resting((0, 0), (0.75f, -8), (3.3f, -8), (3.9f, 0)))
        .Heard(0.4f, "MotherStares");

    /// <summary>She hops; where she lands, everything jumps.</summary>
    static Clip Knock() => new Clip(1.9f)
        .Move(Body, y: Resting((0, 0), (0.2f, -0.4f), (0.52f, 6), (0.75f, 0), (1.9f, 0)))
        .Turn(Body, z: Resting((0, 0), (0.5f, -6), (0.75f, 0), (1, 4), (1.3f, -2), (1.9f, 0)))
        .Move(Left, y: Resting((0, 0), (0.75f, 0), (1, 4), (1.25f, 0), (1.4f, 0.8f), (1.55f, 0)))
        .Move(Right, y: Resting((0, 0), (0.8f, 0), (1.05f, 4.4f), (1.32f, 0), (1.46f, 0.8f), (1.6f, 0)))
        .Turn(Left, z: Resting((0, 0), (0.8f, 0), (1.05f, 14), (1.4f, -4), (1.7f, 0)))
        .Turn(Right, z: Resting((0, 0), (0.8f, 0), (1.1f, -14), (1.45f, 4), (1.75f, 0)))
        .Lands(0.75f);

    /// <summary>Somebody had bowled her over. She sets herself up again, and her sons fall in beside her.</summary>
    static Clip GetUp() => new Clip(5)
        .Turn(
            Body, Resting((0, 0), (3.2f, 3), (3.7f, -9), (4.3f, -9), (5, 0)),
            Resting((0, 70), (1.2f, 60), (2.5f, 0)),
            Resting((0, -96), (0.7f, -90), (1.1f, -97), (1.5f, -88), (2.5f, 13), (2.9f, -7), (3.3f, 3), (3.7f, 0)))
        .Move(Body, Resting((0, 14), (1.5f, 13), (2.5f, 0)), Resting((0, 7), (1.5f, 7), (2.1f, 5), (2.5f, 0.6f), (2.7f, 0)))
        .Move(Left, y: Resting((0, 44), (2.6f, 44), (3, 0), (3.15f, 1.6f), (3.3f, 0)))
        .Move(Right, y: Resting((0, 44), (2.9f, 44), (3.3f, 0), (3.45f, 1.6f), (3.6f, 0)))
        .Heard(0, "GiantRumbles")
        .Lands(2.5f)
        .Heard(3.6f, "MotherTuts");

    /// <summary>
    /// The 1080 degrees are three whole turns, so she ends facing as she began and the next clip
    /// can start from 0. The sons hop in turn, the right one 0.2 behind the left.
    /// </summary>
    static Clip Twirl() => new Clip(2.8f)
        .Turn(Body, y: EaseInOut(0, 0, 2.3f, 1080), z: Resting((0, 0), (0.6f, 5), (1.5f, 5), (2.3f, 0)))
        .Move(Body, y: Resting((0, 0), (0.5f, 3), (1.9f, 3), (2.2f, 0)))
        .Move(Left, y: Resting((0, 0), (0.4f, 4), (0.8f, 0), (1.2f, 4), (1.6f, 0), (2, 4), (2.4f, 0)))
        .Move(Right, y: Resting((0, 0), (0.2f, 0), (0.6f, 4), (1, 0), (1.4f, 4), (1.8f, 0), (2.2f, 4), (2.6f, 0)))
        .Heard(0.1f, "MotherLaughs")
        .Lands(2.25f);

    /// <summary>
    /// She is one piece, so shaking her head means turning all of her from side to side, 0.35 a
    /// swing, while she stays bent forward until 2.1.
    /// </summary>
    static Clip Scold() => new Clip(2.6f)
        .Turn(
            Body, Resting((0, 0), (0.3f, -8), (2.1f, -8), (2.6f, 0)),
            Resting((0, 0), (0.4f, 16), (0.75f, -16), (1.1f, 16), (1.45f, -16), (1.8f, 12), (2.2f, 0)))
        .Heard(0.2f, "MotherTuts");

    /// <summary>She sways, wider each time, and is a skittle after all.</summary>
    static Clip Topple() => new Clip(6)
        .Turn(
            Body, Resting((0, 0), (2.9f, 4)), Resting((0, 0), (2.9f, 0), (3.9f, -18)),
            new Curve(
                new(0, 0), new(0.5f, -7), new(1.1f, 11), new(1.8f, -16), new(2.5f, 20), new(2.9f, 24, 10, 10), new(3.9f, 92, 130, -30),
                new(4.2f, 86), new(4.5f, 91), new(6, 91)))
        .Move(Body, y: Resting((0, 0), (2.9f, 0), (3.9f, 6), (6, 6)))
        .Turn(Left, z: new Curve(new(0, 0), new(3.6f, 0), new(4.3f, 90, 120, -20), new(4.5f, 86), new(4.7f, 90)))
        .Turn(Right, z: new Curve(new(0, 0), new(4, 0), new(4.7f, -90, -120, 20), new(4.9f, -86), new(5.1f, -90)))
        .Move(Left, y: Resting((3.6f, 0), (4.3f, 3)))
        .Move(Right, y: Resting((4, 0), (4.7f, 3)))
        .Heard(0.6f, "MotherSighs")
        .Lands(3.9f);
}
