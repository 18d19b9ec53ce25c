/*
 * Drives animators by hand through Host.Frame and checks which states, clip events and poses
 * result. State handlers and a component called by clip events write to the shared list "told",
 * which Read joins and empties, so each reading covers just what happened since the last one. The
 * other tests look at local positions and angles instead. Frame lengths are chosen against the
 * clip lengths, so changing one without the other changes what a test proves.
 */
using Engine;
using Engine.Animation;
using Engine.Graphics;

namespace Client.Tests.Scenes;

public class AnimatorTests : SceneFixture
{
    sealed class Told(List<string> told, string name) : StateHandler
    {
        public Action? Ended;

        public override void OnEnter(Animator animator) => told.Add($"{name} enters");
        public override void OnExit(Animator animator) => told.Add($"{name} leaves");

        public override void OnUpdate(Animator animator, float normalizedTime)
        {
            // Passes through on updates at or beyond the end, so a state that stays active would
            // report its end again on a later update.
            if (normalizedTime < 1) return;
            told.Add($"{name} ended");
            Ended?.Invoke();
        }
    }

    readonly List<string> told = [];

    string Read()
    {
        var read = string.Join(", ", told);
        told.Clear();
        return read;
    }

    /// <summary>
    /// Covers a clip with no length, and a frame of 5 s that is far longer than its clip of 0.2 s.
    /// </summary>
    [Theory]
    [InlineData(0, 0.1f)]
    [InlineData(0.2f, 5)]
    public void ATriggerSetWhileShowingReachesItsEndHoweverShortTheClipOrLongTheFrame(float length, float frame)
    {
        var shown = new Told(told, "show");
        var layout = new SceneObject("layout");
        layout.SetActive(false);
        var animator = layout.Add(new Animator(
            new AnimatorState("Hidden"),
            new AnimatorState("Show", new Clip(length)) { Handlers = [shown] })
        { Anytime = [new("Show") { On = "Show" }] });
        shown.Ended = () => layout.SetActive(false);

        animator.SetTrigger("Show");
        layout.SetActive(true);
        Host.Frame(frame);
        // The trigger set while the layout was inactive must be forgotten: the state is still
        // Hidden, and the reading below contains a single entry.
        Assert.True(animator.IsIn("Hidden"));

        animator.SetTrigger("Show");
        // Ended deactivates the layout at the first update that reaches the end, so the frames
        // left over cannot add a second "show ended".
        for (var i = 0; i < 3; i++) Host.Frame(frame);
        Assert.Equal("show enters, show ended", Read());

        layout.SetActive(true);
        Host.Frame(frame);
        Assert.True(animator.IsIn("Hidden"));
    }

    [Fact]
    public void APoseFollowsAParameterInPlaceOfTime()
    {
        var card = new SceneObject("card");
        // The empty path keys the animator's own object. Y runs from 0 to 90 while the moment goes
        // from 0 to 1, so a Pull of 0.5 gives 45.
        var pulled = new Clip().Move("", y: Curve.Linear(0, 0, 1, 90));
        var animator = card.Add(new Animator(new AnimatorState("Pulled", pulled) { MomentParameter = "Pull" }));

        animator.SetFloat("Pull", 0.5f);
        // Nine frames of 0.2 s make 1.8 s, enough to run past the last key if time still drove the
        // pose.
        for (var frame = 0; frame < 9; frame++) Host.Frame(0.2f);
        Assert.Equal(45, card.Transform.LocalPosition.Y, 3);

        animator.SetFloat("Pull", 0);
        Host.Frame(0.2f);
        Assert.Equal(0, card.Transform.LocalPosition.Y, 3);
    }

    [Theory]
    [InlineData(true, 12)]
    [InlineData(false, 3)]
    public void AFigureOutOfSightMovesSeldomButDoesAllElse(bool seen, int movements)
    {
        var (heard, moved, before) = (0, 0, 0f);
        var (skin, hand) = (new JointedRenderer(), new SceneObject("hand"));
        // The event is called by method name on a component beside the animator, while the path
        // "hand" leads to a child.
        var wave = new Clip { Loops = true }.Move("hand", x: Curve.Linear(0, 0, 1, 100)).At(0.5f, nameof(Ears.Hear));
        new SceneObject("figure").Add(hand).With(skin, new Ears(() => heard++), new Animator(new AnimatorState("Wave", wave)));
        Host.Frame(0.1f);

        for (var frame = 0; frame < 12; frame++)
        {
            // The stage counts as drawn in both rows, so only the skin's SeenIn, this frame or one
            // long past, makes the difference.
            World.Stage.DrawnIn = GameTime.Frame;
            skin.SeenIn = seen ? GameTime.Frame : -9;
            Host.Frame(0.1f);
            if (hand.Transform.LocalPosition.X != before) moved++;
            before = hand.Transform.LocalPosition.X;
        }

        // Out of sight the hand moves in 3 of 12 frames, yet the event at 0.5 is heard once either
        // way; the 1.3 s run in total end before it would come round again at 1.5.
        Assert.Equal((movements, 1), (moved, heard));
    }

    sealed class Ears(Action heard) : Component
    {
        public void Hear() => heard();
    }

    [Fact]
    public void HiddenWithItsCanvasAnAnimatorGoesOnWhereItWas()
    {
        var canvas = new SceneObject("canvas");
        var layout = new SceneObject("layout");
        canvas.Add(layout);
        var animator = layout.Add(new Animator(
            new AnimatorState("Idle") { Ways = [new("Show") { On = "Show" }] },
            new AnimatorState("Show", new Clip(1)) { Handlers = [new Told(told, "show")] }));
        animator.SetTrigger("Show");
        Host.Frame(0.1f);
        Host.Frame(0.6f);
        // At most 0.7 s of the 1 s clip have run here. The 10 s spent hidden must not count, and
        // the 0.5 s afterwards finish the clip only if it resumes instead of starting over.
        canvas.SetActive(false);
        Host.Frame(10);
        Assert.Equal("show enters", Read());
        Assert.Equal(-1, animator.CurrentTag);
        canvas.SetActive(true);
        Host.Frame(0.5f);
        Assert.Equal("show ended", Read());
    }

    [Fact]
    public void ADeathLeadsToTheStateThatIsKnownByItsTag()
    {
        var figure = new SceneObject("figure").Add(new Animator(
            new AnimatorState("Idle", new Clip(1) { Loops = true }),
            new AnimatorState("Death", new Clip(0.5f)) { Ways = [new("Gone") { AtEnd = true }] },
            new AnimatorState("Gone") { Tag = "Destroy" }));
        figure.Play(NameHasher.Of("Death"));
        // An unknown name must leave the state that was just asked for in place.
        figure.Play("no such state");
        Host.Frame(0.3f);
        Host.Frame(0.3f);
        // Two frames make 0.6 s, more than the clip's 0.5, and the state must still be Death; the
        // next two leave time for the way out to be taken.
        Assert.True(figure.IsIn("Death"));
        Host.Frame(0.3f);
        Host.Frame(0.3f);
        Assert.Equal(NameHasher.Of("Destroy"), figure.CurrentTag);
    }

    /// <summary>
    /// Offers one method with a text, one with a number and one with neither, the three forms in
    /// which the clip below calls by name. "Nobody" matches none of them and must do no harm.
    /// </summary>
    sealed class Voice(List<string> told) : Component
    {
        public void PlayAudio(string clip) => told.Add(clip);
        public void Count(int number) => told.Add($"{number}");
        public void Cheer() => told.Add("cheer");
    }

    [Fact]
    public void EveryClipEventThatPassesCallsItsOperation()
    {
        var clip = new Clip(1) { Loops = true }.At(0, "PlayAudio", "step").At(0.5f, "Count", number: 3).At(0.9f, "Cheer")
            .At(0.9f, "Nobody");
        new SceneObject().With(new Voice(told), new Animator(new AnimatorState("Walk", clip)));
        // The first frame shows the clip at 0 without advancing it. The second reaches 0.95 and
        // passes 0.5 and 0.9; the third reaches 2.15 and passes 1, 1.5, 1.9 and 2, hence two
        // steps.
        Host.Frame(0.1f);
        Assert.Equal("step", Read());
        Host.Frame(0.95f);
        Assert.Equal("3, cheer", Read());
        Host.Frame(1.2f);
        Assert.Equal("step, 3, cheer, step", Read());
    }

    [Fact]
    public void ClipsWriteOnlyWhatTheyKeyAndBlendOutOfTheLastPose()
    {
        var (turret, arm) = (new SceneObject("turret"), new SceneObject("arm"));
        var root = new SceneObject("root");
        root.Add(turret);
        turret.Add(arm);
        var animator = root.Add(new Animator(
            new AnimatorState("Rest", new Clip(1).Turn("arm", z: Curve.Constant(0))) { Ways = [new("Lift") { On = "lift", Blend = 1 }] },
            new AnimatorState("Lift", new Clip(1).Turn("turret/arm", z: Curve.Constant(90)))));
        // Neither clip keys the turret itself, so this angle must outlast both states and the
        // blend.
        turret.Transform.LocalEulerAngles = new(0, 45, 0);
        Host.Frame(0.1f);
        animator.SetTrigger("lift");
        Host.Frame(0.1f);
        Host.Frame(0.5f);
        // Half of the 1 s blend has passed, so the arm is midway between 0 and 90; another 0.6 s
        // complete it.
        Assert.Equal(45, arm.Transform.LocalEulerAngles.Z, 0.1f);
        Host.Frame(0.6f);
        Assert.Equal(90, arm.Transform.LocalEulerAngles.Z, 0.1f);
        Assert.Equal(45, turret.Transform.LocalEulerAngles.Y, 0.1f);
    }
}
