using Engine.Interface;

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

    /// <summary>The spacer above the rows.</summary>
    public LayoutElement? Spacer { get; set; }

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
        Spacer?.MinimumHeight = Math.Max(Spacer.MinimumHeight + change, minBufferHeight);
    }

    static float Clamp01(float value) => Math.Clamp(value, 0, 1);
}
