using Engine.Interface;

namespace TolmCommon.Client;

/// <summary>
/// A list that may be much longer than the screen: its owner makes only the rows in sight and a few more, and is asked to move one
/// from one end to the other whenever the next one is needed. A spacer above the rows stands for those that went out of sight.
/// </summary>
public sealed class FluidDynamicScrollRect : FluidScrollRect
{
    public enum Direction
    {
        /// <summary>The last row moves to the top and becomes the one before the first.</summary>
        Up,

        /// <summary>The first row moves to the end and becomes the one after the last.</summary>
        Down,
    }

    float itemHeight, minBufferHeight = 1;
    int minItem, maxItem, lastEntryIndex;

    /// <summary>The spacers of two columns that scroll together; a list of one column needs only the first.</summary>
    public LayoutElement? OffsetBuffer1 { get; set; }

    public LayoutElement? OffsetBuffer2 { get; set; }

    /// <summary>Rows kept ready above and below those in sight.</summary>
    public int ItemBufferSize { get; set; }

    public Action<Direction>? Acquire { get; set; }

    /// <summary>Hears every frame how far up the list stands, 0 to 1.</summary>
    public Action<float>? UpdateCallback { get; set; }

    /// <summary>How many rows the owner has to make, if there are that many.</summary>
    public int RowsNeeded => minItem;

    float ContentHeight => Content?.Size.Y ?? 0;
    float ScrollableHeight => ContentHeight - Viewport.Size.Y;
    float NormalizedItemHeight => itemHeight / ScrollableHeight;

    /// <summary>The content must have the height of all rows and the least spacer by now.</summary>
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

    /// <summary>Between which positions of the list some rows are in sight.</summary>
    public (float Top, float Range, float Size) GetPinRange(int low, int high, int offset)
    {
        var size = NormalizedItemHeight;
        if (ContentHeight < Viewport.Size.Y) return (1, 1, size);
        var top = Clamp01(1 - (minBufferHeight / ScrollableHeight + size * (low - offset) - size));
        var range = Math.Clamp(Clamp01(1 - low) * Viewport.Size.Y / ScrollableHeight, 0, Clamp01(size * (maxItem - high)))
            + Clamp01(top - size * (high - low));
        return (top, range, size);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        VerticalNormalizedPosition = 1;
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        var position = VerticalNormalizedPosition;
        if (minItem <= maxItem) Follow(position);
        UpdateCallback?.Invoke(Clamp01(position));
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
