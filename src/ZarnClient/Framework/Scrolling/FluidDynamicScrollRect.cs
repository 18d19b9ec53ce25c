using Engine.Interface;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>
/// A long list whose owner makes only the visible rows and a few more. When another row is needed, the owner is asked to move one from one
/// end to the other. A spacer above the rows replaces those that aren't visible any more. Whoever comes back to the list finds it where he
/// left it, unless its owner begins anew.
/// </summary>
public sealed class FluidDynamicScrollRect : FluidScrollRect
{
    public enum Direction
    {
        /// <summary>The last row moves to the top and shows the entry before the first.</summary>
        Up,

        /// <summary>The first row moves to the end and shows the entry after the last.</summary>
        Down,
    }

    float itemHeight, minBufferHeight = 1;
    int minItem, maxItem, lastEntryIndex;

    /// <summary>The spacers of two columns that scroll together. A list with one column needs only the first.</summary>
    public LayoutElement? OffsetBuffer1 { get; set; }

    public LayoutElement? OffsetBuffer2 { get; set; }

    /// <summary>The number of additional rows above and below the visible ones.</summary>
    public int ItemBufferSize { get; set; }

    public Action<Direction>? Acquire { get; set; }

    /// <summary>Called every frame with the vertical position of the list, from 0 to 1, before the rows follow it.</summary>
    public Action<float>? UpdateCallback { get; set; }

    /// <summary>How many rows the owner has to make, if there are that many entries.</summary>
    public int RowsNeeded => minItem;

    float ContentHeight => Content?.Size.Y ?? 0;
    float ScrollableHeight => ContentHeight - Viewport.Size.Y;
    float NormalizedItemHeight => itemHeight / ScrollableHeight;

    /// <summary>Before this call, the content must have the height of all rows and the smallest spacer.</summary>
    public void Init(float rowHeight, float leastSpacerHeight)
    {
        (itemHeight, minBufferHeight) = (rowHeight, Math.Max(leastSpacerHeight, 0));
        AdjustBufferHeight(float.NegativeInfinity);
        maxItem = (int)((ContentHeight - minBufferHeight) / rowHeight);
        minItem = lastEntryIndex = (int)(Viewport.Size.Y / rowHeight) + 2 * ItemBufferSize;
    }

    public void ResetPositions()
    {
        lastEntryIndex = minItem;
        Velocity = default;
        VerticalNormalizedPosition = 1;
    }

    /// <summary>The range of list positions at which some rows are visible.</summary>
    [Offered]
    public (float Top, float Range, float Size) GetPinRange(int low, int high, int offset)
    {
        var size = NormalizedItemHeight;
        if (ContentHeight < Viewport.Size.Y) return (1, 1, size);
        var top = Clamp01(1 - (minBufferHeight / ScrollableHeight + size * (low - offset) - size));
        var range = Math.Clamp(Clamp01(1 - low) * Viewport.Size.Y / ScrollableHeight, 0, Clamp01(size * (maxItem - high)))
            + Clamp01(top - size * (high - low));
        return (top, range, size);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        UpdateCallback?.Invoke(Clamp01(VerticalNormalizedPosition));
        if (itemHeight > 0 && minItem <= maxItem) Follow(VerticalNormalizedPosition);
    }

    void Follow(float position)
    {
        var row = NormalizedItemHeight;
        var limit = 1 - row * ItemBufferSize - minBufferHeight / ScrollableHeight;
        if (row * ItemBufferSize >= limit) return;
        var index = Math.Min(minItem + (int)((limit - Math.Clamp(position, 0, limit)) / row), maxItem);
        for (; lastEntryIndex > index; lastEntryIndex--) Recycle(Direction.Up, -itemHeight);
        for (; lastEntryIndex < index; lastEntryIndex++) Recycle(Direction.Down, itemHeight);
    }

    void Recycle(Direction direction, float height)
    {
        Acquire?.Invoke(direction);
        AdjustBufferHeight(height);
    }

    void AdjustBufferHeight(float change)
    {
        OffsetBuffer1?.MinimumHeight = Math.Max(OffsetBuffer1.MinimumHeight + change, minBufferHeight);
        OffsetBuffer2?.MinimumHeight = Math.Max(OffsetBuffer2.MinimumHeight + change, minBufferHeight);
    }

    static float Clamp01(float value) => Math.Clamp(value, 0, 1);
}
