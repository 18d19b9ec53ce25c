/*
 * Checks long lists that move a few row objects about instead of having one for each entry. The
 * tests set the scroll position, let frames pass, and work out from it where a row with a given
 * number must lie. One list comes from the gallery template; List builds others with a chosen
 * height and number of entries, whose rows carry their entry as name. The last test scrolls and
 * paints without allowing any allocation.
 */
using System.Globalization;
using Engine;
using Engine.Interface;
using TolmCommon.Client;

namespace Client.Tests.Widgets;

/// <summary>A thousand rows of 86 units in a window of 800; only 13 of them have objects.</summary>
public class LongListTests : WidgetTest
{
    /// <summary>
    /// The height from one row to the next, with the gap in it: the row itself has 76.
    /// </summary>
    const int RowHeight = 86, Spacing = 10;

    readonly FluidDynamicScrollRect list;
    readonly SceneObject column;

    public LongListTests()
    {
        var page = Templates.Copy(Templates.Find("GalleryLongList")!, Canvas.Transform);
        (list, column) = (page.Part<FluidDynamicScrollRect>(), page.Find("column")!);
        Pass(0.04f);
    }

    [Fact]
    public void RowsAreUsedAgainAndAlwaysInTheirPlace()
    {
        // Compared again at the end: scrolling may reorder these objects but neither make nor drop
        // one.
        var rows = column.Transform.Children.ToHashSet();
        foreach (var position in (float[])[0.99f, 0.3f, 0, 0.6f, 1, 0.0001f, 0.9999f])
        {
            list.VerticalNormalizedPosition = position;
            Pass(0.04f);
            // The way to scroll is 86,001 - 800 = 85,201. At 0.3 some 59,640.7 have passed; row
            // 694 begins at 693 * 86 = 59,598, so its top lies 42.7 above the window's.
            var (window, passed) = (list.RectTransform.ScreenRect, (1 - position) * (RowHeight * 1000 + 1 - 800));
            var shown = column.Transform.Children.Skip(1)
                .Select(row => (row.SceneObject.RectTransform.ScreenRect, Place: PlaceOf(row.SceneObject)))
                .ToArray();
            Assert.All(shown, row => Assert.Equal(window.Max.Y + passed - (row.Place - 1) * RowHeight, row.ScreenRect.Max.Y, 0.1f));
            // No hole at either end: at the bottom, at most the gap between two rows may be open.
            Assert.True(shown[0].ScreenRect.Max.Y >= window.Max.Y - 1 && shown[^1].ScreenRect.Y <= window.Y + Spacing + 1);
        }
        Assert.Equal(rows, column.Transform.Children.ToHashSet());
    }

    [Fact]
    public void ALineBetweenRowsKeepsItsRoomWhileTheListMoves()
    {
        const int above = 10, high = 42;
        var (scroll, rows) = List(800, 50);
        var line = Ui.New("line").With(new LayoutElement { PreferredHeight = high });
        rows.Divide(line, above);
        var moved = scroll.Part<FluidDynamicScrollRect>();
        // The line takes 860 to 902. At 0.75 about 888 units have passed, so the window's edge
        // cuts through it, and entry 9 above must still have its object.
        foreach (var position in (float[])[1, 0.8f, 0.77f, 0.5f, 0, 0.75f, 1])
        {
            moved.VerticalNormalizedPosition = position;
            Pass(0.04f);
            var (window, passed) = (moved.RectTransform.ScreenRect, (1 - position) * (50 * RowHeight + high + Spacing + 1 - 800));
            var shown = RowsOf(scroll);
            Assert.All(shown, row =>
            {
                var entry = int.Parse(row.SceneObject.Name, CultureInfo.InvariantCulture);
                // Entries from 10 on are pushed down by the line and its gap, 52 in all, so entry
                // 10 begins at 912 and not at 860.
                var lower = entry * RowHeight + (entry < above ? 0 : high + Spacing);
                Assert.Equal(window.Max.Y + passed - lower, row.SceneObject.RectTransform.ScreenRect.Max.Y, 0.1f);
            });
            Assert.True(shown[0].SceneObject.RectTransform.ScreenRect.Max.Y >= window.Max.Y);
            Assert.True(shown[^1].SceneObject.RectTransform.ScreenRect.Y <= window.Y + Spacing + 1);
        }
    }

    [Fact]
    public void AWindowThatGrowsHigherThanItsListShowsAllRows()
    {
        var (scroll, _) = List(700, 12);
        Pass(0.04f);
        // Twelve rows need 1032, more than 700 but less than 1200, so the grown window has to
        // bring in rows that had no object before.
        scroll.Sized(500, 1200);
        Pass(0.04f);
        Assert.Equal(Enumerable.Range(0, 12).Select(entry => $"{entry}"), RowsOf(scroll).Select(row => row.SceneObject.Name));
    }

    (SceneObject Scroll, LongRows<LayoutElement> Rows) List(float high, int entries)
    {
        var template = Templates.Make("row", () => Ui.New("row").With(new LayoutElement { PreferredHeight = RowHeight - Spacing }));
        var scroll = new Ui().LongList(Spacing).Sized(500, high).Centered();
        Canvas.Add(scroll);
        Pass(0.04f);
        var rows = new LongRows<LayoutElement>(scroll, template.Part<LayoutElement>());
        rows.Show([.. Enumerable.Range(0, entries)], (row, entry) => row.SceneObject.Name = $"{entry}");
        return (scroll, rows);
    }

    /// <summary>
    /// The column holds other children too, such as the line; a name that begins with a digit marks
    /// a row.
    /// </summary>
    static Transform[] RowsOf(SceneObject scroll) =>
        [.. scroll.Find("column")!.Transform.Children.Where(row => char.IsDigit(row.SceneObject.Name[0]))];

    static int PlaceOf(SceneObject row) => int.Parse(row.Text.Text["Player ".Length..], CultureInfo.InvariantCulture);

    [Fact]
    public void NothingIsAllocatedWhileTheListMoves()
    {
        var drawn = new DrawList();
        // A first round lets caches and buffers grow, so that what is measured is the steady
        // state.
        Move(1);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Move(2);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Move(int rounds)
        {
            for (var i = 0; i < rounds * 200; i++)
            {
                // Moves from 1 down to 0.602 in 200 steps and then jumps back, so both small steps
                // and a long leap are covered.
                list.VerticalNormalizedPosition = 1 - i % 200 * 0.002f;
                Host.Frame(0.02f);
                Engine.Interface.Canvas.Paint(drawn);
            }
        }
    }
}
