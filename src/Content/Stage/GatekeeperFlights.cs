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

    public static DuelCameraBehavior Duel => new()
    {
        Id = "GateKeeperFollow",
        Eye = Foot + Duellist.From,
        Goal = Foot + Duellist.At,
        LongestWay = 28,
        HalfWidth = 36,
    };

    /// <summary>Where the camera is at a time, and the point that it looks at, both from the gatekeeper's foot.</summary>
    readonly record struct Look(float Time, Vector3 From, Vector3 At);

    /// <summary>The view of the fight. The player's cards cover what is below the ground.</summary>
    static readonly Look Duellist = new(0, new(-4.5f, 12, -92), new(-4.5f, 8, 0));

    public static AnimatorState[] All =>
    [
        Flight(
            "GateKeeperIntro",
            new(0, new(-16, 2.6f, -56), new(-1, 5, 0)),
            new(1.9f, new(-17, 2.8f, -57), new(-2, 6, 0)),
            new(3.3f, new(-20, 3.4f, -61), new(-3, 16.6f, 0)),
            new(4.6f, new(-20.6f, 3.4f, -62), new(-3, 16.8f, 0)),
            Duellist with { Time = 6.4f }),
        Flight(
            "GateKeeperEnd",
            new(0, new(-24, 4, -66), new(-3, 17, 0)), new(5, new(-15, 3.4f, -62), new(-2, 18, 0)),
                new(12, new(-13, 3.4f, -60), new(-2, 18, 0))),
        // in the end the heroes stand above the board with their damage
        Flight(
            "GateKeeperDeath",
            new(0, new(-20, 6, -72), new(-3, 16, 0)), new(4.6f, new(-12, 9, -74), new(-5, 12, 0)),
            new(6.2f, new(-22, 9, -74), new(-22, -1, 0)), new(12, new(-22, 9, -70), new(-22, -1, 0))),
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
