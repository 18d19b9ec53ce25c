/*
 * Checks a thrown object's curve, the queue of requested clips and particles during a pause. The
 * tests are independent of one another; the last two advance time through Host.Frame and compare
 * what has ended or moved.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnClient;
using ZarnClient.FirstTimeUserExperience;

namespace Client.Tests.Scenes;

public class EffectTests : SceneFixture
{
    [Fact]
    public void SomethingThrownPassesItsPointsAndStaysAtTheLast()
    {
        // The points lie at 0, 1 and 2, on y = t(2 − t). Evaluate stops at the last one, while the
        // unbounded form goes on: at 3 it gives 3 × −1 = −3.
        var way = new ThreePointKinematicCurve(default, new(1, 1, 0), new(2, 0, 0));
        Assert.Equal(new Vector3(1, 1, 0), way.Evaluate(1));
        Assert.Equal(new Vector3(2, 0, 0), way.Evaluate(3));
        Assert.Equal(new Vector3(3, -3, 0), way.EvaluateUnbounded(3));
    }

    [Fact]
    public void AClipThatIsAskedForEndsBeforeTheNextAndLessonsWaitForIt()
    {
        List<string> ended = [];
        AnimationClipFinishedPlaying.AddListener(this, ended.Add);
        FTUETutorialCommandComplete.AddListener(this, _ => ended.Add("lesson"));
        var clips = new ClipPlayer(("bow", new Clip(1)), ("wave", new Clip(1)));
        new SceneObject("actor").With(clips, new PlayAnimationClip { myAnimation = clips });
        // The unknown clip must neither block the queue nor report an end; "wave" has to wait for
        // "bow".
        foreach (var clip in (string[])["nothing", "bow", "wave"]) PlayAnimationClipEvent.SendMessage(clip);
        for (var i = 0; i < 4; i++) Host.Frame(0.6f);
        Assert.Equal(["bow"], ended);
        new FTUECommandWaitForAnimation { AnimationClipName = "wave" }.Run();
        Host.Frame(0.6f);
        Assert.Equal(["bow"], ended);
        for (var i = 0; i < 3; i++) Host.Frame(0.6f);
        // Sorted, because the lesson and the clip's end may be reported in either order.
        Assert.Equal(["bow", "lesson", "wave"], ended.Order());
        Listening.End(this);
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 3)]
    public void SomeEffectsGoOnWhileTheGameStandsStill(bool goesOn, float height)
    {
        var sparks = new ParticleSystem { Burst = 1, Lifetime = 100, Speed = 1, Spread = 0 };
        var effect = new SceneObject("effect").With(sparks);
        if (goesOn) effect.Add(new PlayParticlesWhilePaused());
        // Lets the single particle appear without moving it. The 1 s and 2 s that follow at scale
        // 0 then lift it by 3 at speed 1, or not at all.
        Host.Frame(0);
        GameTime.Scale = 0;
        Host.Frame(1);
        Host.Frame(2);
        Assert.Equal(height, sparks.Particles[0].Position.Y, 0.01f);
    }
}
