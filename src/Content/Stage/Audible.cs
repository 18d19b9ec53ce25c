using Engine;
using Engine.Sound;
using TolmCommon.Client;
using TolmCommon.Client.Audio;
using ZarnClient.Audio;

namespace Content.Stage;

/// <summary>The sounds for the game's sound numbers, and how many may play at once.</summary>
static class Audible
{
    [Template] public static SceneObject AudioManager()
    {
        var music = new MusicSource
        {
            musicData = new(type => new(type.ToString(), MixerType.Music)
            {
                Loop = true,
                Volume = 0.55f,
                FadeInTime = type == MusicTypeID.Attack ? 0 : 1.2f,
                FadeOutTime = 0.8f,
            }),
        };
        var interfaceSounds = new UIAudio { capactiy = 6, clips = new(id => new(id.ToString(), MixerType.UI) { Volume = 0.6f }) };
        var ambience = new Ambience
        {
            capactiy = 2,
            clips = new(type => new(type.ToString(), MixerType.Ambience) { Loop = true, Volume = 0.8f }),
        };
        // the camera stands well in front of a fortress, and everything it sees should be heard
        var world = new WorldSFX { capactiy = 16, defaultMinRolloff = 110 };
        return new SceneObject("AudioManager")
            .Add(
                new SceneObject("Music").With(music),
                new SceneObject("Interface").With(interfaceSounds),
                new SceneObject("Ambience").With(ambience),
                new SceneObject("World").With(world))
            .With(new AudioManager { musicSource = music, uiAudio = interfaceSounds, ambience = ambience, worldSFX = world });
    }
}
