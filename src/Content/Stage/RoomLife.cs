/*
 * Adds moving parts to a finished room: flowing water in one, cheers in another, and garlands with
 * confetti in whatever room passes through WithLife. WithLife measures the room's mesh, hangs
 * hidden garlands and waiting confetti under the ceiling, and gives the room an Animator whose
 * "Celebrate" clip reaches them by name. No way leads from "Rest" to "Celebrate", so the party
 * must be started from outside; it goes back to rest by itself at its end. Stream builds the
 * water's meshes, once and on first use.
 */
using System.Numerics;
using Content.World;
using Content.World.Rooms;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using ZarnClient;
using ZarnClient.Audio;

namespace Content.Stage;

/// <summary>What moves in rooms: running water, and the garlands that fall from the ceiling when the owner has won a battle.</summary>
static class RoomLife
{
    public const string Garland = "garland";

    const string Confetti = "Confetti";
    const float Seconds = 9, GarlandWidth = 32;

    static readonly Material Running = new Material("flow") { Queue = Material.Transparent }
        .Set("_SrcBlend", (int)Blend.One).Set("_DstBlend", (int)Blend.One);

    /// <summary>The surface of the water in the sieve: down the trough, over its edge and into the drum.</summary>
    static readonly Lazy<Mesh> Trough = new(() => Stream(
        [new(62.4f, 12.95f, 8.6f), new(56, 12.95f, 8.6f), new(50.5f, 12.95f, 8.6f), new(50.1f, 11.9f, 8.5f), new(49.2f, 10.2f, 8.5f),
        new(47.9f, 8.3f, 8.5f)],
        new(0, 0, 1.15f)));

    static readonly Lazy<Mesh> Basin = new(
        () => Stream([new(52.3f, 1.9f, 5.6f), new(46.5f, 1.9f, 5.6f), new(40.7f, 1.9f, 5.6f)], new(0, 0, 1.9f)));

    public static SceneObject WithLife(this SceneObject room, string name)
    {
        // The room itself must carry a renderer with a mesh, since everything below is placed by
        // its bounds; without one this throws.
        var bounds = room.Get<MeshRenderer>()!.Mesh!.Bounds;
        if (name == "room-crystal-sieve") room.Add(Water(Trough.Value, 0.34f), Water(Basin.Value, 0.07f));

        // one room is enough: all together would drown the heroes
        if (name == "room-seat-hall") room.With(new RoomAudio { eventClips = new(_ => new("HallCheers") { Priority = 60 }) });

        // The width is shared out evenly: 64 units give two garlands at scale 1, and 48 give two
        // of 24 at scale 0.75, because 1.5 rounds to 2. Even the narrowest room gets one.
        var count = Math.Max(1, (int)MathF.Round(bounds.Size.X / GarlandWidth));
        var party = new Clip(Seconds);
        for (var i = 0; i < count; i++)
        {
            var garland = ModelObjects.Still(ModelTemplates.Load(Garland), $"Garland {i}");
            garland.Get<MeshRenderer>()!.Enabled = false;
            var wide = bounds.Size.X / count;
            garland.Transform.LocalPosition = new((i - (count - 1) / 2f) * wide, bounds.Max.Y - 2.4f, 1.6f - Room.Depth / 2);
            room.Add(garland);
            // Each garland drops a quarter of a second after the one before. Its swing ends at
            // start + 4.5, which fits into the nine seconds up to i = 17 (4.45 + 4.5 = 8.95).
            var start = 0.2f + 0.25f * i;
            party
                .Set<MeshRenderer>(garland.Name, static (cloth, shown) => cloth.Enabled = shown > 0, Curve.Linear(0, 1, Seconds, 0))
                .Scale(garland.Name, Curve.Constant(wide / GarlandWidth), Curve.Through(
                    (0, 0.02f), (start, 0.02f), (start + 0.35f, 1.3f), (start + 0.6f, 0.9f), (start + 0.85f, 1), (Seconds - 0.4f, 1),
                    (Seconds, 0.02f)))
                .Turn(
                    garland.Name,
                    x: Curve.Through((0, 0), (start, 30), (start + 1, -14), (start + 2, 9), (start + 3, -5), (start + 4.5f, 0)));
        }
        foreach (var color in (string[])["#F2C14E", "#E4572E", "#8FD3FF"])
        {
            var paper = new SceneObject(Confetti + color).With(Effects.Confetti(color, bounds.Size.X));
            paper.Transform.LocalPosition = new(0, bounds.Max.Y - 3, -1);
            room.Add(paper);
            // The value is above zero only for the first half second, and the check for emitting
            // keeps the frames within it from starting the scraps again.
            party.Set<ParticleSystem>(paper.Name, static (scraps, rains) =>
            {
                if (rains > 0 && !scraps.IsEmitting) scraps.Play();
            }, Curve.Linear(0, 1, 1, -1));
        }
        return room.With(
            new Animator(new AnimatorState("Rest"), new AnimatorState("Celebrate", party) { Ways = [new("Rest") { AtEnd = true }] }));
    }

    static SceneObject Water(Mesh surface, float speed) => new SceneObject("Water")
        .With(new MeshRenderer { Mesh = surface, SharedMaterial = Running }, new WaterFlow { Speed = new(0, speed) });

    /// <summary>A band along a line in a room, half as wide on each side. Its places are written where others have their normals.</summary>
    static Mesh Stream(ReadOnlySpan<Vector3> line, Vector3 half)
    {
        // models stand around the middle of their room
        var middle = new Vector3(GarlandWidth, 10, Room.Depth / 2);
        var (vertices, indices) = (new List<Vertex>(), new List<int>());
        for (var i = 0; i < line.Length; i++)
        {
            foreach (var side in (int[])[-1, 0, 1])
            {
                // Goes from 1 at the first point to -1 at the last: three points give 1, 0, -1. A
                // line needs two points or more, as a single one would divide by zero.
                var along = 1 - 2f * i / (line.Length - 1);
                vertices.Add(new(line[i] + half * side - middle, new(side, along, 0), new(0.5f, 0.68f, 0.8f), default, glow: 1));
            }
            // Every point has three vertices, so each point after the first is joined to the one
            // before by two quads: for i = 1, a = 3 joins 0, 3, 4, 1 and a = 4 joins 1, 4, 5, 2.
            for (var a = i * 3; i > 0 && a < i * 3 + 2; a++) indices.AddRange([a - 3, a, a + 1, a - 3, a + 1, a - 2]);
        }
        return new([.. vertices], [.. indices]);
    }
}
