/*
 * Adds listeners under an owner, ends the owner or one phase of its life, and checks which still
 * answer. Hear sends through every channel used here and returns the answers in order. The small
 * classes at the end only add listeners and never remove them, so their silence afterwards comes
 * from the ownership alone.
 */
using Client.Tests.Widgets;
using Engine;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnClient.FirstTimeUserExperience;

namespace Client.Tests.Layouts;

/// <summary>Listeners that have an owner leave with it, or with the part of its life in which they were added.</summary>
public class ListeningTests : WidgetTest
{
    [Fact]
    public void AServiceHearsNothingFromItsEndOn()
    {
        GameComponentFactory.Instance.CreateComponent<Service>();
        Assert.Equal("knock signal bus frame", Hear());

        GameComponentFactory.Instance.DestroyComponent<Service>();
        Assert.Equal("", Hear());
    }

    [Fact]
    public void APartOfTheSceneHearsWhileItRunsAndWhileItExists()
    {
        var part = new SceneObject().Add<Part>();
        Assert.Equal("wake enable", Hear());

        // The second time round shows listeners piling up: one left over from the first would give
        // "enable" twice.
        for (var times = 0; times < 2; times++)
        {
            // Switching off ends only what was added in OnEnable; what was added in OnWake lasts
            // until the object is destroyed.
            part.SceneObject.SetActive(false);
            Assert.Equal("wake", Hear());
            part.SceneObject.SetActive(true);
            Assert.Equal("wake enable", Hear());
        }

        Scene.DestroyNow(part.SceneObject);
        Assert.Equal("", Hear());
    }

    /// <summary>
    /// Three spans lie within each other: from Init to Deinit, from push to pop, and from show to
    /// hide. A cover on top ends only the innermost, so "init push" remains, and popping the cover
    /// brings the other two answers back.
    /// </summary>
    [Fact]
    public void AScreenHearsWhileItIsToBeSeenWhileItIsOnAStackAndWhileItExists()
    {
        var stack = new FluidLayoutStack();
        var screen = new SceneObject().Add<Page>();
        var cover = new SceneObject().Add<Cover>();
        screen.Init();
        screen.SceneObject.SetActive(false);
        Assert.Equal("init", Hear());

        for (var times = 0; times < 2; times++)
        {
            stack.PushLayout(screen);
            Assert.Equal("init push show shown", Hear());
            stack.PushLayout(cover);
            Assert.Equal("init push", Hear());
            stack.PopLayout();
            Assert.Equal("init push show shown", Hear());
            stack.PopLayout();
            Assert.Equal("init", Hear());
        }

        stack.PushLayout(screen);
        // The screen is still shown and on the stack here, so Deinit must end all three spans at
        // once.
        screen.Deinit();
        Assert.Equal("", Hear());
    }

    [Fact]
    public void ALessonHearsForItsTriggersWhileTheyAreWatchedAndForAStepUntilThatIsDoneOrStopped()
    {
        var triggers = new FTUETutorialElementTriggerSet { Triggers = [new Trigger()] };
        triggers.Init();
        Assert.Equal("trigger", Hear());
        triggers.Deinit();
        Assert.Equal("", Hear());

        var step = new Step();
        // The same step runs twice, once completed and once aborted, and either end must silence
        // it.
        foreach (var end in (Action[])[step.Finish, step.Abort])
        {
            step.Run();
            Assert.Equal("step", Hear());
            end();
            Assert.Equal("", Hear());
        }
    }

    /// <summary>
    /// Clears the list first, so each call tells only who is listening now. The order of sending
    /// fixes the order of the words: knock, signal, bus, then frame.
    /// </summary>
    string Hear()
    {
        Heard.Clear();
        Knock.SendMessage(Heard);
        Service.Rang.Send(Heard);
        EventManager.Instance.SendEvent(new Call(Heard));
        // The frame listener gets no argument, so the list reaches it through this static
        // property, which must be set before the frame runs.
        Service.FrameHeard = Heard;
        Frames();
        return string.Join(' ', Heard);
    }

    sealed class Knock : StaticBaseEvent<Knock, List<string>>;

    sealed class Call(List<string> heard) : GameEvent
    {
        public List<string> Heard => heard;
    }

    sealed class Service : IGameComponent
    {
        public static readonly Signal<List<string>> Rang = new();

        public static List<string> FrameHeard { get; set; } = [];

        public void Create()
        {
            Knock.AddListener(this, heard => heard.Add("knock"));
            Rang.Add(this, heard => heard.Add("signal"));
            EventManager.Instance.AddListener<Call>(this, call => call.Heard.Add("bus"));
            GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.Update, () => FrameHeard.Add("frame"));
        }
    }

    sealed class Part : Component
    {
        /// <summary>
        /// Both methods pass the same owner; the moment of adding decides how long each listener
        /// stays.
        /// </summary>
        protected override void OnWake() => Knock.AddListener(this, heard => heard.Add("wake"));
        protected override void OnEnable() => Knock.AddListener(this, heard => heard.Add("enable"));
    }

    sealed class Page : FluidLayout
    {
        protected override void InitViews() => Knock.AddListener(this, heard => heard.Add("init"));
        protected override void OnPush() => Knock.AddListener(this, heard => heard.Add("push"));
        protected override void OnShowBegin() => Knock.AddListener(this, heard => heard.Add("show"));
        protected override void OnShowEnd() => Knock.AddListener(this, heard => heard.Add("shown"));
    }

    sealed class Cover : FluidLayout;

    sealed class Trigger : FTUETrigger
    {
        public override void Init() => Knock.AddListener(this, heard => heard.Add("trigger"));
    }

    sealed class Step : FTUECommand
    {
        public override void Run() => Knock.AddListener(this, heard => heard.Add("step"));
        /// <summary>
        /// Lets the test complete the step from outside.
        /// </summary>
        public void Finish() => Complete();
    }
}
