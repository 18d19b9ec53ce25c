using System.Numerics;
using Engine;
using Engine.Interface;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>A grid that computes how many cells fit into it.</summary>
[Offered]
public sealed class FluidGridLayoutGroup : GridLayoutGroup
{
    Vector2 defaultCellSize;

    public int PreferredHorizontalElementCount => (int)((GetPreferred(0) - Padding.Horizontal) / (CellSize.X + Spacing.X));

    public int MaxElementsVisible
    {
        get
        {
            var room = (Transform.Parent as RectTransform ?? RectTransform).Size - new Vector2(Padding.Horizontal, Padding.Vertical);
            var cells = room / (CellSize + Spacing);
            return (int)cells.X * (int)cells.Y;
        }
    }

    /// <summary>Makes the cells larger on screens on which the interface is scaled down.</summary>
    public void SizeToScreenScale()
    {
        if (SceneObject.GetAbove<FluidCanvasScaler>() is { } scaler) CellSize = defaultCellSize * (2 - scaler.GetPhysicalScaleFactor());
    }

    protected override void OnWake() => defaultCellSize = CellSize;
}

[Offered]
public static class GridLayoutHelper
{
    /// <summary>Sets the cell size so that the fixed number of columns or rows fills the grid.</summary>
    public static void FixupCellSizes(GridLayoutGroup grid)
    {
        if (grid.Constraint == GridConstraint.Flexible || grid.Transform.Children.Count == 0) return;
        var fixedCount = grid.ConstraintCount;
        var others = (grid.Transform.Children.Count + grid.ConstraintCount - 1) / grid.ConstraintCount;
        var counts = grid.Constraint == GridConstraint.FixedColumnCount ? new Vector2(fixedCount, others) : new Vector2(others, fixedCount);
        var gaps = (counts - Vector2.One) * grid.Spacing;
        grid.CellSize = (grid.RectTransform.Size - gaps - new Vector2(grid.Padding.Horizontal, grid.Padding.Vertical)) / counts;
    }
}
