using System.Numerics;
using Engine;
using ZarnCore;

namespace ZarnClient;

/// <summary>Compares the way that somebody went with the shortest one.</summary>
static class Detours
{
    /// <summary>All stretches of the way that aren't part of the route, each only once.</summary>
    public static List<List<Vector3>> Find(IReadOnlyList<Vector3> way, IReadOnlyList<Vector3> route)
    {
        List<List<Vector3>> found = [];
        if (way.Count == 0 || route.Count == 0) return found;
        HashSet<(Vector3, Vector3)> known = [];
        Vector3? before = null;
        foreach (var point in NodeByNode(route))
        {
            if (before is { } last) Remember(last, point);
            before = point;
        }

        List<Vector3>? detour = null;
        var from = route[0];
        foreach (var to in NodeByNode([from, .. way]))
        {
            if (known.Contains((from, to))) detour = null;
            else if (from != to)
            {
                Remember(from, to);
                if (detour is null) found.Add(detour = [from]);
                detour.Add(to);
            }
            from = to;
        }
        return found;

        void Remember(Vector3 a, Vector3 b)
        {
            known.Add((a, b));
            known.Add((b, a));
        }
    }

    /// <summary>Climbs and straight stretches are single steps in one of the ways and many in the other.</summary>
    static IEnumerable<Vector3> NodeByNode(IReadOnlyList<Vector3> way)
    {
        yield return way[0];
        for (var i = 1; i < way.Count; i++)
        {
            var step = way[i] - way[i - 1];
            var nodes = (int)MathF.Max(MathF.Abs(step.X), MathF.Abs(step.Y)) / AStarInterface.NodeDistance;
            for (var node = 1; node < nodes; node++) yield return way[i - 1] + step * node / nodes;
            yield return way[i];
        }
    }
}
