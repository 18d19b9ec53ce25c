using XnaGeometry;

namespace ZarnCore;

/// <summary>The directions of the six connections that a node can have.</summary>
public enum AStarConnectionDirection { Forward, Right, Back, Left, Up, Down }

/// <summary>A place where characters can stand, four world units from the next one, with what makes it more expensive to pass.</summary>
public sealed class GraphNode
{
    public const uint ObstaclePenaltyMultiplier = 1000;
    public const uint OccupationPenaltyMultiplier = 32;
    public const uint GenericPenaltyMultiplier = 8;

    const int MostCharacters = 3;

    internal const int FullObstacleBit = 1;
    internal const int AttackerObstacleBit = 2;
    internal const int GroundBits = 12;
    internal const int FlyingBits = 48;
    internal const int GenericBit = 64;
    internal const int OverrideBit = 128;

    int groundCharacters;
    int flyingCharacters;
    int genericMarks;

    internal GraphNode(LayerGridGraph graph, int index, Int3 position)
    {
        Graph = graph;
        NodeInGridIndex = index;
        Position = position;
    }

    public LayerGridGraph Graph { get; }
    public int NodeInGridIndex { get; }
    public Int3 Position { get; internal set; }
    public bool Walkable { get; internal set; } = true;

    /// <summary>Nodes with the same area are connected.</summary>
    public int Area { get; internal set; }

    /// <summary>
    /// Bit 0: blocked for everyone, 1: for attackers, 2-3: characters on the ground, 4-5: in the air, 6: end of a stair, 7: the obstacle is
    /// a hatch that can be passed.
    /// </summary>
    public byte Penalty { get; private set; }

    public uint GroundPenalty => (uint)Math.Min(groundCharacters, MostCharacters) * OccupationPenaltyMultiplier;
    public uint FlyingPenalty => (uint)Math.Min(flyingCharacters, MostCharacters) * OccupationPenaltyMultiplier;
    public uint OccupationPenalty(bool flying) => flying ? FlyingPenalty : GroundPenalty;
    public bool BlocksEverybody => (Penalty & FullObstacleBit) != 0;
    public bool BlocksAttackers => (Penalty & AttackerObstacleBit) != 0;

    internal readonly GraphNode?[] Links = new GraphNode?[6];

    /// <summary>The node of a later floor at the same position.</summary>
    internal GraphNode? NextHere;

    // What the last search stored in the node.
    internal int Search;
    internal GraphNode? Parent;
    internal uint StepCost;
    internal uint G;
    internal uint H;

    internal GraphNode? this[AStarConnectionDirection direction]
    {
        get => Links[(int)direction];
        set => Links[(int)direction] = value;
    }

    internal void SetObstacle(int bit, bool blocked, bool isHatch) =>
        Penalty = (byte)(Penalty & ~(bit | OverrideBit) | (blocked ? bit : 0) | (blocked && isHatch ? OverrideBit : 0));

    internal void AddCharacter(bool flying, int change)
    {
        if (flying) flyingCharacters = Math.Max(0, flyingCharacters + change);
        else groundCharacters = Math.Max(0, groundCharacters + change);
        Penalty = (byte)(Penalty & ~(GroundBits | FlyingBits)
            | Math.Min(groundCharacters, MostCharacters) << 2 | Math.Min(flyingCharacters, MostCharacters) << 4);
    }

    internal void AddGeneric(int change)
    {
        genericMarks = Math.Max(0, genericMarks + change);
        Penalty = (byte)(Penalty & ~GenericBit | (genericMarks > 0 ? GenericBit : 0));
    }
}
