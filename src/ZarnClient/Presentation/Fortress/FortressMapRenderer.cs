/*
 * Draws a debugging overlay of the fortress grid: one box for each cell and matching property,
 * coloured by Kinds, all in a single mesh. Create makes a disabled renderer and waits for the game
 * state, whose loading calls Activate, which hooks Draw to the gizmo event. Draw rebuilds the mesh
 * on each call while the CombatDebugDraw flag is set, and otherwise hides it.
 */
using System.Numerics;
using Engine;
using Engine.Graphics;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.FortressMap;
using Nodes = ZarnCore.FortressMap.GridSpaceConvertor;

namespace ZarnClient;

/// <summary>Shows makers which cells of the fortress hold a room, are being built on, or lie below the ground.</summary>
public sealed class FortressMapRenderer : IGameComponent
{
    const float Node = AStarInterface.NodeDistance;

    static readonly (GridCell.PropertiesMasks Property, Color Colour)[] Kinds =
    [
        (GridCell.PropertiesMasks.Room, "#FF000080"), (GridCell.PropertiesMasks.RoomPlacing, "#00FF0080"),
        (GridCell.PropertiesMasks.Underground, "#CC800080"),
    ];

    /// <summary>
    /// Triangles by corner number, whose bits are the axes: 1 is X, 2 is Y, 4 is Z. Corner 5 is
    /// thus at X 1, Y 0, Z 1. Draw numbers its corners in the same way, so both must change
    /// together.
    /// </summary>
    static readonly int[] Box =
    [
        0, 2, 1, 1, 2, 3, 4, 5, 6, 5, 7, 6, // front and back
        0, 1, 4, 1, 5, 4, 2, 6, 3, 3, 6, 7, // below and above
        0, 4, 2, 2, 4, 6, 1, 3, 5, 3, 7, 5, // left and right
    ];

    MeshRenderer boxes = null!;

    public void Create()
    {
        boxes = new() { SharedMaterial = FlatMaterial.Of(null), Enabled = false };
        boxes.SharedMaterial.Queue = Material.BeforeAll;
        new SceneObject("fortressMap").With(boxes);
        EventManager.Instance.AddListener<GameStateDeserialized>(this, Activate);
    }

    public void Destroy()
    {
        Deactivate();
        Scene.Destroy(boxes.SceneObject);
    }

    public void Activate()
    {
        // Removing the handler first keeps Draw from being subscribed twice when a state is loaded
        // again.
        Deactivate();
        GameLoopEventInvoker.Instance.OnDrawGizmosEvent += Draw;
    }

    public void Deactivate()
    {
        GameLoopEventInvoker.Instance.OnDrawGizmosEvent -= Draw;
        boxes.Enabled = false;
    }

    void Draw(float seconds)
    {
        boxes.Enabled = ((Constants.DrawGizmos)GameLoopEventInvoker.Instance.DrawGizmoFlags).HasFlag(Constants.DrawGizmos.CombatDebugDraw);
        if (!boxes.Enabled) return;
        var (grid, corners, sides) = (Grid.Instance, new List<Vertex>(), new List<int>());
        Grid.CellRectIterator(0, 0, grid.Width, grid.Height, (x, y) =>
        {
            var cell = grid.Cell(x, y);
            foreach (var (property, colour) in Kinds)
            {
                if (!cell.HasProperty(property)) continue;
                // This must come before the corners are added, as their count is the index of this
                // box's first one: in the second box, corner 3 becomes 8 + 3 = 11.
                sides.AddRange(Box.Select(corner => corners.Count + corner));
                var (from, size) = (Nodes.ToNavNodeSpace(x, y), cell.ToNavNodeScaler);
                for (var i = 0; i < 8; i++)
                {
                    var at = new Vector3(from.x + (i & 1) * size.x, from.y + (i >> 1 & 1) * size.y, i >> 2) * Node;
                    corners.Add(FlatMaterial.Vertex(at, default, colour));
                }
            }
        });
        boxes.Mesh = new([.. corners], [.. sides]);
    }
}
