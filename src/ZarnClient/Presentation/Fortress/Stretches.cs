using System.Numerics;
using ZarnCore;

namespace ZarnClient;

/// <summary>The stretches of some ways, each only once, however often and by however many it is walked.</summary>
sealed class Stretches
{
    readonly HashSet<(Vector3, Vector3)> known = [];

    /// <summary>All of the way that wasn't part of an earlier one.</summary>
    public List<List<Vector3>> Add(IReadOnlyList<Vector3> way)
    {
        List<List<Vector3>> found = [];
        List<Vector3>? stretch = null;
        Vector3? from = null;
        foreach (var to in NodeByNode(way))
        {
            if (from is { } last && last != to)
            {
                if (!known.Add((last, to))) stretch = null;
                else
                {
                    known.Add((to, last));
                    if (stretch is null) found.Add(stretch = [last]);
                    stretch.Add(to);
                }
            }
            from = to;
        }
        return found;
    }

    /// <summary>Climbs and straight stretches are single steps in one of the ways and many in the other.</summary>
    static IEnumerable<Vector3> NodeByNode(IReadOnlyList<Vector3> way)
    {
        for (var i = 0; i < way.Count; i++)
        {
            if (i > 0)
            {
                var step = way[i] - way[i - 1];
                var nodes = (int)MathF.Max(MathF.Abs(step.X), MathF.Abs(step.Y)) / AStarInterface.NodeDistance;
                for (var node = 1; node < nodes; node++) yield return way[i - 1] + step * node / nodes;
            }
            yield return way[i];
        }
    }
}
