/*
 * Attaches sound events to a figure's animation clips, and a voice to its scene object. WithSounds
 * chooses by the name of the state and the figure's attribute, and passes blows on to Swung, which
 * chooses by the kind of strike. Both end in the shorter Heard, whose event plays a random sound
 * of a group; Called and WithVoice look theirs up in Voices by the figure's name. Most times are
 * shares of the clip's length, so they move along when a clip gets longer or shorter.
 */
using Content.Sounds;
using Engine;
using Engine.Animation;
using ZarnClient;
using ZarnClient.Audio;

namespace Content.World.Figures;

/// <summary>What is heard of a figure as it moves: its steps, its weapon through the air, and its voice.</summary>
static class FigureSounds
{
    const int Unimportant = 200;

    static readonly AudioGroup Steps = Group(0.3f, "Step1", "Step2", "Step3"), HeavySteps = Group(0.4f, "HeavyStep1", "HeavyStep2"),
        Fall = Group(0.5f, "Thud");

    /// <summary>
    /// Cloth has no entry: the lookup in Heard then fails and the plain sound is heard alone. A
    /// coat added here is heard on steps and falls without further changes.
    /// </summary>
    static readonly Dictionary<Coat, AudioGroup> Coats = new()
    {
        [Coat.Mail] = Group(0.14f, "Mail1", "Mail2"),
        [Coat.Glass] = Group(0.16f, "GlassClink1", "GlassClink2"),
        [Coat.Stone] = Group(0.3f, "Gravel1", "Gravel2"),
    };

    public static Clip WithSounds(this Clip clip, string state, FigureAttribute figure)
    {
        // A weight of exactly 1.3 already counts as heavy; 1.15 does not. Fliers, and armless
        // figures whose basic strike is Spin, match no case when they walk and keep their clip
        // unchanged, but they still get a step sound on Spawn and Intro.
        var steps = figure.Weight >= 1.3f ? HeavySteps : Steps;
        return state switch
        {
            "Walk" or "Panic" when !figure.Flies && !(figure.Armless && figure.Basic == Strike.Spin) =>
                clip.Heard(0.02f, steps, figure.Wears).Heard(clip.Length / 2, steps, figure.Wears),
            "Ability1" => clip.Swung(figure.Basic),
            "Ability2" => clip.Swung(figure.Second),
            "Ability3" => clip.Swung(figure.Card),
            "Ability4" or "Ability5" => clip.Swung(figure.OtherCard),
            "Spawn" or "Intro" => clip.Heard(clip.Length * (state == "Spawn" ? 0.42f : 0.16f), steps),
            "Death" => clip.Heard(clip.Length * 0.6f, Fall, figure.Wears).Called(Voices.FallOf(figure.Name)),
            _ => clip,
        };
    }

    /// <summary>None for those who never speak.</summary>
    public static SceneObject WithVoice(this SceneObject figure, string name) => !Voices.All.ContainsKey(name)
        ? figure
        : figure.With(new CharacterAudio
        {
            eventClips = new(moment => new(Voices.SoundOf(name, moment), MixerType.CharacterAudio) { Volume = 0.8f, Priority = 60 }),
        });

    /// <summary>A little before the blow lands.</summary>
    static Clip Swung(this Clip clip, Strike strike) => strike switch
    {
        Strike.Swing or Strike.Thrust or Strike.Throw => clip.Heard(clip.Length * 0.31f, Group(0.3f, "Swish1", "Swish2")),
        Strike.Stab => clip.Heard(clip.Length * 0.28f, Group(0.25f, "Swish2")).Heard(clip.Length * 0.46f, Group(0.25f, "Swish1")),
        Strike.Slam => clip.Heard(clip.Length * 0.3f, Group(0.4f, "HeavySwish")),
        Strike.Spin => clip.Heard(clip.Length * 0.18f, Group(0.4f, "HeavySwish")).Heard(clip.Length * 0.45f, Group(0.4f, "HeavySwish")),
        Strike.Shoot => clip.Heard(clip.Length * 0.16f, Group(0.25f, "Draw")).Heard(clip.Length * 0.4f, Group(0.45f, "Twang")),
        Strike.Bite => clip.Heard(clip.Length * 0.25f, Group(0.4f, "Growl")),
        Strike.Drum => clip.Heard(clip.Length * 0.4f, Group(0.4f, "Drum")).Heard(clip.Length * 0.5f, Group(0.3f, "Drum"))
            .Heard(clip.Length * 0.7f, Group(0.4f, "Drum")),
        _ => clip.Heard(clip.Length * 0.36f, Group(0.3f, "Shimmer")),
    };

    /// <summary>Those who never speak fall silently.</summary>
    static Clip Called(this Clip clip, string? call) => call is null
        ? clip
        : clip.At(0.02f, nameof(AnimationEventHandler.PlayAudio), thing: new ClipData(call, MixerType.CharacterAudio) { Volume = 0.8f });

    /// <summary>The coat lies over the sound as a second layer.</summary>
    static Clip Heard(this Clip clip, float time, AudioGroup sounds, Coat coat) =>
        Coats.TryGetValue(coat, out var layer) ? clip.Heard(time, sounds).Heard(time, layer) : clip.Heard(time, sounds);

    static Clip Heard(this Clip clip, float time, AudioGroup sounds) =>
        clip.At(time, nameof(AnimationEventHandler.PlayRandomAudio), thing: sounds);

    /// <summary>
    /// Each call builds a new group with its own volume, so one sound can differ between uses: the
    /// first drum beat has 0.4 and the second 0.3.
    /// </summary>
    static AudioGroup Group(float volume, params string[] sounds) =>
        new([.. sounds.Select(sound => new ClipData(sound, MixerType.CharacterIdle) { Volume = volume, Priority = Unimportant })]);
}
