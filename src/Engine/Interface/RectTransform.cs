using System.Numerics;
using Engine.Interface;

namespace Engine;

/// <summary>
/// The position of an interface element: a rectangle tied to its parent's by two anchors. In world space one unit is one pixel.
/// </summary>
public sealed class RectTransform : Transform
{
    Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f), anchoredPosition, sizeDelta = new(100);
    Vector2 size;

    // components that are needed while drawing, stored so that they needn't be searched
    internal Graphic? Graphic;
    internal CanvasGroup? Group;
    internal Mask? Mask;

    /// <summary>The lower left anchor as shares of the parent's rectangle. Values outside of 0 to 1 lie beyond it.</summary>
    public Vector2 AnchorMin { get => anchorMin; set => Set(ref anchorMin, value); }

    public Vector2 AnchorMax { get => anchorMax; set => Set(ref anchorMax, value); }

    /// <summary>The point that is positioned and rotated about. Changing it moves the rectangle, not the position.</summary>
    public Vector2 Pivot { get => pivot; set => Set(ref pivot, value); }

    /// <summary>The distance of the pivot from its reference point between the anchors.</summary>
    public Vector2 AnchoredPosition { get => anchoredPosition; set => Set(ref anchoredPosition, value); }

    /// <summary>The difference between the rectangle's size and that of the box between its anchors.</summary>
    public Vector2 SizeDelta { get => sizeDelta; set => Set(ref sizeDelta, value); }

    /// <summary>The distance of the lower left corner from the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => anchoredPosition - sizeDelta * pivot;
        set => SetOffsets(value, OffsetMax);
    }

    public Vector2 OffsetMax
    {
        get => anchoredPosition + sizeDelta * (Vector2.One - pivot);
        set => SetOffsets(OffsetMin, value);
    }

    public Vector2 Size
    {
        get
        {
            if (IsStale) Refresh();
            return size;
        }
    }

    /// <summary>The rectangle in its own space, whose origin is the pivot.</summary>
    public Rect Rect => new(-pivot * Size, Size);

    /// <summary>The rectangle on the screen; if it is rotated, the box around it.</summary>
    public Rect ScreenRect
    {
        get
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            GetWorldCorners(corners);
            var (min, max) = (corners[0], corners[0]);
            foreach (var corner in corners) (min, max) = (Vector3.Min(min, corner), Vector3.Max(max, corner));
            return Rect.Between(new(min.X, min.Y), new(max.X, max.Y));
        }
    }

    /// <summary>In the order lower left, upper left, upper right, lower right.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        var (world, rect) = (ToWorld, Rect);
        corners[0] = Vector3.Transform(new Vector3(rect.Min, 0), world);
        corners[1] = Vector3.Transform(new Vector3(rect.X, rect.Y + rect.Height, 0), world);
        corners[2] = Vector3.Transform(new Vector3(rect.Max, 0), world);
        corners[3] = Vector3.Transform(new Vector3(rect.X + rect.Width, rect.Y, 0), world);
    }

    public bool Contains(Vector2 screenPoint) => Rect.Contains(ScreenToLocal(screenPoint));

    public Vector2 ScreenToLocal(Vector2 screenPoint)
    {
        var local = PointToLocal(new(screenPoint, 0));
        return new(local.X, local.Y);
    }

    /// <summary>Fills the parent, less a margin on each side.</summary>
    public RectTransform Stretch(float margin = 0)
    {
        (AnchorMin, AnchorMax) = (Vector2.Zero, Vector2.One);
        SetOffsets(new(margin), new(-margin));
        return this;
    }

    /// <summary>Sets the size along one axis (0 or 1), whatever the anchors are.</summary>
    public void SetSize(int axis, float length)
    {
        var delta = sizeDelta;
        delta[axis] = length - ParentSize[axis] * (anchorMax[axis] - anchorMin[axis]);
        SizeDelta = delta;
    }

    internal Vector2 ParentSize => (Parent as RectTransform)?.Size ?? Vector2.Zero;

    protected override void Place()
    {
        if (!IsStale) return;
        var above = (Parent as RectTransform)?.Rect ?? default;
        size = above.Size * (anchorMax - anchorMin) + sizeDelta;
        var at = above.Min + above.Size * (anchorMin + (anchorMax - anchorMin) * pivot) + anchoredPosition;
        PlaceAt(at.X, at.Y);
    }

    protected override void MoveTo(Vector3 position)
    {
        var now = LocalPosition;
        AnchoredPosition += new Vector2(position.X - now.X, position.Y - now.Y);
        if (position.Z != now.Z) base.MoveTo(LocalPosition with { Z = position.Z });
    }

    void SetOffsets(Vector2 min, Vector2 max)
    {
        SizeDelta = max - min;
        AnchoredPosition = min + sizeDelta * pivot;
    }

    void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        Changed();
    }
}
