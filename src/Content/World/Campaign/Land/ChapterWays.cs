using System.Numerics;

namespace Content.World.Campaign;

/// <summary>Something beside a way: a lantern, a post of a bridge, or one of its boards.</summary>
readonly record struct Roadside(string Model, Vector3 At, float Scale, float Turn)
{
    /// <summary>Boards have no lamp that could go out.</summary>
    public bool IsPlank => Model.Contains(ChapterWays.Plank, StringComparison.Ordinal);
}

/// <summary>
/// The ways from door to door. They lead over grass where there is some, and over hanging boards where the ground is missing or too steep.
/// </summary>
sealed class ChapterWays
{
    public const string Plank = "-plank", Post = "-post", Lantern = "-lantern";

    const int Parts = 90;
    const float FromPlank = 0.86f, FromPost = 3.6f, FromLantern = 3.3f;

    /// <summary>A few boards in the grass would be no bridge.</summary>
    const float ShortestBridge = 4.4f;

    readonly Chapter chapter;

    public ChapterWays(Chapter chapter)
    {
        this.chapter = chapter;
        Vector3[] doors =
        [
            .. chapter.Houses.Select((_, i) => chapter.House(i) - new Vector3(0, 0, i == chapter.Houses.Length - 1 ? 6.4f : 4.8f)),
        ];
        Ways = [.. Enumerable.Range(0, doors.Length - 1).Select(i => Furnish(Between(doors, i)))];
    }

    /// <summary>The way to each house but the first.</summary>
    public IReadOnlyList<Way> Ways { get; }

    public sealed class Way
    {
        /// <summary>Places on the grass.</summary>
        public List<Vector2> Path { get; } = [];

        public List<Vector3> Places { get; } = [];
        public List<Roadside> Things { get; } = [];

        /// <summary>Between which posts ropes with lamps hang.</summary>
        public List<(Vector3 From, Vector3 To)> Ropes { get; } = [];
    }

    readonly record struct Step(Vector3 At, Vector2 Along, bool Hangs);

    Step[] Between(Vector3[] doors, int index)
    {
        var (from, to) = (doors[index], doors[index + 1]);
        var before = index > 0 ? doors[index - 1] : from - new Vector3(8, 0, 0);
        var after = index + 2 < doors.Length ? doors[index + 2] : to + new Vector3(6, 0, 3);
        Vector3[] line = [.. Enumerable.Range(0, Parts + 1).Select(k => Curve(before, from, to, after, (float)k / Parts))];
        var (leaves, arrives) = Gap(line, from.Y, to.Y);
        var rise = MathF.Abs(to.Y - from.Y);
        var steps = new Step[Parts + 1];
        for (var k = 0; k <= Parts; k++)
        {
            var t = Math.Clamp((k - leaves) / MathF.Max(1, arrives - leaves), 0, 1);
            var hangs = k > leaves && k < arrives;
            var sag = hangs ? 0.24f * Flat(line[leaves], line[arrives]) * t * (1 - t) * Math.Clamp(1 - rise / 5, 0, 1) - 0.12f : 0;
            line[k].Y = float.Lerp(from.Y, to.Y, t) - sag;
            var ground = chapter.Ground(new(line[k].X, line[k].Z));
            // people rather walk on the ground where it is as high
            if (hangs && ground >= line[k].Y - 0.1f && ground <= MathF.Max(from.Y, to.Y)) (line[k].Y, hangs) = (ground, false);
            var along = line[Math.Min(Parts, k + 1)] - line[Math.Max(0, k - 1)];
            steps[k] = new(line[k], Vector2.Normalize(new(along.X, along.Z)), hangs);
        }
        return steps;
    }

    /// <summary>The part of the way that has no ground. Nobody climbs steeper than stairs, so it begins early enough for that.</summary>
    (int Leaves, int Arrives) Gap(Vector3[] line, float from, float to)
    {
        var (leaves, arrives) = (0, Parts);
        while (leaves < Parts && GroundAt(leaves + 1) == from) leaves++;
        while (arrives > leaves && GroundAt(arrives - 1) == to) arrives--;
        while (Flat(line[leaves], line[arrives]) < MathF.Max(ShortestBridge, MathF.Abs(to - from) * 1.25f))
        {
            if (from < to && leaves > 0) leaves--;
            else if (from >= to && arrives < Parts) arrives++;
            else break;
        }
        return (Math.Max(0, leaves - 2), Math.Min(Parts, arrives + 2));

        float GroundAt(int k) => chapter.Ground(new(line[k].X, line[k].Z));
    }

    Way Furnish(Step[] steps)
    {
        var way = new Way();
        var (sincePlank, sinceLantern, side) = (0f, 2.4f, 1);
        List<Step> bridge = [];
        for (var i = 0; i < steps.Length; i++)
        {
            var (at, along, hangs) = steps[i];
            var gone = i == 0 ? 0 : Vector3.Distance(at, steps[i - 1].At);
            (sincePlank, sinceLantern) = (sincePlank + gone, sinceLantern + gone);
            var turn = MathF.Atan2(along.X, along.Y) * 180 / MathF.PI;
            way.Places.Add(at);
            if (hangs)
            {
                bridge.Add(steps[i]);
                if (sincePlank <= FromPlank) continue;
                sincePlank = 0;
                way.Things.Add(new(chapter.Wayside + (i % 3 == 0 ? Plank : $"{Plank}~{i % 3}"), at, 1.15f, turn));
                continue;
            }
            AddPosts(way, bridge);
            way.Path.Add(new(at.X, at.Z));
            if (sinceLantern < FromLantern) continue;
            sinceLantern = 0;
            side = -side;
            var beside = at + Beside(along) * (side * 1.7f);
            if (chapter.Ground(new(beside.X, beside.Z)) == at.Y)
                way.Things.Add(new(chapter.Wayside + Lantern, beside, 1.25f, turn + (side > 0 ? 180 : 0)));
        }
        return way;
    }

    /// <summary>Posts on both sides of a bridge, in equal distances, with ropes between them.</summary>
    void AddPosts(Way way, List<Step> bridge)
    {
        if (bridge.Count == 0) return;
        var length = Vector3.Distance(bridge[0].At, bridge[^1].At);
        var spans = Math.Max(1, (int)MathF.Round(length / FromPost));
        for (var i = 0; i <= spans; i++)
            foreach (var side in (float[])[-1.05f, 1.05f])
            {
                way.Things.Add(new(chapter.Wayside + Post, PostAt(i), 1.05f, 0));
                if (i > 0) way.Ropes.Add((PostAt(i - 1), PostAt(i)));

                Vector3 PostAt(int index)
                {
                    var step = bridge[index * (bridge.Count - 1) / spans];
                    return step.At + Beside(step.Along) * side;
                }
            }
        bridge.Clear();
    }

    static Vector3 Beside(Vector2 along) => new(along.Y, 0, -along.X);

    static float Flat(Vector3 a, Vector3 b) => Vector2.Distance(new(a.X, a.Z), new(b.X, b.Z));

    static Vector3 Curve(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t) =>
        0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
}
