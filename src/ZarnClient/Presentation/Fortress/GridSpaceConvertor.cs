/*
 * Turns grid cells and navigation nodes into world units by multiplying with the node distance,
 * and world positions back into grid cells. Items are measured from their lower left corner, and
 * CentreOf adds half their size to that.
 */
using System.Numerics;
using XnaGeometry;
using ZarnCore;
using ZarnCore.FortressMap;
using Nodes = ZarnCore.FortressMap.GridSpaceConvertor;

namespace ZarnClient;

/// <summary>Computes where items of the fortress are drawn, and how large. Navigation nodes are 4 units apart.</summary>
public static class GridSpaceConvertor
{
    /// <summary>
    /// Halves width and height but keeps the full depth.
    /// </summary>
    static readonly Vector3 ToMiddle = new(0.5f, 0.5f, 1);

    public static Vector3 WorldSpaceScaleForHatch { get; } =
        new Vector3(Nodes.StairwellCellToNavNodeScaler.x, Nodes.StairwellCellToNavNodeScaler.y, 1) * AStarInterface.NodeDistance;

    public static Vector3 ToWorldSpacePosition(Int2 gridPos, Nodes.SubCellPositions gridPoint = 0) =>
        Nodes.ToWorldSpacePosition(gridPos, gridPoint);

    /// <summary>The lower left corner.</summary>
    public static Vector3 ToWorldSpacePosition(IBuildItem item) =>
        new Vector3(item.NavNodePos.x, item.NavNodePos.y, 1) * AStarInterface.NodeDistance;

    /// <summary>
    /// A room of 5 by 3 nodes measures 20 by 12. The depth is 0, so adding the size to a position
    /// doesn't change its Z.
    /// </summary>
    public static Vector3 ToWorldSpaceScale(IBuildItem item) =>
        new Vector3(item.NavNodeGridSize.x, item.NavNodeGridSize.y, 0) * AStarInterface.NodeDistance;

    public static Vector3 ToWorldSpaceScale(Int2 gridPos)
    {
        var size = Grid.Instance.Cell(gridPos).ToNavNodeScaler;
        return new Vector3(size.x, size.y, 3) * AStarInterface.NodeDistance;
    }

    /// <summary>
    /// Floor is needed left of and below the origin: x = -1 belongs to node -1, whereas a bare cast
    /// would give 0.
    /// </summary>
    public static Int2 GridPosFromWorldSpace(Vector3 position) => Nodes.FromNavNodeSpace(
        new Int2((int)MathF.Floor(position.X / AStarInterface.NodeDistance), (int)MathF.Floor(position.Y / AStarInterface.NodeDistance)));

    /// <summary>The position of the root object of a room or hatch.</summary>
    public static Vector3 CentreOf(IBuildItem item) =>
        ToWorldSpacePosition(item) + (item is IHatch ? WorldSpaceScaleForHatch : ToWorldSpaceScale(item)) * ToMiddle;
}
