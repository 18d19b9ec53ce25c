/*
 * Builds the scrolled widgets: columns, rows, grids, a list for very many rows, a scrollbar and a
 * button that opens a list of choices. A scrolled widget keeps its elements below an object named
 * "content" and hands it, with a scroll control, to Scrolled, which anchors it, clips it with a
 * viewport and connects both to the control. ItemList, ItemGrid and Choice start without elements;
 * they give their control a pool made from a template. Scrollbar attaches itself to a list that
 * has already been built.
 */
using System.Numerics;
using Engine;
using Engine.Graphics;
using Engine.Interface;

namespace TolmCommon.Client;

public sealed partial class Ui
{
    /// <summary>A scrolled column or row. More elements can be added to the object named "content".</summary>
    public SceneObject Scroll(bool vertical = true, float spacing = 16, params ReadOnlySpan<SceneObject> items) =>
        Scrolled(new FluidScrollRect(), vertical, Line(vertical, spacing, items));

    /// <summary>The same with any arrangement of the elements.</summary>
    public SceneObject Scroll(LayoutGroup arrangement, bool vertical = true) => Scrolled(
        new FluidScrollRect(), vertical,
        New("content").With(arrangement, new ContentFitter { FitsHeight = vertical, FitsWidth = !vertical }));

    /// <summary>Elements that share the room there is, and are only scrolled when that isn't enough for all.</summary>
    public SceneObject ScrollIfNeeded(LayoutGroup arrangement, bool vertical) =>
        Scrolled(new FluidScrollRect(), vertical, New("content").With(arrangement, new RoomFitter(vertical)));

    /// <summary>A row of elements that can be dragged out of it, all made from one template.</summary>
    public SceneObject ItemList(Func<SceneObject> item, float spacing = 16)
    {
        // The pool is made from this component, so it is added here and the caller's function only
        // has to draw the piece.
        var template = Templates.Make("item", () => item().With(new FluidScrollListItem()));
        return Scrolled(
            new FluidScrollList { listItemPool = new(template.Part<FluidScrollListItem>()) },
            vertical: false,
            Line(vertical: false, spacing));
    }

    /// <summary>The same in several rows of equal cells.</summary>
    public SceneObject ItemGrid(Func<SceneObject> item, Vector2 cell, Vector2 spacing, int rows)
    {
        var template = Templates.Make("item", () => item().With(new FluidScrollListItem()));
        // The number of rows is fixed, so more elements make the grid wider: 7 elements in 2 rows
        // take 4 columns.
        return Scrolled(
            new FluidScrollList { listItemPool = new(template.Part<FluidScrollListItem>()) },
            vertical: false,
            New("content").With(
                new GridLayoutGroup
                {
                    CellSize = cell, Spacing = spacing, Constraint = GridConstraint.FixedRowCount, ConstraintCount = rows,
                    Alignment = TextAlignment.Left,
                },
                new ContentFitter { FitsWidth = true, FitsHeight = false }));
    }

    /// <summary>A list for thousands of rows, which <see cref="LongRows{T}"/> makes.</summary>
    public SceneObject LongList(float spacing = 0)
    {
        // Must stay the column's first child: whatever minimum height the list control gives it
        // pushes the rows below it down. It starts at 0.
        var spacer = New("spacer").Sized(0, 0);
        var column = New("column").Filling().Add(spacer).With(new VerticalLayoutGroup { Spacing = spacing, StretchesAcross = true });
        var list = new FluidDynamicScrollRect { OffsetBuffer1 = spacer.Add(new LayoutElement { MinimumHeight = 0 }) };
        return Scrolled(list, vertical: true, New("content").Add(column));
    }

    /// <summary>A narrow bar that shows and changes the position of a scrolled list.</summary>
    public SceneObject Scrollbar(SceneObject scroll)
    {
        var handle = Part("grip", catchesTouches: true);
        var bar = New("scrollbar").Sized(16, 300).With(new FluidImage { Color = Color.Clear }).Add(handle);
        scroll.Part<ScrollRect>().VerticalScrollbar = bar.Add(new FluidScrollbar { Handle = handle.RectTransform });
        return bar;
    }

    /// <summary>Shows the selected text of a list. When it is pressed, the others appear around it.</summary>
    public SceneObject Choice(float width = 376, int visible = 5)
    {
        const float height = 72;
        // Measured on a page of 1920 x 1080: the arrow begins 52 units before the right edge and,
        // being 36 wide, ends 16 before it. The word's right margin of 60 keeps clear of it.
        var arrow = Icon("arrow", 36).At(Hang.R, 1920 - 52, 540 - 21);
        arrow.Transform.LocalEulerAngles = new(0, 0, -90);
        var button = Block("night", New("content").Add(Word("", 30, TextAlignment.Left).Filling(22, 0, 60, 0), arrow)).Filling();
        // Lies over the button but under the list, because it is added between them. A press
        // beside the list lands here, while the entries can still be reached.
        var outside = New("outside").Sized(8000, 8000).Centered().With(new FluidImage { Color = Color.Clear }, new FluidButton()).Hidden();

        // Without spacing, a whole number of entries fits: 5 of 72 units make 360.
        var list = Scroll(spacing: 0).Named("list").Sized(width, height * visible).Centered().Hidden();
        // The viewport is already in the list, so each piece is moved behind it. The last one
        // moved ends up furthest back: shadow, panel, viewport.
        foreach (var below in (SceneObject[])[Part("panel-plain", catchesTouches: true), Shadow()])
        {
            list.Add(below);
            below.Transform.SetAsFirstSibling();
        }
        var template = Templates.Make("entry", () => Choosable(width, height));
        return New("choice").Sized(width, height).Add(button, outside, list).With(new FluidPopupList
        {
            scrollRect = list.Part<FluidScrollRect>(), activationButton = button.Button, closeButton = outside.Button,
            itemPool = new(template.Part<FluidPopupListItem>()), maxVisibleElements = visible,
        });
    }

    static SceneObject Choosable(float width, float height)
    {
        var ui = new Ui();
        var word = ui.Word("", 30, TextAlignment.Left).Filling(22, 0, 22, 0);
        var mark = Box("#35508F", 12).Filling(5, 3, 5, 3);
        // The clear image lets the entire row be pressed, not only its letters. The mark comes
        // first so that it lies behind the word.
        var entry = New("entry").Sized(width, height).With(new FluidImage { Color = Color.Clear }).Add(mark, word);
        var button = entry.Add(new FluidButton());
        return entry.With(new FluidPopupListItem { text = word.Text, button = button, mark = mark });
    }

    static SceneObject Line(bool vertical, float spacing, params ReadOnlySpan<SceneObject> items)
    {
        var content = New("content").Add(items);
        content.Add<LayoutGroup>(vertical
            ? new VerticalLayoutGroup { Spacing = spacing, StretchesAcross = true }
            : new HorizontalLayoutGroup { Spacing = spacing, Alignment = TextAlignment.Left });
        // Only the scrolled direction grows with the elements; the other one is stretched by the
        // anchors that Scrolled sets.
        return content.With(new ContentFitter { FitsHeight = vertical, FitsWidth = !vertical });
    }

    static SceneObject Scrolled(FluidScrollRect control, bool vertical, SceneObject content)
    {
        var rect = content.RectTransform;
        // A column hangs from the top edge at full width and grows downwards, with anchors (0, 1)
        // to (1, 1). A row starts at the left edge at full height, with (0, 0) to (0, 1). The size
        // of zero adds nothing to the stretched side.
        rect.Pivot = rect.AnchorMin = new(0, vertical ? 1 : 0);
        (rect.AnchorMax, rect.SizeDelta, rect.AnchoredPosition) = (new(vertical ? 1 : 0, 1), default, default);
        var viewport = New("viewport").Filling().Add(content).With(new Mask());
        (control.Content, control.Viewport, control.Horizontal, control.Vertical) = (rect, viewport.RectTransform, !vertical, vertical);
        return New("scroll").Sized(600, 400).With(new FluidImage { Color = Color.Clear }).Add(viewport).With(control);
    }
}
