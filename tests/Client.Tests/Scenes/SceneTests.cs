/*
 * Holds the fixture that gives a test a clean engine, and the tests of component callbacks, frame
 * tasks, transforms and ray casts. SceneFixture resets the host before and after each test and
 * gathers logged errors; a test that provokes some on purpose has to clear the list before it
 * ends. The callback tests attach Diary components, which write into one shared list of pages.
 * Read joins and empties that list, so a comparison covers only what happened since it was last
 * emptied.
 */
using System.Numerics;
using Engine;
using Engine.Graphics;
using TolmCommon.Core;

namespace Client.Tests.Scenes;

/// <summary>Gives each test an empty scene, and fails on logged errors that the test didn't expect.</summary>
public abstract class SceneFixture : IDisposable
{
    protected List<string> Errors { get; } = [];

    protected SceneFixture()
    {
        Host.Reset();
        Screen.Resize(1920, 1080);
        Log.Written += Listen;
    }

    public virtual void Dispose()
    {
        // The reset comes before Listen is removed, so errors logged while the scene is torn down
        // still count. The removal comes before the assertion, because a failed assertion throws
        // and would leave this fixture subscribed.
        Host.Reset();
        Log.Written -= Listen;
        Assert.Empty(Errors);
        GC.SuppressFinalize(this);
    }

    void Listen(LogSeverity severity, string text, string stack)
    {
        if (severity >= LogSeverity.Error) Errors.Add(text);
    }
}

public class SceneTests : SceneFixture
{
    sealed class Diary(List<string> pages, string name) : Component
    {
        public Action? Waking, Enabling, Updating;

        protected override void OnWake() => Write("wake", Waking);
        protected override void OnEnable() => Write("enable", Enabling);
        protected override void OnStart() => Write("start", null);
        protected override void OnUpdate() => Write("update", Updating);
        protected override void OnLateUpdate() => Write("late", null);
        protected override void OnDisable() => Write("disable", null);
        protected override void OnDestroy() => Write("destroy", null);

        void Write(string what, Action? then)
        {
            // The page is written before the delegate runs, so a callback that throws or
            // rearranges the scene has already left its mark, ahead of the pages it sets off.
            pages.Add($"{name} {what}");
            then?.Invoke();
        }
    }

    readonly List<string> pages = [];

    Diary Write(string name) => new(pages, name);

    string Read()
    {
        var read = string.Join(", ", pages);
        pages.Clear();
        return read;
    }

    [Fact]
    public void CallbacksRunInsideTheCallThatCausesThem()
    {
        var root = new SceneObject("root");
        root.SetActive(false);
        var child = new SceneObject("child");
        root.Add(child);
        child.With(Write("a"), Write("b"));
        child.Components[1].Enabled = false;
        Assert.Equal("", Read());

        root.SetActive(true);
        Assert.Equal("a wake, a enable, b wake", Read());
        Host.Frame(0.1f);
        Assert.Equal("a start, a update, a late", Read());

        child.Components[1].Enabled = true;
        Assert.Equal("b enable", Read());
        // b is hidden again before a frame has passed, so its start is still due and comes with
        // the next frame in which it is active. a has started already and doesn't start twice.
        root.SetActive(false);
        Assert.Equal("a disable, b disable", Read());
        root.SetActive(true);
        Host.Frame(0.1f);
        Assert.Equal("a enable, b enable, b start, a update, b update, a late, b late", Read());

        // Destroying disables at once but leaves the objects alive until the next frame has run.
        // Then the components are destroyed in reverse order, b before a.
        Scene.Destroy(root);
        Assert.True(child.IsAlive());
        Assert.Equal("a disable, b disable", Read());
        Host.Frame(0.1f);
        Assert.Equal("b destroy, a destroy", Read());
        Assert.False(child.IsAlive());
    }

    [Fact]
    public void WhoSwitchesItselfOffWhileWakingIsNeverEnabled()
    {
        var shy = Write("shy");
        shy.Waking = () => shy.Enabled = false;
        var hidden = Write("hidden");
        // Hiding the whole object while it wakes also holds back "beside", the next component on
        // it, which then doesn't even wake.
        hidden.Waking = () => hidden.SceneObject.SetActive(false);
        new SceneObject().With(shy);
        new SceneObject().With(hidden, Write("beside"));
        Assert.Equal("shy wake, hidden wake", Read());
    }

    [Fact]
    public void CallbacksMayTurnTheTreeUpsideDown()
    {
        var root = new SceneObject("root");
        root.SetActive(false);
        SceneObject[] children = [new("0"), new("1"), new("2"), new("3")];
        root.Add(children);
        var mover = Write("0");
        // This runs in the middle of the walk over the children. 0 moves to the end and must not
        // be visited twice, 1 leaves the root but still wakes, and 2 is hidden before its turn and
        // stays silent.
        mover.Enabling = () =>
        {
            children[0].Transform.SetAsLastSibling();
            children[1].Transform.SetParent(null);
            children[2].SetActive(false);
        };
        children[0].With(mover);
        children[1].With(Write("1"));
        children[2].With(Write("2"));
        children[3].With(Write("3"));

        root.SetActive(true);
        Assert.Equal("0 wake, 0 enable, 1 wake, 1 enable, 3 wake, 3 enable", Read());

        var last = Write("last");
        // The tree is destroyed from an update inside it, while the frame is still running. Only
        // child 1, which moved out earlier, is left as a root.
        last.Updating = () => Scene.DestroyNow(root);
        root.With(last);
        Host.Frame(0.1f);
        Assert.Equal([children[1]], Scene.Roots);
    }

    [Fact]
    public void AFailingCallbackIsLoggedAndStopsNobody()
    {
        var bad = Write("bad");
        bad.Updating = () => throw new InvalidOperationException("broken");
        new SceneObject("faulty").With(bad);
        new SceneObject().With(Write("good"));
        Read();
        Host.Frame(0.1f);
        Assert.Equal("bad start, good start, bad update, good update, bad late, good late", Read());
        bad.Updating = () => throw new InvalidOperationException("broken otherwise");
        Host.Frame(0.1f);
        Assert.Collection(Errors, first => Assert.Contains("faulty", first), second => Assert.EndsWith("broken otherwise", second));
        Errors.Clear();
    }

    [Fact]
    public void TasksWaitOnTheirOwnClockAndEndWithTheirOwner()
    {
        var owner = new SceneObject().Add(Write("owner"));
        // At half speed a frame of 0.6 s moves game time by 0.3. After two frames 1.2 real seconds
        // are over but only 0.6 game seconds, so the real wait of 1 has ended and the game wait
        // has not.
        GameTime.Scale = 0.5f;
        owner.Start(Steps("game", Wait.Seconds(1)));
        owner.Start(Steps("real", Wait.RealSeconds(1)));
        owner.Start(Steps("frame", Wait.Frame));
        owner.Start(Steps("end", Wait.FrameEnd));
        FrameTasks.After(null, Wait.Seconds(1.5f), () => pages.Add("nobody's"));
        Read();
        Assert.Equal("", Read());
        Host.Frame(0.6f);
        // Diary pages contain a space and the task names don't, so the filter leaves only the
        // tasks.
        Assert.Equal("frame, end", string.Join(", ", pages.Where(page => !page.Contains(' '))));
        pages.Clear();
        Host.Frame(0.6f);
        Assert.Contains("real", pages);
        Assert.DoesNotContain("game", pages);

        // Hiding the owner ends its tasks. The next frame adds 1 game second, 1.6 in all, which is
        // past both the 1 and the 1.5 waited for, yet only the task without an owner reports.
        owner.SceneObject.SetActive(false);
        pages.Clear();
        Host.Frame(2);
        Assert.Equal("nobody's", Read());

        IEnumerator<Wait> Steps(string name, Wait wait)
        {
            yield return wait;
            pages.Add(name);
        }
    }

    [Fact]
    public void TheWorldIsLeftHandedAndPlacesConvertBothWays()
    {
        var turned = Vector3.Transform(Vector3.UnitZ, Maths.Euler(0, 90, 0));
        Assert.True(Maths.Nearly(Vector3.UnitX, turned), $"{turned}");

        var parent = new SceneObject("parent").Transform;
        parent.LocalPosition = new(10, 0, 0);
        parent.LocalScale = new(-2, 1, 1);
        parent.LocalEulerAngles = new(0, 0, 90);
        var child = new SceneObject("child").Transform;
        child.Position = new(3, 4, 5);
        child.SetParent(parent, Keep.World);
        Assert.True(Maths.Nearly(new(3, 4, 5), child.Position), $"{child.Position}");
        Assert.True(Maths.Nearly(new(1, 2, 3), parent.PointToLocal(parent.PointToWorld(new(1, 2, 3)))));
        Assert.True(parent.LossyScale.X < 0);

        // A scale of zero has no inverse; the conversion must still give a finite number instead
        // of infinity or NaN.
        parent.LocalScale = new(1, 1, 0);
        Assert.True(float.IsFinite(parent.PointToLocal(new(1, 2, 3)).Z));
    }

    [Fact]
    public void RaysMeetTheNearestActiveThingOfTheirLayersHoweverFlat()
    {
        var camera = new SceneObject("camera").Add(new Camera { Aspect = 16 / 9f });
        camera.Transform.Position = new(0, 0, -100);
        var flat = Put("flat", new BoxCollider { Size = new(32, 20, 0) }, 50, 8);
        var ball = Put("ball", new SphereCollider { Radius = 5 }, 20, 3);
        flat.Transform.LocalScale = new(-1, 1, 1);

        var ahead = camera.RayThrough(Screen.Size / 2);
        // The camera stands at z -100 and the near side of the ball at 20 - 5 = 15, hence 115.
        Assert.Equal(
            ("ball", 115f), (Colliders.Cast(ahead)!.Value.SceneObject.Name, MathF.Round(Colliders.Cast(ahead)!.Value.Distance, 2)));
        Assert.Equal("flat", Colliders.Cast(ahead, 1 << 8)!.Value.SceneObject.Name);
        ball.SetActive(false);
        Assert.Equal(new(0, 0, 50), Colliders.Cast(ahead)!.Value.Point);
        Assert.Null(Colliders.Cast(camera.RayThrough(new(Screen.Width * 0.9f, Screen.Height / 2f))));

        static SceneObject Put(string name, Collider collider, float z, int layer)
        {
            var thing = new SceneObject(name) { Layer = layer }.With(collider);
            thing.Transform.Position = new(0, 0, z);
            return thing;
        }
    }
}
