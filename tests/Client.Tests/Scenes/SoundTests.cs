/*
 * Checks the sound mixer by its output: how long sounds last, how loud they are, and whether they
 * loop and stop smoothly. Time moves in two ways here: Host.Frame advances the game, while
 * Sounds.Mix pulls samples into a buffer, left and right in turn. Most level checks go through
 * Play, which starts a clip of constant level, and Hear, which reads the level that comes out.
 */
using Engine;
using Engine.Graphics;
using Engine.Sound;

namespace Client.Tests.Scenes;

public class SoundTests : SceneFixture
{
    /// <summary>
    /// One second of the constant 16384, which is 0.5 of full scale. As the wave never changes, the
    /// level heard is 0.5 times the gains.
    /// </summary>
    static readonly SoundClip Second = new("second", SoundFormat.Pack([.. Enumerable.Repeat((short)16384, Sounds.Rate)], 1, Sounds.Rate));

    /// <summary>Lets the end of what played before go by.</summary>
    public SoundTests() => Sounds.Mix(new float[2 * Sounds.Rate]);

    static (float Left, float Right) Hear()
    {
        // A frame of no length hands changed settings on without moving time. Only the last pair
        // of the 1000 mixed is returned, when a glide to the new level has had time to settle.
        Host.Frame(0);
        var moment = new float[2000];
        Sounds.Mix(moment);
        return (moment[^2], moment[^1]);
    }

    static SoundSource Play(MixerGroup? group = null)
    {
        var source = new SceneObject("sound").Add(new SoundSource { Clip = Second, Group = group });
        source.Play();
        return source;
    }

    [Fact]
    public void WithoutADeviceASoundTakesItsTimeAndEnds()
    {
        var source = Play();
        GameTime.Scale = 0;
        Host.Frame(0.9f);
        Assert.True(source.IsPlaying);
        Host.Frame(0.2f);
        Assert.False(source.IsPlaying);

        source.Loop = true;
        source.Play();
        Host.Frame(10.3f);
        Assert.True(source.IsPlaying);
        source.SceneObject.SetActive(false);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void GroupsSnapshotsAndSettingsMultiply()
    {
        var all = new MixerGroup();
        var music = new MixerGroup(all);
        var mixer = Sounds.Mixer = new(all, music);
        mixer.Expose("MusicVolume", music);
        var source = Play(music);
        source.Volume = 0.5f;
        Assert.Equal(0.25f, Hear().Left, 0.001f);

        mixer.TransitionTo(new((all, -20)), 1);
        Assert.Equal(0.25f, Hear().Left, 0.001f);
        Host.Frame(0.5f);
        // The second transition starts from where the first was broken off: halfway to -20 dB is
        // -10 dB, so about 0.079 is heard. The clip lasts only a second, which is why it is played
        // again along the way.
        mixer.TransitionTo(new(), 1);
        Assert.Equal(0.25f * MathF.Pow(10, -10 / 20f), Hear().Left, 0.001f);
        Host.Frame(0.3f);
        source.Play();
        Host.Frame(0.7f);
        source.Play();
        Assert.Equal(0.25f, Hear().Left, 0.001f);

        mixer.SetDecibels("MusicVolume", -80);
        // The first call lets the level glide down. The second must give exactly 0, although -80
        // dB taken literally would leave a tiny remainder.
        Hear();
        Assert.Equal(0, Hear().Left);
    }

    /// <summary>It consists of pieces, of which the second is played beyond the loop's end and begun anew.</summary>
    [Theory]
    [InlineData(Sounds.Rate, 100)]
    [InlineData(32000, 5)]
    public void APackedToneKeepsItsHeightAndLoopsWithoutAClick(int rate, int period)
    {
        const int length = 6000, delay = Sounds.Rate / 500;
        // The right side runs half a cycle behind the left, so swapped or blended channels would
        // show. 6000 is a multiple of both periods, so the wave itself has no jump where the loop
        // begins again.
        double Tone(double moment, int side) => 0.5 * Math.Sin(Math.Tau * (moment / period + 0.5 * side));
        short[] samples = [.. Enumerable.Range(0, 2 * length).Select(i => (short)(short.MaxValue * Tone(i / 2, i % 2)))];
        var source = new SceneObject("sound").Add(new SoundSource { Clip = new("tone", SoundFormat.Pack(samples, 2, rate)) });
        source.Loop = true;

        source.Play();
        var heard = new float[2 * 3 * length];
        Sounds.Mix(heard);

        for (var i = 2 * delay; i < heard.Length; i++)
            Assert.Equal(Tone((i / 2 - delay) * (double)rate / Sounds.Rate, i % 2), heard[i], 0.03);
    }

    [Fact]
    public void WhatIsStoppedInTheMiddleEndsWithoutAClick()
    {
        var source = Play();
        var heard = new float[4000];
        Sounds.Mix(heard);
        var last = heard[^1];
        source.Stop();
        Sounds.Mix(heard);

        Assert.Equal(0.5f, last, 0.001f);
        // The steps are checked from the last sample before the stop onwards, so a sudden drop
        // from 0.5 to 0 fails and only a gradual fade passes.
        foreach (var sample in heard)
        {
            Assert.Equal(last, sample, 0.01f);
            last = sample;
        }
        Assert.Equal(0, last);
    }

    [Fact]
    public void SoundsOfTheWorldComeFromTheirPlace()
    {
        new SceneObject("ears").Add(new Camera());
        var source = Play();
        (source.SpatialBlend, source.MinDistance) = (1, 10);
        source.Transform.Position = new(0, 0, 20);
        var ahead = Hear();
        // Twice the minimum distance halves the clip's 0.5 to 0.25.
        Assert.Equal(0.25f, ahead.Left, 0.001f);
        source.Transform.Position = new(20, 0, 0);
        Hear();
        var (left, right) = Hear();
        Assert.True(right > 0.3f && left < 0.01f, $"{left} {right}");
    }
}
