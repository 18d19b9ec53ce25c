/*
 * Builds the scene object that holds the game's sound sources and settles which clip belongs to
 * each sound number. Music, interface and ambience take the clip's name straight from the name of
 * the enum member or id, while lessons go through SoundOf, which borrows sounds of battles and
 * heroes. The source for the world gets no clips here, only its limits.
 */
using Content.Sounds;
using Engine;
using ZarnClient.Audio;

namespace Content.Stage;

/// <summary>The sounds for the game's sound numbers, and how many may play at once.</summary>
static class Audible
{
    [Template]
    public static SceneObject AudioManager()
    {
        // The member's own name is the clip's name, so renaming a member of MusicTypeID also
        // changes which sound is asked for. Attack, Gatekeeper and Aftermath begin without fading
        // in.
        var music = new MusicSource
        {
            musicData = new(type => new(type.ToString(), MixerType.Music)
            {
                Loop = true,
                Volume = 0.75f,
                FadeInTime = type is MusicTypeID.Attack or MusicTypeID.Gatekeeper or MusicTypeID.Aftermath ? 0 : 1.2f,
                FadeOutTime = 0.8f,
            }),
        };
        var interfaceSounds = new UIAudio { capactiy = 12, clips = new(id => new(id.ToString(), MixerType.UI) { Volume = 0.6f }) };
        var ambience = new Ambience
        {
            capactiy = 2,
            clips = new(type => new(type.ToString(), MixerType.Ambience) { Loop = true, Volume = 0.8f }),
        };
        // None gives a clip with an empty name. Members without a case in SoundOf fall through to
        // Swish1, and so does a new one until it gets a case.
        var lessons = new FTUEAudio { clips = new(sound => new(SoundOf(sound), MixerType.FTUE) { Volume = 0.7f }) };
        // the camera stands well in front of a fortress, and everything it sees should be heard
        var world = new WorldSFX { capactiy = 32, defaultMinRolloff = 110 };
        // Each source is used twice, as a component on its own child and as a field of the
        // AudioManager. Both must be the same instance, or the manager would hold a source that is
        // not in the scene.
        return new SceneObject("AudioManager")
            .Add(
                new SceneObject("Music").With(music),
                new SceneObject("Interface").With(interfaceSounds),
                new SceneObject("Ambience").With(ambience),
                new SceneObject("World").With(world),
                new SceneObject("Lessons").With(lessons))
            .With(new AudioManager
            {
                musicSource = music, uiAudio = interfaceSounds, ambience = ambience, worldSFX = world, ftueAudioTemplate = lessons,
            });
    }

    /// <summary>Lessons are played with the instruments of the game.</summary>
    static string SoundOf(FTUEAudioClip sound) => sound switch
    {
        FTUEAudioClip.None => "",
        FTUEAudioClip.IntroSting => nameof(Fanfares.HeroJoins),
        FTUEAudioClip.FTUE_Intro_GoddessSalutation1 or FTUEAudioClip.FTUE_Intro_GoddessSalutation2 or FTUEAudioClip.FTUE_GoddessInstruction
            or FTUEAudioClip.FTUE_Intro_QueenSalutation => nameof(Voices.LadyCheers),
        FTUEAudioClip.FTUE_Intro_CardToHand or FTUEAudioClip.FTUE_CardAppear1 or FTUEAudioClip.FTUE_GoToBattle_PanToCards => "CardDeal",
        FTUEAudioClip.FTUE_CardAppear2 => "CardLift",
        FTUEAudioClip.FTUE_Intro_HeroCharge => Voices.SoundOf("marda-quill", CharacterAudioEvent.Spawn),
        FTUEAudioClip.FTUE_Dialog_HuntressAndBear_Charge => Voices.SoundOf("burr", CharacterAudioEvent.Spawn),
        FTUEAudioClip.FTUE_LeagueBattles_RunemasterGreeting => Voices.SoundOf("yewl-marrow", CharacterAudioEvent.Spawn),
        FTUEAudioClip.FTUE_VaultAwarded => "VaultLands",
        FTUEAudioClip.FTUE_TutorialEndFireworksAndCheer => "Firework",
        FTUEAudioClip.FTUE_Portal => "Portal",
        FTUEAudioClip.FTUE_GoToBattle_CrowdCheer => "AttackIntroScreenCrowdSurge",
        FTUEAudioClip.FTUE_ClickMusic or FTUEAudioClip.FTUE_GoddessLooksAtYou or FTUEAudioClip.FTUE_GoddessLooksAtLight => "Shimmer",
        _ => "Swish1",
    };
}
