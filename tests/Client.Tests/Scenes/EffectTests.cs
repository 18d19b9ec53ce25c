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
    public void ALessonWaitsForTheClipThatItPlays()
    {
        var ended = 0;
        FTUETutorialCommandComplete.AddListener(this, _ => ended++);
        new SceneObject("actor").With(new ClipPlayer(("bow", new Clip(1)), ("wave", new Clip(1))));
        new FTUECommandWaitForAnimation { AnimationClipName = "wave" }.Run();
        Pass(0.6f);
        Assert.Equal(0, ended);
        Pass(0.6f);
        Assert.Equal(1, ended);
        Listening.End(this);

        static void Pass(float seconds)
        {
            Host.Frame(seconds);
            GameLoopEventInvoker.Instance.InvokeEvent(UpdateEvent.Update, seconds);
        }
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 3)]
    public void SomeEffectsGoOnWhileTheGameStandsStill(bool goesOn, float height)
    {
        var sparks = new ParticleSystem { Burst = 1, Lifetime = 100, Speed = 1, Spread = 0 };
        var effect = new SceneObject("effect").With(sparks);
        if (goesOn) effect.Add(new PlayParticlesWhilePaused());
        Host.Frame(0);
        GameTime.Scale = 0;
        Host.Frame(1);
        Host.Frame(2);
        Assert.Equal(height, sparks.Particles[0].Position.Y, 0.01f);
    }
}
