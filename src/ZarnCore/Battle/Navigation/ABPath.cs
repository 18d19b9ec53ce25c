using System.Numerics;
using XnaGeometry;

namespace ZarnCore;

/// <summary>Which obstacles and characters make a path more expensive.</summary>
public enum ObstaclePenaltyType { None, AttackerOnly, AttackerAndDefender, AttackerNoCharacters, NoneWithCharacters }

public enum PathCompleteState { NotCalculated, Error, Complete, Partial }

/// <summary>
/// A request for a path, and its result after the search. Paths are pooled: code that keeps one claims it and releases it later.
/// </summary>
public sealed class ABPath
{
    int claims;

    public int PathID { get; private set; }
    public Int3 StartPoint { get; internal set; }
    public Int3 EndPoint { get; internal set; }
    public bool Flying { get; private set; }
    public ObstaclePenaltyType ObstaclePenaltyType { get; private set; }
    public PathCompleteState CompleteState { get; internal set; }
    public string ErrorLog { get; internal set; } = "";
    public bool Error => CompleteState == PathCompleteState.Error;

    /// <summary>From the start to the end.</summary>
    public List<GraphNode> Path { get; } = new(512);

    /// <summary>Hatches at these positions count as closed for this path.</summary>
    public HashSet<Int3> PositionsToUseFullObstacle { get; } = new(16);

    internal Action<ABPath>? Callback { get; private set; }

    public IEnumerable<Vector3> VectorPath => Path.Select(node => (Vector3)node.Position);

    public float TotalLength
    {
        get
        {
            var length = 0f;
            for (var i = 1; i < Path.Count; i++) length += Vector3.Distance(Path[i - 1].Position, Path[i].Position);
            return length;
        }
    }

    internal void Init(int id, Int3 start, Int3 end, Action<ABPath>? callback, bool flying, ObstaclePenaltyType penaltyType)
    {
        PathID = id;
        StartPoint = start;
        EndPoint = end;
        Callback = callback;
        Flying = flying;
        ObstaclePenaltyType = penaltyType;
        CompleteState = PathCompleteState.NotCalculated;
        ErrorLog = "";
        Path.Clear();
        PositionsToUseFullObstacle.Clear();
    }

    public void Claim() => claims++;

    public void Release()
    {
        if (--claims == 0) Accessors.AStarManager?.Return(this);
    }
}
