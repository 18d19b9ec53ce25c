/*
 * Checks how views are made from templates, by a loader that fills one place and by a pool that
 * hands views out again. Both tests of the pool compare the views themselves, not their looks, to
 * show which one comes back.
 */
using Engine;
using TolmCommon.Client;

namespace Client.Tests.Widgets;

public class ViewTests : WidgetTest
{
    /// <summary>
    /// The name already ends in "(Clone)", so the test can see that the loader leaves just "Row".
    /// </summary>
    static readonly SceneObject Row = Templates.Make("Row(Clone)", () => Ui.Button("blue", "Row"));

    [Fact]
    public void APlaceIsFilledWhenItIsFirstSeenOrAskedFor()
    {
        var place = Add(Ui.Group().Sized(500, 80));
        var loader = place.Add(new FluidViewLoader { childViewTemplate = Row });
        Assert.Equal(("Row", place.RectTransform.ScreenRect), (loader.ChildView!.SceneObject.Name, loader.ChildView.ScreenRect));

        var hidden = Add(Ui.Group().Hidden()).Add(new FluidViewLoader { childViewTemplate = Row });
        // Asking with false only looks, while true makes the view. Showing the place later must
        // not make a second one.
        Assert.Null(hidden.GetChildView<FluidButton>(false));
        var button = hidden.GetChildView<FluidButton>(true);
        Assert.NotNull(button);
        hidden.SceneObject.SetActive(true);
        Assert.Equal(button, hidden.GetChildView<FluidButton>(true));

        // A place that already has a child keeps it as its view, and the template is not used.
        var drawn = Add(Ui.Group(Ui.Icon("gold"))).Add(new FluidViewLoader { childViewTemplate = Row });
        Assert.Equal("gold", drawn.ChildView?.SceneObject.Name);
    }

    [Fact]
    public void ViewsAreUsedAgainLastBackFirstOut()
    {
        var list = Add(Ui.Group()).Transform;
        var pool = new FluidViewPool<FluidButton>(Row.Button);
        var (first, second) = (pool.Acquire(list, row => row.SetText("First")), pool.Acquire(list));
        Assert.True(pool.Release(first) && pool.Release(second));
        // A view can go back once; a second release must return false, or the pool would hand it
        // out twice.
        Assert.False(pool.Release(first) || first.IsRunning);
        Assert.Equal([second, first], [pool.Acquire(list), pool.Acquire(list)]);
        // A view that is used again moves to the end of its parent's children.
        Assert.Equal(first.Transform, list.Children[^1]);
        Assert.Equal(2, pool.ReleaseAll());

        pool.Reset();
        Pass(0.02f);
        Assert.Empty(list.Children);
        Assert.NotEqual(first, pool.Acquire(list));
    }

    /// <summary>Goes back to its pool as soon as it is hidden, like a card that lands when its screen closes.</summary>
    sealed class Homing : Component
    {
        public FluidViewPool<Homing>? Pool;

        /// <summary>
        /// The template has no pool, so hiding it does nothing; a view gets its pool in the setup
        /// passed to Acquire.
        /// </summary>
        protected override void OnDisable() => Pool?.Release(this);
    }

    [Fact]
    public void ViewsMayGoBackByThemselvesWhileAllAreReleased()
    {
        var list = Add(Ui.Group()).Transform;
        var pool = new FluidViewPool<Homing>(Templates.Make("Homing", () => Ui.New("homing").With(new Homing())).Get<Homing>());
        var views = Enumerable.Range(0, 3).Select(_ => pool.Acquire(list, view => view.Pool = pool)).ToList();
        // Hiding each view calls Release again from inside ReleaseAll. Each must still be counted
        // and stored once.
        Assert.Equal(3, pool.ReleaseAll());
        // The last one stored comes out first, so reversing the order gives the views as first
        // acquired.
        Assert.Equal(views, Enumerable.Range(0, 3).Select(_ => pool.Acquire(list)).Reverse());
    }
}
