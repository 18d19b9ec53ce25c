/*
 * Checks scrolling: glides started by code, rows pinned to an edge, pages turned by dragging, the
 * scrollbar, and lists inside lists. The constructor builds one list for each test, with 600 of
 * its 1000 units hidden, and writes "arrived" to Heard when a scroll finishes. A vertical position
 * of 1 is the top and 0 the bottom, while screen heights count upwards. Tests send pointer input
 * through Pass and then read positions or the order of what was heard.
 */
using System.Numerics;
using Engine;
using Engine.Input;
using TolmCommon.Client;
using ScrollDirection = TolmCommon.Client.FluidScrollRect.ScrollDirection;
using SnapDirection = TolmCommon.Client.FluidDirectionalScrollRect.SnapDirection;

namespace Client.Tests.Widgets;

public class ScrollTests : WidgetTest
{
    /// <summary>Ten rows of 100 units in a window of 600 x 400.</summary>
    readonly FluidScrollRect list;

    /// <summary>
    /// Needs the canvas, which WidgetTest.Start makes before this body runs.
    /// </summary>
    public ScrollTests()
    {
        var rows = Enumerable.Range(0, 10).Select(i => Ui.Tray(600, 100).Named($"{i}")).ToArray();
        list = Add(Ui.Scroll(spacing: 0, items: rows).Sized(600, 400)).Part<FluidScrollRect>();
        list.OnScrollFinishedEvent.AddListener(() => Heard.Add("arrived"));
    }

    [Fact]
    public void AListGlidesWhereItIsSentLast()
    {
        list.ScrollToPosition(ScrollDirection.Vertical, 0, 0.5f);
        Pass(0.26f);
        // 13 frames of 0.02 s are 0.26 s of an even 0.5 s glide from 1 to 0: 1 - 0.26 / 0.5 =
        // 0.48.
        Assert.Equal(0.48f, list.VerticalNormalizedPosition, 0.03f);
        // A new target replaces the glide under way, which then never reports its arrival; the
        // next glide starts from where the list stands.
        list.ScrollToPosition(ScrollDirection.Vertical, 1, 0.5f);
        Pass(1);
        Assert.Equal(1, list.VerticalNormalizedPosition);
        list.ScrollToPosition(ScrollDirection.Vertical, 0.5f, 0);
        Pass(0.02f);
        Assert.Equal((0.5f, false), (list.VerticalNormalizedPosition, list.Scrolling));
        // One arrival comes from the glide to 1 and one from the jump with duration 0, which is
        // done after a single frame.
        Assert.Equal(["arrived", "arrived"], Heard);

        list.ScrollToPosition(ScrollDirection.Vertical, 0, 0.5f);
        // Switching the list off drops the running glide, so no third arrival follows.
        list.SceneObject.SetActive(false);
        list.SceneObject.SetActive(true);
        Pass(1);
        Assert.Equal(2, Heard.Count);
    }

    /// <summary>
    /// The row is 100 high in a window of 400, so pinned to the top its lower edge is at 300, and
    /// pinned to the bottom at 0.
    /// </summary>
    [Theory]
    [InlineData(true, 300)]
    [InlineData(false, 0)]
    public void APinnedRowStaysAtTheEdgeAndFindsItsWayBack(bool top, float height)
    {
        var row = list.SceneObject.Find("7")!.RectTransform;
        Pass(0.02f);
        if (top) list.PinElementToTop(row, 0.8f, 0.2f, () => Heard.Add("back"));
        else list.PinElementToBottom(row, 0.8f, 0.2f, () => Heard.Add("back"));
        // 0.5 lies between the limits 0.8 and 0.2, where the row is held at the edge; 0.9 and 0
        // below lie outside them.
        list.VerticalNormalizedPosition = 0.5f;
        Pass(0.02f);
        Assert.Equal(new Rect(0, height, 600, 100), Local(row));

        list.VerticalNormalizedPosition = 0.9f;
        Pass(0.02f);
        // Back in the list, the row must regain its old place among its siblings, or the rows
        // would change order.
        Assert.Equal((list.Content, 7), (row.Parent, row.SiblingIndex));
        list.VerticalNormalizedPosition = 0;
        Pass(0.02f);
        // At the bottom the window shows units 600 to 1000 from the top. Row 7 ends at 800, which
        // is 200 above the window's lower edge.
        Assert.Equal(new Rect(0, 200, 600, 100), Local(row));
        Assert.Equal(["back"], Heard);

        Rect Local(RectTransform element) => element.ScreenRect with { Y = element.ScreenRect.Y - list.RectTransform.ScreenRect.Y };
    }

    [Fact]
    public void ALongDragTurnsThePageOnceUntilItIsLetGo()
    {
        var pages = Add(Ui.Scroll(vertical: false, items: [Ui.Tray(600, 300), Ui.Tray(600, 300)]), 900);
        var (content, viewport) = (pages.Part<FluidScrollRect>().Content, pages.Part<FluidScrollRect>().Viewport);
        // The plain scroll rect has to be gone at once, since the directional one takes over its
        // content and viewport on the same object.
        Scene.DestroyNow(pages.Part<FluidScrollRect>());
        var book = pages.Add(new FluidDirectionalScrollRect { Content = content, Viewport = viewport, Vertical = false, DistToSnap = 50 });
        Assert.True(book.AddAction(SnapDirection.Right, false, () => Heard.Add("turn"), () => Heard.Add("turned")));
        // A direction holds one action; a second for the same side is refused.
        Assert.False(book.AddAction(SnapDirection.Right, false));

        Drag(pages, -30);
        Pass(0.5f);
        Assert.Empty(Heard);
        // Four steps of 15 make 60, past the snap distance of 50, where the earlier 30 fell short.
        // The first callback comes during the drag, the second after the page has glided into
        // place.
        Drag(pages, -15, -15, -15, -15);
        Assert.Equal(["turn"], Heard);
        Pass(1);
        Assert.Equal(1, book.HorizontalNormalizedPosition);
        book.ScrollToPosition(ScrollDirection.Horizontal, 0, 0.1f);
        Pass(1);
        // Scrolling by code runs neither callback.
        Assert.Equal(["turn", "turned"], Heard);
        // The drag passes 50 at its second step and goes on to 90, yet the page turns just once.
        Drag(pages, -30, -30, -30);
        Pass(1);
        Assert.Equal(["turn", "turned", "turn", "turned"], Heard);
    }

    [Fact]
    public void TheBarBesideAListMovesItAndIsOnlyThereWhileSomethingIsHidden()
    {
        var bar = Add(Ui.Scrollbar(list.SceneObject).At(600, 0, 16, 400)).RectTransform;
        // The bar was made after the list had started, so the list is enabled anew with the bar in
        // place.
        list.SceneObject.SetActive(false);
        list.SceneObject.SetActive(true);
        Pass(0.02f);
        var (grip, way) = (bar.SceneObject.Find("grip")!, bar.ScreenRect.Size.Y);
        // The grip's share of the bar is the visible share of the content: 400 / 1000.
        Assert.Equal(0.4f * way, grip.RectTransform.ScreenRect.Size.Y, 1f);

        var at = grip.RectTransform.ScreenRect.Center;
        Pass(0.02f, InputEvent.Move(at), InputEvent.Press(at));
        Pass(0.02f, InputEvent.Move(at - new Vector2(0, 0.3f * way)));
        Pass(0.02f, InputEvent.Release(at - new Vector2(0, 0.3f * way)));
        // The grip can travel 0.6 of the bar, so moving it by 0.3 is half the way.
        Assert.Equal(0.5f, list.VerticalNormalizedPosition, 0.03f);

        list.SceneObject.Sized(600, 1000);
        Pass(0.02f);
        Assert.False(grip.ActiveSelf);
    }

    [Fact]
    public void AListInWhichNothingIsHiddenLetsTheOneAroundItMove()
    {
        var inner = Ui.Scroll(spacing: 0, items: [Ui.Tray(400, 50)]).Sized(600, 100);
        inner.Transform.SetParent(list.Content);
        inner.Transform.SetAsFirstSibling();
        // Without inertia the list stays where the drag leaves it, so the passing second cannot
        // blur the result.
        list.Inertia = false;
        Pass(0.02f);

        var at = inner.RectTransform.ScreenRect.Center;
        Pass(0.02f, InputEvent.Move(at), InputEvent.Press(at));
        Pass(0.02f, InputEvent.Move(at + new Vector2(0, 15)));
        Pass(0.02f, InputEvent.Move(at + new Vector2(0, 30)));
        Pass(1, InputEvent.Release(at + new Vector2(0, 30)));
        var dragged = list.VerticalNormalizedPosition;
        // The inner list makes the content 1100 high, 700 of it hidden; a drag of 30 leads to
        // about 1 - 30 / 700 = 0.96.
        Assert.InRange(dragged, 0.9f, 0.99f);

        // The inner list has moved with the drag, so its centre is read again.
        at = inner.RectTransform.ScreenRect.Center;
        Pass(0.02f, InputEvent.Move(at), InputEvent.Wheel(at, -1));
        Pass(1);
        Assert.True(list.VerticalNormalizedPosition < dragged - 0.1f);
    }

    /// <summary>
    /// Adds up the steps, one per frame, and lets go where the last one ended.
    /// </summary>
    static void Drag(SceneObject piece, params float[] steps)
    {
        var at = piece.RectTransform.ScreenRect.Center;
        Pass(0.02f, InputEvent.Move(at), InputEvent.Press(at));
        foreach (var step in steps) Pass(0.02f, InputEvent.Move(at += new Vector2(step, 0)));
        Pass(0.02f, InputEvent.Release(at));
    }
}
