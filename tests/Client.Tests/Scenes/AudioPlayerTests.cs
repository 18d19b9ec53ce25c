/*
 * Checks volumes, priorities and end callbacks of the sound players without listening to a device.
 * Most tests play silent clips and read the SoundSource components that the players hold, letting
 * Host.Frame move the fades on. One test mixes samples directly instead, because it is about what
 * is heard before a frame has run. The volume of 0.8 and priority of 100 that Sound sets are the
 * base of the expected numbers.
 */
using System.Numerics;
using Engine;
using Engine.Graphics;
using Engine.Sound;
using TolmCommon.Client.Audio;
using ZarnClient.Audio;

namespace Client.Tests.Scenes;

public class AudioPlayerTests : SceneFixture
{
    /// <summary>
    /// Holds silence of the given length; its positional parameters supply the fade times, and the
    /// instance itself is what Stop is given to find the channel.
    /// </summary>
    sealed record Sound(float Seconds = 1, float FadeInTime = 0, float FadeOutTime = 0.2f) : IFadeData
    {
        public SoundClip? Clip { get; } = new("sound", SoundFormat.Pack(new short[(int)(Seconds * Sounds.Rate)], 1, Sounds.Rate));
        public void SetParametersOn(SoundSource channel) =>
            (channel.Clip, channel.Volume, channel.Priority, channel.Loop) = (Clip, 0.8f, 100, false);
    }

    sealed class Loud : IClipData
    {
        /// <summary>
        /// Half of the 16-bit full scale for one second, so that a missing fade shows up clearly in
        /// the mixed samples.
        /// </summary>
        public SoundClip? Clip { get; } = new("loud", SoundFormat.Pack([.. Enumerable.Repeat((short)16384, Sounds.Rate)], 1, Sounds.Rate));
        public void SetParametersOn(SoundSource channel) => channel.Clip = Clip;
    }

    sealed class Jukebox : CrossFadeSource
    {
        /// <summary>
        /// Hides the inherited method to make it callable from the tests.
        /// </summary>
        public new void PlayMusic(IFadeData? music) => base.PlayMusic(music);
        /// <summary>
        /// Sorted, so that the expectations do not depend on which source plays which piece.
        /// </summary>
        public IEnumerable<float> Heard =>
            SceneObject.Components.OfType<SoundSource>().Where(source => source.IsPlaying).Select(source => source.Volume).Order();
    }

    static PooledAudioPlayer Player(int channels = 3) => new SceneObject("player").Add(new PooledAudioPlayer { capactiy = channels });

    static int Playing(PooledAudioPlayer player) => player.SceneObject.Components.OfType<SoundSource>().Count(source => source.IsPlaying);

    [Fact]
    public void ASoundThatFindsNoChannelIsNotHeardAndTheOthersTellWhenTheyAreOver()
    {
        var (player, over) = (Player(2), new List<string>());
        player.Play(new Sound(0.5f), () => over.Add("short"));
        player.Play(new Sound(2), () => over.Add("long"));
        // Both channels are taken, so this sound is dropped and its callback must not run either.
        player.Play(new Sound(), () => over.Add("dropped"));
        Assert.Equal(2, Playing(player));
        Host.Frame(0.6f);
        Host.Frame(0.1f);
        Assert.Equal(["short"], over);
        // The short sound ended after 0.5 s and freed its channel, so this one is heard beside the
        // long one.
        player.Play(new Sound(), () => over.Add("late"));
        Assert.Equal(2, Playing(player));
    }

    [Fact]
    public void AStoppedSoundFadesWhileTheGameStandsStill()
    {
        var (player, sound, over) = (Player(), new Sound(5), 0);
        player.Play(sound, () => over++);
        GameTime.Scale = 0;
        player.Stop(sound, 0.2f);
        // A second Stop during the fade must neither begin it anew nor make the callback run
        // twice: after 0.1 s of 0.2 the sound still plays, after 0.25 s it is over once.
        player.Stop(sound, 0.2f);
        Host.Frame(0.1f);
        Assert.Equal((1, 0), (Playing(player), over));
        Host.Frame(0.15f);
        Assert.Equal((0, 1), (Playing(player), over));
    }

    [Fact]
    public void WhatComesFromAPlaceThatIsNotSeenIsTurnedDown()
    {
        var player = Player();
        var button = new SceneObject("button", new RectTransform());
        (button.RectTransform.Position, button.RectTransform.SizeDelta) = (new(500, 500, 0), new(100, 100));
        player.PlayWithLocation(new Sound(9), button.Transform);
        var channel = player.SceneObject.Components.OfType<SoundSource>().Single(source => source.IsPlaying);
        Host.Frame(0.1f);
        Assert.Equal(0.8f, channel.Volume, 0.001f);

        // Moves the button off the screen. The volume sinks to a twentieth within one second, so
        // halfway it is 0.8 times 0.525, the middle of 1 and 0.05, and at the end 0.04; the
        // priority goes from 100 to 110.
        button.Transform.Position = new(-500, 500, 0);
        Host.Frame(0.5f);
        Assert.Equal(0.8f * 0.525f, channel.Volume, 0.001f);
        Host.Frame(0.5f);
        Assert.Equal((0.04f, 110), (MathF.Round(channel.Volume, 3), channel.Priority));
        button.Transform.Position = new(500, 500, 0);
        Host.Frame(1);
        Assert.Equal((0.8f, 100), (channel.Volume, channel.Priority));
    }

    [Fact]
    public void OnePieceOfMusicGoesWhileTheNextComes()
    {
        var jukebox = new SceneObject("jukebox").Add(new Jukebox());
        jukebox.PlayMusic(new Sound(20, FadeOutTime: 1));
        Assert.Equal([0.8f], jukebox.Heard);
        jukebox.PlayMusic(new Sound(20, FadeInTime: 1));
        Host.Frame(0.25f);
        // A quarter of both one-second fades has passed: the old piece is at 0.8 × 0.75 = 0.6, the
        // new one at 0.8 × 0.25 = 0.2.
        Assert.Equal([0.2f, 0.6f], jukebox.Heard.Select(volume => MathF.Round(volume, 3)));
        Host.Frame(1);
        Assert.Equal([0.8f], jukebox.Heard);
    }

    [Fact]
    public void WhatFadesInBeginsSilentlyEvenBeforeTheNextFrame()
    {
        var place = new SceneObject("place");
        var source = new TolmAudioSource(place.Add(new SoundSource()), place.Add(new PooledAudioPlayer()));
        source.SetUp(new Loud());
        var moment = new float[400];
        // what played in other tests still fades away
        Sounds.Mix(new float[Sounds.Rate]);
        source.FadeIn(1);
        // No frame runs between FadeIn and this mix, so the starting volume has to be silent at
        // once.
        Sounds.Mix(moment);
        Assert.All(moment, heard => Assert.Equal(0, heard, 0.01f));
    }

    [Fact]
    public void WhatHappensBesideThePictureIsQuietFromTheBeginning()
    {
        new SceneObject("eyes").Add(new Camera());
        var world = new SceneObject("world").Add(new WorldSFX());
        world.PlayAt(new Sound(), new Vector3(0, 0, 20));
        world.PlayAt(new Sound(), new Vector3(-200, 0, 20));
        var heard = world.Transform.Children.Select(child => child.SceneObject.Get<SoundSource>()!).Where(channel => channel.IsPlaying);
        // One sound is straight ahead, the other 200 to the left. No frame has run, so the lower
        // volume must be set on starting, not reached by a fade.
        Assert.Equal([0.04f, 0.8f], heard.Select(channel => MathF.Round(channel.Volume, 3)).Order());
    }
}
