/*
 * Drives a layout stack through seeded random steps and checks after each round that only the top
 * layout, and pages grouped with another, can still be seen. TestMenu supplies the canvas and
 * stack, and Make builds templates that differ in how they are shown and hidden. Steps overlap
 * with running transitions because the waits between them are short; a longer wait at the end of
 * the round lets everything settle before the checks. The stack carries over from round to round
 * until it is emptied.
 */
using Client.Tests.Scenes;
using Client.Tests.Widgets;
using Engine;
using Engine.Input;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Core;

namespace Client.Tests.Layouts;

/// <summary>Opens and closes layouts in random order, also while others are still being shown or hidden.</summary>
public class LayoutOrderTests : WidgetTest
{
    static readonly (int Width, int Height)[] Sizes = [(1920, 1080), (1280, 720), (1440, 1080), (2560, 1080)];

    /// <summary>
    /// Has to stand above Templated, since static fields are initialised in textual order and the
    /// page "Second" takes this one into its group.
    /// </summary>
    static readonly SceneObject Badge = Templates.Make("Badge", () => Ui.Group(Ui.Badge("1")).With(new Page()));

    static readonly Page[] Templated =
    [
        Make("Plain", FluidLayoutTransitionType.None),
        Make("Window", FluidLayoutTransitionType.Animation),
        Make("Hasty", FluidLayoutTransitionType.Animation, immediate: true),
        Make("Coded", FluidLayoutTransitionType.Code),
        Make("Second", FluidLayoutTransitionType.Animation),
        Make("Empty", FluidLayoutTransitionType.Animation),
    ];

    TestMenu menu = null!;

    protected override void End()
    {
        GameComponentFactory.Instance.DestroyComponent(menu);
        base.End();
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void NoOrderLeavesTheStackStandingOrAnythingBehind(int seed)
    {
        menu = GameComponentFactory.Instance.CreateComponent<TestMenu>();
        var stack = menu.Stack;
        var chance = new Random(seed);
        for (var round = 0; round < 150; round++)
        {
            // The whole round is drawn beforehand, so a failure can list all its steps. Next(10)
            // must match the number of Step values. Waits run from 0 to 0.22 seconds; with 0 the
            // next step comes before any time has passed.
            var steps = Enumerable.Range(0, 8)
                .Select(_ => (Step: (Step)chance.Next(10), Of: chance.Next(Templated.Length), Wait: chance.Next(12)))
                .ToArray();
            foreach (var (step, of, wait) in steps)
            {
                Do(step, of);
                Pass(wait * 0.02f);
            }
            Pass(0.6f);

            var told = $"seed {seed}, round {round}: {string.Join(", ", steps)}";
            Assert.True(
                stack.TopLayout is null or { IsInShownState: true, IsRunning: true }, $"{stack.TopLayout} is not to be seen after {told}");
            // Layouts lower on the stack may stay loaded but must be hidden. Grouped pages are
            // exempt, as they are shown along with another page and are never the stack's top
            // themselves.
            Assert.All(menu.LoadedLayouts, layout =>
                Assert.True(
                    layout is Page { Grouped: true } || layout == stack.TopLayout || layout.IsInHiddenState,
                    $"{layout} is still there after {told}"));
            // A resize may have come in the middle of a transition, so the top layout must again
            // be centred and fill the screen, to within a tenth of a unit.
            if (stack.TopLayout is { } top)
            {
                Assert.True(
                    (top.RectTransform.ScreenRect.Center - Screen.Size / 2).Length() < 0.1f
                    && (top.RectTransform.ScreenRect.Size - Screen.Size).Length() < 0.1f,
                    told);
            }
            // Rounds 0, 10, 20 and so on also empty the stack, after which no layout, child object
            // or running task may remain.
            if (round % 10 != 0) continue;

            stack.PopAllLayouts();
            Pass(0.6f);
            Assert.Empty(menu.LoadedLayouts);
            Assert.Empty(menu.SafeAreaRoot(0).Transform.Children);
            Assert.Equal(0, RunningTasks.Count);
        }

        // A step whose condition fails matches no case and does nothing, so a layout already on
        // the stack is not pushed a second time.
        void Do(Step step, int of)
        {
            var loaded = menu.GetLoadedLayout(Templated[of]);
            var isOnStack = loaded is not null && stack.IsLayoutOnStack(loaded);
            switch (step)
            {
                case Step.Push when !isOnStack: stack.PushLayout(Load()); break;
                case Step.Pop: stack.PopLayout(); break;
                case Step.Replace when !isOnStack: stack.PopOneAndPushLayout(Load()); break;
                case Step.ReplaceAll: stack.PopAllAndPushLayout(Load()); break;
                case Step.GoBackTo when loaded is not null: stack.PopLayoutsUntil(loaded); break;
                case Step.Clear: stack.PopAllLayouts(); break;
                case Step.Escape: Pass(0.02f, InputEvent.Down(Key.Escape), InputEvent.Up(Key.Escape)); break;
                case Step.Press: Click(menu.SafeAreaRoot(0)); break;
                case Step.PressTwice:
                    Click(menu.SafeAreaRoot(0), menu.SafeAreaRoot(0));
                    Click(menu.SafeAreaRoot(0));
                    break;
                // The page index also picks the size: of the six indexes, 4 and 5 wrap round to
                // sizes 0 and 1.
                case Step.Resize: Screen.Resize(Sizes[of % Sizes.Length].Width, Sizes[of % Sizes.Length].Height); break;
            }

            // Takes the copy that is still loaded, even one just being hidden, so that a closing
            // page can be shown again halfway.
            FluidLayout Load() => loaded ?? menu.LoadLayoutFromTemplate(Templated[of]);
        }
    }

    [Fact]
    public void APageThatClosesItselfAtOnceLeavesThoseBelowAsTheyWere()
    {
        menu = GameComponentFactory.Instance.CreateComponent<TestMenu>();
        var (hidden, seen, empty) = (Load("Plain"), Load("Window"), Load("Empty"));
        menu.Stack.PushLayout(hidden);
        menu.Stack.PushLayout(seen);
        // Without the call to hide, "Window" stays visible under "Empty", which closes itself as
        // its showing begins. "Window" must then still be shown and "Plain" below it still hidden.
        menu.Stack.PushLayout(empty, callHide: false);
        Pass(0.6f);
        Assert.Equal((false, true, false), (hidden.IsInShownState, seen.IsInShownState, empty.SceneObject.ActiveSelf));

        Page Load(string name) => menu.LoadLayoutFromTemplate(Array.Find(Templated, page => page.SceneObject.Name == name)!);
    }

    enum Step { Push, Pop, Replace, ReplaceAll, GoBackTo, Clear, Escape, Press, PressTwice, Resize }

    static Page Make(string name, FluidLayoutTransitionType type, bool immediate = false) => Templates.Make(name, () =>
    {
        var page = new Page { transitionType = type, ignoreSafeArea = true, groupedLayouts = name == "Second" ? [Badge.Part<Page>()] : [] };
        page.showAnimTransition.immediate = immediate;
        var button = Ui.Button("blue", name).Centered();
        button.Button.Clicked.Add(page.Close);
        return Ui.Group(Ui.Cover("#000000"), button.Named("window"))
            .With(new CanvasGroup(), Motions.Transitions(Motions.WindowIn, Motions.WindowOut), page);
    }).Part<Page>();

    sealed class Page : FluidLayout
    {
        /// <summary>
        /// Seconds until a page of type Code ends its transition. Both the start of showing and of
        /// hiding set it anew; otherwise the next transition would end at its first update.
        /// </summary>
        float left;

        public bool Grouped => SceneObject.Template == Badge;

        /// <summary>A page that has nothing to show closes itself at once.</summary>
        protected override void OnShowBegin()
        {
            left = 0.1f;
            if (SceneObject.Template?.Name == "Empty") Close();
        }

        protected override void OnHideBegin() => left = 0.1f;

        protected override void OnUpdate()
        {
            // The type is tested first, so time runs only for Code pages. The update doesn't know
            // which way the page is going and therefore finishes both.
            if (transitionType != FluidLayoutTransitionType.Code || (left -= GameTime.Delta) > 0) return;
            FinishShowLayout();
            FinishHideLayout();
        }

        protected override bool OnBackButtonPressed()
        {
            Close();
            return true;
        }
    }

    sealed class TestMenu : FluidMenu<int, int>
    {
        public FluidLayoutStack Stack { get; private set; } = null!;

        public override void Create()
        {
            base.Create();
            // The canvas comes first, as the layouts are then assigned to it and the stack is
            // created for them.
            CreateCanvasFromTemplate(
                0, Templates.Make("Canvas", () => new SceneObject("", new RectTransform()).With(new Canvas(), new CanvasScaler())));
            SetCanvasForLayouts(0, 0);
            Stack = CreateStack(0);
            CreateGroup(0);
        }
    }
}
