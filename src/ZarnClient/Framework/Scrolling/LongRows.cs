using Engine;
using Engine.Interface;

namespace TolmCommon.Client;

/// <summary>The rows of a long list. Only those in sight exist; they show other entries while the list moves.</summary>
public sealed class LongRows<T> where T : Component
{
    readonly FluidDynamicScrollRect list;
    readonly FluidViewPool<T> pool;
    readonly Transform column;
    readonly float spacing, step;

    /// <summary>From the top.</summary>
    readonly List<T> rows = [];

    Action<T, int> fill = (_, _) => { };
    SceneObject? line;
    int count, first, entriesAboveLine;
    float window;

    /// <param name="list">Made by <see cref="Ui.LongList"/>.</param>
    /// <param name="template">The row, which says how high it wants to be.</param>
    public LongRows(SceneObject list, T template)
    {
        (this.list, pool, column) = (list.Part<FluidDynamicScrollRect>(), new(template), list.Find("column")!.Transform);
        spacing = column.SceneObject.Part<VerticalLayoutGroup>().Spacing;
        step = template.SceneObject.Part<LayoutElement>().PreferredHeight + spacing;
        (this.list.ItemBufferSize, this.list.Acquire, this.list.UpdateCallback) = (2, Move, _ => FitWindow());
    }

    /// <summary>From one row to the next, and between them.</summary>
    public float Step => step;

    public float Spacing => spacing;

    float LineHeight => line is null ? 0 : line.Part<LayoutElement>().PreferredHeight + spacing;

    /// <param name="stays">Whether a list of the same length stays where it is. Otherwise it begins at the top.</param>
    public void Show<TEntry>(IReadOnlyList<TEntry> entries, Action<T, TEntry> fill, bool stays = false)
    {
        stays &= entries.Count == count;
        (count, this.fill) = (entries.Count, (row, entry) => fill(row, entries[entry]));
        if (stays)
        {
            Refresh();
            return;
        }
        line?.SetActive(false);
        line = null;
        Begin();
        list.ResetPositions();
    }

    public void Clear() => Show<object>([], (_, _) => { });

    /// <summary>Shows the entries again, because something about them has changed.</summary>
    public void Refresh()
    {
        for (var row = 0; row < rows.Count; row++) fill(rows[row], first + row);
    }

    /// <summary>Draws a line between two entries. It is lower than a row.</summary>
    public void Divide(SceneObject by, int entriesAbove)
    {
        (line, entriesAboveLine) = (by, entriesAbove);
        line.Transform.SetParent(column);
        Begin();
    }

    /// <summary>Shows the entry in the middle, if there are enough others around it. The list begins with a whole row.</summary>
    public void ScrollTo(int entry)
    {
        var rowsAbove = MathF.Round(entry - (list.Viewport.Size.Y - step) / 2 / step);
        var (above, hidden) = (rowsAbove * step, list.Content!.Size.Y - list.Viewport.Size.Y);
        if (hidden > 0) list.VerticalNormalizedPosition = 1 - Math.Clamp(above / hidden, 0, 1);
    }

    /// <returns>0 if all of the entry is in sight, less if it lies further up, more if it lies further down.</returns>
    public int SideOf(int entry)
    {
        const float barely = 2;
        var hidden = Math.Max(0, list.Content!.Size.Y - list.Viewport.Size.Y);
        var top = entry * step + (entry >= entriesAboveLine ? LineHeight : 0) - hidden * (1 - list.VerticalNormalizedPosition);
        return top < -barely ? -1 : top + step - spacing > list.Viewport.Size.Y + barely ? 1 : 0;
    }

    /// <summary>A higher window needs more rows.</summary>
    void FitWindow()
    {
        if (list.Viewport.Size.Y != window) Begin();
    }

    /// <summary>Makes the rows for the first entries. The list then moves them to where it is.</summary>
    void Begin()
    {
        window = list.Viewport.Size.Y;
        list.Content!.SizeDelta = list.Content.SizeDelta with { Y = count * step + LineHeight + 1 };
        list.Init(step, 0);
        pool.ReleaseAll();
        rows.Clear();
        first = 0;
        for (var entry = 0; entry < Math.Min(count, list.RowsNeeded); entry++)
        {
            var row = pool.Acquire(column);
            fill(row, entry);
            rows.Add(row);
        }
        PlaceLine();
    }

    void Move(FluidDynamicScrollRect.Direction direction)
    {
        var isDown = direction == FluidDynamicScrollRect.Direction.Down;
        var (from, to) = isDown ? (0, rows.Count - 1) : (rows.Count - 1, 0);
        var row = rows[from];
        rows.RemoveAt(from);
        rows.Insert(to, row);
        first += isDown ? 1 : -1;
        if (isDown) row.Transform.SetAsLastSibling();
        else row.Transform.SiblingIndex = 1;
        fill(row, first + to);
        PlaceLine();
    }

    /// <summary>Once the line has left the list at the top, the rows keep its room free.</summary>
    void PlaceLine()
    {
        var rowsAbove = entriesAboveLine - first;
        column.SceneObject.RectTransform.OffsetMax = new(0, line is not null && rowsAbove < 0 ? spacing - LineHeight : spacing);
        if (line is null) return;
        line.SetActive(rowsAbove >= 0 && rowsAbove <= rows.Count);
        line.Transform.SetAsLastSibling();
        if (rowsAbove >= 0 && rowsAbove < rows.Count) line.Transform.SiblingIndex = rows[rowsAbove].Transform.SiblingIndex;
    }
}
