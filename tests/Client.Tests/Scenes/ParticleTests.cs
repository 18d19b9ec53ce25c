/*
 * Checks how a particle system ages, moves and reuses its slots. Both tests step time by hand with
 * Host.Frame and then read the particles by index. The fixture resets the scene around each test.
 */
using System.Numerics;
using Engine;
using Engine.Graphics;

namespace Client.Tests.Scenes;

public class ParticleTests : SceneFixture
{
    [Fact]
    public void ABurstFliesFadesAndEnds()
    {
        var thing = new SceneObject("burst");
        thing.Transform.LocalScale = new(-2, 2, 2);
        thing.Transform.Position = new(10, 0, 0);
        var system = thing.Add(new ParticleSystem
        {
            Burst = 5, Duration = 0.5f, Lifetime = 1, Speed = 3, Spread = 0, Size = 1, Gravity = 1,
        });
        Host.Frame(0.1f);
        Host.Frame(0.5f);
        Assert.Equal((5, false), (system.Count, system.IsEmitting));
        var (at, half, _) = system.Look(system.Particles[0]);
        // The height fits one step of 0.5 s: gravity 1 cuts speed 3 to 2.5, half a second of that
        // gives 1.25, and the scale of 2 doubles it.
        Assert.True(Vector3.Distance(at, new(10, 2.5f, 0)) < 0.01f, $"{at}");
        Assert.Equal(1, half);

        GameTime.Scale = 0;
        Host.Frame(10);
        Assert.True(system.IsAlive);
        system.Advance(0.6f);
        Assert.False(system.IsAlive);
    }

    [Fact]
    public void ThePlaceOfADeadParticleIsTakenByTheNextBorn()
    {
        var system = new SceneObject().Add(new ParticleSystem { Loops = true, Rate = 10, MaxCount = 4, Lifetime = 100, Speed = 0 });
        for (var i = 0; i < 10; i++) Host.Frame(0.1f);
        for (var i = 0; i < 4; i++) system.Particles[i].Position.X = i + 1;
        system.Particles[1].Age = 100;
        // At 10 per second, 0.11 s makes one birth due. It must fill slot 1, with X at 0, and
        // leave the others at their index.
        Host.Frame(0.11f);
        Assert.Equal([1, 0, 3, 4], system.Particles.ToArray().Select(particle => particle.Position.X));
    }
}
