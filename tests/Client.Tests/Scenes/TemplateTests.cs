/*
 * Checks how templates are built and copied, and in which order the parts of a frame run. Build
 * makes a small row whose component points at a label below it, and the woken list shows when a
 * row wakes. The template itself must stay asleep, while its copies wake as soon as they are
 * active in the scene. The last test lets every stage of a frame write into one list.
 */
using Engine;
using Engine.Animation;
using Engine.Interface;

namespace Client.Tests.Scenes;

public class TemplateTests : SceneFixture
{
    sealed class Row : Component
    {
        public Label? Caption;
        public List<string>? Woken;

        /// <summary>
        /// Reads the label's text through the reference, so waking a copy before its references are
        /// set would throw instead of adding a page.
        /// </summary>
        protected override void OnWake() => Woken!.Add(Caption!.Text);
    }

    readonly List<string> woken = [];

    SceneObject Build()
    {
        var caption = new SceneObject("caption", new RectTransform()).With(new Label { Text = "Lantern" });
        var row = new SceneObject("anything", new RectTransform()).With(new Row { Caption = caption.Get<Label>(), Woken = woken });
        row.RectTransform.SizeDelta = new(300, 80);
        return row.Add(caption);
    }

    [Fact]
    public void ATemplateIsReadAndMeasuredButNeverLives()
    {
        var template = Templates.Make("Row", Build);
        Host.Frame(0.1f);
        Assert.Empty(woken);
        Assert.Null(Scene.Find("Row"));
        Assert.Equal(300, template.RectTransform.Size.X);
        Assert.True(template.GetBelow<Label>()!.PreferredWidth > 50);
    }

    [Fact]
    public void ACopyWakesWholeInsideTheCallWithItsOwnReferences()
    {
        var template = Templates.Make("Row", Build);
        var row = Templates.Copy(template.Get<Row>()!);
        Assert.Equal("Row(Clone)", row.SceneObject.Name);
        Assert.Equal(template, row.SceneObject.Template);
        // The reference to the label must lead into the copy, not back to the template. The Woken
        // list, in contrast, is still the test's own, or the next check would find it empty.
        Assert.Same(row.SceneObject.GetBelow<Label>(), row.Caption);
        Assert.NotSame(template.GetBelow<Label>(), row.Caption);
        Assert.Equal(["Lantern"], woken);

        var hidden = new SceneObject("hidden");
        hidden.SetActive(false);
        Templates.Copy(template, hidden.Transform);
        // Under a hidden parent the copy exists but sleeps, so the count stays at 1 until the
        // parent is shown.
        Assert.Single(woken);
        hidden.SetActive(true);
        Assert.Equal(2, woken.Count);
    }

    [Template("Broken")]
    public static SceneObject BuildBroken() => throw new InvalidOperationException("no picture");

    [Fact]
    public void ATemplateThatCannotBeBuiltIsNamedOnceAndMissing()
    {
        Assert.Null(Templates.Find("Broken"));
        // Asking again gives null again but must not log a second error; the unknown name below
        // follows the same rule.
        Assert.Null(Templates.Find("Broken"));
        Assert.Contains("Broken", Assert.Single(Errors));
        for (var i = 0; i < 2; i++) Assert.Null(Templates.Find("NoSuchTemplate"));
        Assert.Contains("NoSuchTemplate", Errors[1]);
        Assert.Equal(2, Errors.Count);
        Errors.Clear();
    }

    [Fact]
    public void AFrameRunsInItsOrder()
    {
        var told = new List<string>();
        var thing = new SceneObject("thing");
        // The clip calls Speak by its name at time 0, so renaming that method means changing this
        // string too.
        thing.With(new Speaker { Told = told }, new Animator(new AnimatorState("State", new Clip().At(0, "Speak", "animator"))));
        var doomed = new SceneObject("doomed").Add(new Speaker { Told = told, Dying = true });
        thing.Components[0].Start(Steps());
        Host.Renderer = new Teller(told);
        Scene.Destroy(doomed.SceneObject);
        Host.Frame(0.1f);
        // Taken out before the assertion, so that a failed comparison doesn't leave the teller in
        // the host.
        Host.Renderer = null;
        Assert.Equal(["update", "task", "animator", "late", "destroyed", "drawn", "frame end"], told);

        IEnumerator<Wait> Steps()
        {
            yield return Wait.Frame;
            told.Add("task");
            yield return Wait.FrameEnd;
            told.Add("frame end");
        }
    }

    sealed class Teller(List<string> told) : IRenderer
    {
        public void Draw() => told.Add("drawn");
    }

    /// <summary>
    /// The living speaker tells of updates and the dying one only of its destruction, so each entry
    /// in the list has a single source.
    /// </summary>
    sealed class Speaker : Component
    {
        public required List<string> Told;
        public bool Dying;

        public void Speak(string words) => Told.Add(words);

        protected override void OnUpdate()
        {
            if (!Dying) Speak("update");
        }

        protected override void OnLateUpdate()
        {
            if (!Dying) Speak("late");
        }

        protected override void OnDestroy()
        {
            if (Dying) Speak("destroyed");
        }
    }
}
