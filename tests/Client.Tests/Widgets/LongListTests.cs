using System.Globalization;
using Engine;
using Engine.Interface;
using TolmCommon.Client;

namespace Client.Tests.Widgets;

/// <summary>A thousand rows of 86 units in a window of 800; only 13 of them have objects.</summary>
public class LongListTests : WidgetTest
{
    const int RowHeight = 86;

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
        var rows = column.Transform.Children.ToHashSet();
        foreach (var position in (float[])[0.99f, 0.3f, 0, 0.6f, 1, 0.0001f, 0.9999f])
        {
            list.VerticalNormalizedPosition = position;
            Pass(0.04f);
            var (window, passed) = (list.RectTransform.ScreenRect, (1 - position) * (RowHeight * 1000 + 1 - 800));
            var shown = column.Transform.Children.Skip(1)
                .Select(row => (row.SceneObject.RectTransform.ScreenRect, Place: PlaceOf(row.SceneObject)))
                .ToArray();
            Assert.All(shown, row => Assert.Equal(window.Max.Y + passed - 1 - (row.Place - 1) * RowHeight, row.ScreenRect.Max.Y, 0.1f));
            Assert.True(shown[0].ScreenRect.Max.Y >= window.Max.Y - 1 && shown[^1].ScreenRect.Y <= window.Y);
        }
        Assert.Equal(rows, column.Transform.Children.ToHashSet());
    }

    static int PlaceOf(SceneObject row) => int.Parse(row.Text.Text["Player ".Length..], CultureInfo.InvariantCulture);

    [Fact]
    public void NothingIsAllocatedWhileTheListMoves()
    {
        var drawn = new DrawList();
        Move(1);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Move(2);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Move(int rounds)
        {
            for (var i = 0; i < rounds * 200; i++)
            {
                list.VerticalNormalizedPosition = 1 - i % 200 * 0.002f;
                Host.Frame(0.02f);
                Engine.Interface.Canvas.Paint(drawn);
            }
        }
    }
}
