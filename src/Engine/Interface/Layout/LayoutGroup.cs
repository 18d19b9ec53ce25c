/*
 * Positions and sizes the children of a layout group, in a row, a column or a grid, one axis at a
 * time (0 is horizontal, 1 vertical). SetHorizontal and SetVertical lead to Arrange, which
 * measures the children, gets the start from Begin and writes each rectangle through Set.
 * Measuring and arranging both refill one shared list through Arranged. A flexible grid derives
 * its columns from the current width, so its width has to be settled before its height is measured
 * or arranged.
 */
using System.Numerics;

namespace Engine.Interface;

public readonly record struct Padding(float Left, float Top, float Right, float Bottom)
{
    public static implicit operator Padding(float all) => new(all, all, all, all);

    internal float Before(int axis) => axis == 0 ? Left : Top;
    public float Horizontal => Left + Right;
    public float Vertical => Top + Bottom;
    internal float Both(int axis) => axis == 0 ? Horizontal : Vertical;
}

/// <summary>Arranges its active children.</summary>
public abstract class LayoutGroup : LayoutController, ILayoutElement
{
    readonly List<RectTransform> arranged = [];

    public Padding Padding { get; set => Change(ref field, value); }
    public TextAlignment Alignment { get; set => Change(ref field, value); }

    public virtual float GetMinimum(int axis) => -1;
    public abstract float GetPreferred(int axis);

    /// <summary>The length at which every child has its minimum.</summary>
    internal virtual float GetLeast(int axis) => GetPreferred(axis);

    /// <summary>The children that are arranged, in order.</summary>
    protected List<RectTransform> Arranged()
    {
        // The same list is returned each time, so calling this again on the same group while
        // looping over the result would disturb the loop.
        arranged.Clear();
        for (var i = 0; i < Transform.Children.Count; i++)
        {
            // Only the child's own switch counts, so a group under an inactive parent can still be
            // measured.
            if (Transform.Children[i] is not RectTransform { SceneObject.ActiveSelf: true } rect) continue;
            // A child without a LayoutElement, or with a disabled one, is arranged too.
            if (rect.SceneObject.Get<LayoutElement>() is not { Enabled: true, IgnoresLayout: true }) arranged.Add(rect);
        }
        return arranged;
    }

    /// <summary>The start of the content along an axis, from the left or the top, if it has that length.</summary>
    protected float Begin(int axis, float length)
    {
        // Column and row of the alignment, each 0 to 2: the value 5 gives 2 across (right) and 1
        // down (middle).
        var aligned = axis == 0 ? (int)Alignment % 3 : (int)Alignment / 3;
        // With size 200, padding 10 on both sides and length 100, 80 remain; centred, the content
        // begins at 10 + 80 * 1 / 2 = 50. If the content is too long the remainder is negative,
        // and centred content sticks out on both sides.
        return Padding.Before(axis) + (RectTransform.Size[axis] - Padding.Both(axis) - length) * aligned / 2;
    }

    /// <summary>Sets a child's position along one axis, from the left or the top.</summary>
    protected static void Set(RectTransform child, int axis, float from, float length)
    {
        var (anchor, position) = (axis == 0 ? 0 : 1, child.AnchoredPosition);
        var (min, max, size) = (child.AnchorMin, child.AnchorMax, child.SizeDelta);
        // With both anchors on the same edge the parent's size drops out, so the size delta is the
        // length itself.
        min[axis] = max[axis] = anchor;
        size[axis] = length;
        // The pivot is what gets positioned, and y points up. From 10 with length 40 and a central
        // pivot, x becomes 30 and y becomes -30.
        position[axis] = axis == 0 ? from + length * child.Pivot.X : -from - length * (1 - child.Pivot.Y);
        (child.AnchorMin, child.AnchorMax, child.SizeDelta, child.AnchoredPosition) = (min, max, size, position);
    }

    protected void Change<T>(ref T field, T value)
    {
        // Assigning an equal value requests no new layout.
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (IsRunning) Layout.Changed(Transform);
    }
}

/// <summary>Puts its children one after the other along an axis, each with its preferred size.</summary>
public abstract class LineLayoutGroup(int along) : LayoutGroup
{
    public float Spacing { get; set => Change(ref field, value); }

    /// <summary>Makes the children as large across the line as the group.</summary>
    public bool StretchesAcross { get; set => Change(ref field, value); }

    internal override float GetLeast(int axis)
    {
        if (axis != along) return GetPreferred(axis);
        var children = Arranged();
        return children.Sum(child => Layout.GetMinimum(child, along)) + Spacing * Math.Max(0, children.Count - 1) + Padding.Both(along);
    }

    public override float GetPreferred(int axis)
    {
        var children = Arranged();
        // Along the line lengths add up, with spacing only between children; across it the longest
        // child decides. Children of 30 and 50 with spacing 10 and padding 5 give 100 along and 60
        // across.
        var length = axis == along ? Spacing * Math.Max(0, children.Count - 1) : 0;
        for (var i = 0; i < children.Count; i++)
        {
            var wanted = Layout.GetPreferred(children[i], axis);
            length = axis == along ? length + wanted : Math.Max(length, wanted);
        }
        return length + Padding.Both(axis);
    }

    protected override void SetHorizontal() => Arrange(0);
    protected override void SetVertical() => Arrange(1);

    void Arrange(int axis)
    {
        var room = RectTransform.Size[axis] - Padding.Both(axis);
        // Padding is taken off again because Begin adds it itself.
        var wanted = GetPreferred(axis) - Padding.Both(axis);
        var children = Arranged();
        if (axis != along)
        {
            foreach (var child in children)
            {
                var length = StretchesAcross ? room : Layout.GetPreferred(child, axis);
                Set(child, axis, Begin(axis, length), length);
            }
            return;
        }
        // flexible children share the space that remains; when there is too little, all shrink towards their minimum
        var spare = room - wanted;
        var shares = 0f;
        foreach (var child in children) shares += Share(child, axis, spare);
        // Nobody can take up the difference, so all keep their preferred size and Begin aligns the
        // line. This also avoids dividing by zero below.
        if (shares <= 0) spare = 0;
        else if (spare < 0) spare = Math.Max(spare, -shares);
        var at = Begin(axis, wanted + spare);
        foreach (var child in children)
        {
            // Preferred 100 and 100, minimum 80 and 40, room 160: spare is -40, the shares are 20
            // and 60, and the lengths become 90 and 70. In a room of 100 spare stops at -80, so
            // they stay at 80 and 40 and overflow.
            var length = Layout.GetPreferred(child, axis) + (spare == 0 ? 0 : spare * Share(child, axis, spare) / shares);
            Set(child, axis, at, length);
            at += length + Spacing;
        }
    }

    /// <summary>
    /// The weight depends only on the sign of the spare length, which limiting it doesn't change,
    /// so both loops in Arrange see equal weights.
    /// </summary>
    static float Share(RectTransform child, int axis, float spare) => spare < 0
        ? Layout.GetPreferred(child, axis) - Layout.GetMinimum(child, axis)
        : child.SceneObject.Get<LayoutElement>()?.Flexible[axis] ?? 0;
}

public class HorizontalLayoutGroup() : LineLayoutGroup(0);

public class VerticalLayoutGroup() : LineLayoutGroup(1);

public enum GridConstraint { Flexible, FixedColumnCount, FixedRowCount }

/// <summary>Equal cells, row by row from the upper left. With a fixed number of rows they go column by column.</summary>
public class GridLayoutGroup : LayoutGroup
{
    public Vector2 CellSize { get; set => Change(ref field, value); } = new(100);
    public Vector2 Spacing { get; set => Change(ref field, value); }
    public GridConstraint Constraint { get; set => Change(ref field, value); }
    public int ConstraintCount { get; set => Change(ref field, value); } = 1;

    public override float GetPreferred(int axis)
    {
        // The width can't depend on itself here, so a flexible grid asks for a roughly square
        // shape: 10 children give 4 columns.
        var cells = axis == 0 && Constraint == GridConstraint.Flexible ? (int)MathF.Ceiling(MathF.Sqrt(Arranged().Count)) : Counts()[axis];
        // The last cell has no spacing after it. Without cells this would be negative, hence the
        // lower limit of 0.
        return Math.Max(0, cells * (CellSize[axis] + Spacing[axis]) - Spacing[axis]) + Padding.Both(axis);
    }

    protected override void SetHorizontal() => Arrange(0);
    protected override void SetVertical() => Arrange(1);

    void Arrange(int axis)
    {
        var counts = Counts();
        // The axis along which neighbouring children follow each other: down the columns for a
        // fixed row count, otherwise along the rows.
        var first = Constraint == GridConstraint.FixedRowCount ? 1 : 0;
        var line = Math.Max(1, (int)counts[first]);
        var begin = Begin(axis, counts[axis] * (CellSize[axis] + Spacing[axis]) - Spacing[axis]);
        var children = Arranged();
        for (var i = 0; i < children.Count; i++)
            Set(children[i], axis, begin + (axis == first ? i % line : i / line) * (CellSize[axis] + Spacing[axis]), CellSize[axis]);
    }

    /// <summary>
    /// Columns in X and rows in Y, so that the result can be indexed by axis.
    /// </summary>
    Vector2 Counts()
    {
        var count = Arranged().Count;
        if (count == 0) return default;
        // A width of 320 with cells of 100 and spacing 10 holds 330 / 110 = 3 columns; the small
        // addition keeps rounding errors from losing one.
        var columns = Constraint switch
        {
            GridConstraint.FixedColumnCount => ConstraintCount,
            GridConstraint.FixedRowCount => (count + ConstraintCount - 1) / ConstraintCount,
            _ => Math.Max(1, (int)((RectTransform.Size.X - Padding.Horizontal + Spacing.X + 0.001f) / (CellSize.X + Spacing.X))),
        };
        // Columns without children would widen the content and shift its alignment.
        columns = Math.Clamp(columns, 1, count);
        return new(columns, (count + columns - 1) / columns);
    }
}
