using System.Numerics;
using Content.World.Land;
using Engine;
using Engine.Animation;
using ZarnClient;

namespace Content.Stage;

/// <summary>How the camera sees gatekeepers come, win and fall.</summary>
static class GatekeeperFlights
{
    /// <summary>The foot of whoever stands in the middle of a gatekeeper's place.</summary>
    public static readonly Vector3 Foot = new(64, Site.Ground, GiantBodies.Depth);

    /// <summary>Where the camera is at a time, and the point that it looks at, both from the gatekeeper's foot.</summary>
    readonly record struct Look(float Time, Vector3 From, Vector3 At);

    public static AnimatorState[] All =>
    [
        Flight(
            "GateKeeperIntro",
            new(0, new(-15, 2.6f, -50), new(-1, 5, 0)),
            new(1.9f, new(-16, 2.8f, -51), new(-2, 6, 0)),
            new(3.3f, new(-19, 3.4f, -54), new(-3, 16.2f, 0)),
            new(4.6f, new(-19.6f, 3.4f, -55), new(-3, 16.4f, 0)),
            new(6.4f, new(-4.5f, 17, -80), new(-4.5f, 15.7f, 0))),
        Flight(
            "GateKeeperEnd",
            new(0, new(-22, 5, -58), new(-2, 16, 0)), new(5, new(-14, 4, -50), new(-2, 17, 0)), new(12, new(-12, 4, -48), new(-2, 17, 0))),
        Flight(
            "GateKeeperDeath",
            new(0, new(-18, 7, -62), new(-3, 15, 0)), new(5, new(-8, 9, -60), new(-4, 10, 0)), new(12, new(-6, 9, -58), new(-5, 9, 0))),
    ];

    /// <summary>The camera stays upright; between two looks it gathers way and slows down again.</summary>
    static AnimatorState Flight(string name, params Look[] looks)
    {
        var angles = looks.Select(look => Maths.EulerAngles(Maths.LookRotation(look.At - look.From))).ToArray();
        return new(
            name,
            new Clip(looks[^1].Time)
                .Set<AnimatedCamera>("", static (camera, x) => camera.Position = camera.Position with { X = x },
                    Over(i => Foot.X + looks[i].From.X))
                .Set<AnimatedCamera>("", static (camera, y) => camera.Position = camera.Position with { Y = y },
                    Over(i => Foot.Y + looks[i].From.Y))
                .Set<AnimatedCamera>("", static (camera, z) => camera.Position = camera.Position with { Z = z },
                    Over(i => Foot.Z + looks[i].From.Z))
                .Set<AnimatedCamera>("", static (camera, down) => camera.Rotation = camera.Rotation with { X = down },
                    Over(i => Signed(angles[i].X)))
                .Set<AnimatedCamera>("", static (camera, aside) => camera.Rotation = new(camera.Rotation.X, aside, 0),
                    Over(i => Signed(angles[i].Y))))
        {
            Tag = name,
            Ways = [new("Rest") { AtEnd = true }],
        };

        Curve Over(Func<int, float> value) => Curve.Resting([.. looks.Select((look, i) => (look.Time, value(i)))]);
        static float Signed(float angle) => angle > 180 ? angle - 360 : angle;
    }
}
