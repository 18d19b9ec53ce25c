using System.Numerics;
using static ZarnClient.CombatRendererConstants;

namespace ZarnClient;

/// <summary>How a character moves along a part of its path.</summary>
public enum MoveType { Basic, StairsEnter, StairsExit, Teleport, BasicWithoutRotation }

public sealed partial class Character
{
    /// <summary>A point of the path. The speed is that of the part that begins here.</summary>
    public record struct MoveData(MoveType MoveType, Vector3 Position, float Speed, int Turn);

    const int StartOfWay = -1;

    /// <summary>The way into the depth of a staircase and back out one floor higher; downwards the heights are reversed.</summary>
    static readonly Vector3[] EnterStairs = [new(0, 0, 4), new(0, 4, 8)], ExitStairs = [new(0, -4, 8), new(0, 0, 4)];

    readonly List<MoveData> path = [];

    public IReadOnlyList<MoveData> Path => path;

    /// <summary>The index of the current part of the path, and the share of it that is done.</summary>
    internal int CurrentPathNode { get; set; }

    internal float DistanceTravelledInSegment { get; set; }

    internal void ClearPath()
    {
        path.Clear();
        CurrentPathNode = 0;
    }

    public override void MoveToPosition(Vector3 position, MovementOptions moveOptions, int turnReceived)
    {
        if (CurrentState != CharacterState.Moving)
        {
            if (moveOptions.HasFlag(MovementOptions.Force) || CurrentState == CharacterState.Delay) GoToIdle();
            statesToProcess.Enqueue(CharacterState.Moving);
        }
        if (path.Count > 0 && path[^1].Position == position) return;

        var basic = moveOptions.HasFlag(MovementOptions.IgnoreRotation) ? MoveType.BasicWithoutRotation : MoveType.Basic;
        if (path.Count == 0) path.Add(new(basic, RenderObject.Root.Transform.Position - RenderObject.Offset, 0, StartOfWay));
        if (moveOptions.HasFlag(MovementOptions.Teleport)) path.Add(new(MoveType.Teleport, position, 0, 0));
        else if ((moveOptions & (MovementOptions.Force | MovementOptions.IgnoreExtraVerticalNodes)) != 0 || position.Y == LastSimPosition.Y)
        {
            var distance = Vector3.Distance(path[^1].Position, position);
            if (!SetThisTurnSpeedData(turnReceived, distance)) SetLastSpeed(Math.Min(RendererSpeed, 1) * distance / SecondsPerTurn);
            path.Add(new(basic, position, 0, turnReceived));
        }
        else TakeStairs(position, turnReceived);
        LastSimPosition = position;
    }

    /// <summary>If a character makes several steps in a turn, it has to finish all of them within that turn.</summary>
    public bool SetThisTurnSpeedData(int turn, float distance)
    {
        if (RendererSpeed <= 1 || path[^1].Turn != turn) return false;
        var first = path.Count - 2;
        for (; first >= CurrentPathNode && path[first].Turn == turn; first--)
            distance += Vector3.Distance(path[first].Position, path[first + 1].Position);
        for (var i = Math.Max(first, 0); i < path.Count; i++) path[i] = path[i] with { Speed = distance / SecondsPerTurn };
        return true;
    }

    void TakeStairs(Vector3 position, int turn)
    {
        var direction = new Vector3(1, LastSimPosition.Y > position.Y ? -1 : 1, 1);
        var entrance = path[^1].Position;
        foreach (var offset in EnterStairs) Climb(MoveType.StairsEnter, entrance + offset * direction, turn);
        path.Add(new(MoveType.Teleport, position + ExitStairs[0] * direction, 0, turn));
        foreach (var offset in ExitStairs.AsSpan(1)) Climb(MoveType.StairsExit, position + offset * direction, turn);
        Climb(MoveType.StairsExit, position, turn);
    }

    void Climb(MoveType moveType, Vector3 to, int turn)
    {
        SetLastSpeed(Vector3.Distance(path[^1].Position, to) / MoveState.TimePerStairNode(EnterStairs.Length));
        path.Add(new(moveType, to, 0, turn));
    }

    void SetLastSpeed(float speed) => path[^1] = path[^1] with { Speed = speed };
}
