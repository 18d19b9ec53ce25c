/*
 * Gives the game a single entry point for sound and hands each request to the part that plays it:
 * music, interface sounds, ambience or sounds in the world. It owns the mixer wrapper, which it
 * starts in OnWake and shuts down in OnDestroy. Between those two calls Instance is set; outside
 * them it is null, so callers have to check it.
 */
using System.Numerics;
using Engine;
using Engine.Sound;
using TolmCommon.Client.Audio;

namespace ZarnClient.Audio;

/// <summary>Plays all sounds and music of the game.</summary>
public sealed class AudioManager : Component
{
    /// <summary>
    /// Used when a sound is stopped by its clip data; stopping by id passes no fade time.
    /// </summary>
    const float DefaultFadeTime = 0.2f;

    readonly AudioMixerWrapper audioMixer = new();

    public required MusicSource musicSource;
    public required UIAudio uiAudio;
    public required Ambience ambience;
    public required WorldSFX worldSFX;
    public required FTUEAudio ftueAudioTemplate;

    /// <summary>Null until the content is loaded.</summary>
    public static AudioManager? Instance { get; private set; }

    /// <summary>Used in place of the usual sounds for lessons while it is set.</summary>
    public FTUEAudio? FTUEAudioOverride { get; set; }

    public void SetSnapshot(AudioSnapshot snapshot, float seconds = AudioMixerWrapper.DefaultTransitionTime) =>
        audioMixer.SetSnapshot(snapshot, seconds);
    public MixerGroup GetMixerGroup(MixerType type) => audioMixer.GetMixerByType(type);

    public void PlayMusic(MusicTypeID type) => musicSource.PlayMusic(type);

    /// <summary>The music fades out.</summary>
    public void StopMusic() => musicSource.PlayMusic(MusicTypeID.None);

    public void PlayAmbience(AmbienceType type, Transform? element = null, Action? onComplete = null) =>
        ambience.PlayOn(type, element, onComplete);
    public void StopAmbience(AmbienceType type) => ambience.Stop(type);

    public void PlayUIAudio(UIAudioClipID clip, Action? onComplete = null) => uiAudio.Play(clip, onComplete);
    public void PlayUIAudio(IClipData clip, Transform? element = null, Action? onComplete = null) =>
        uiAudio.PlayWithLocation(clip, element, onComplete);
    public void StopUIAudio(UIAudioClipID clip) => uiAudio.Stop(clip);
    public void StopUIAudio(IClipData clip) => uiAudio.Stop(clip, DefaultFadeTime);

    /// <summary>
    /// The override is looked up at each call, here and in StopFTUEAudio, so a stop concerns the
    /// clip of the set in use at that moment.
    /// </summary>
    public void PlayFTUEAudio(FTUEAudioClip clip, Transform? element = null) =>
        PlayUIAudio((FTUEAudioOverride ?? ftueAudioTemplate).clips[clip], element);
    public void StopFTUEAudio(FTUEAudioClip clip) => StopUIAudio((FTUEAudioOverride ?? ftueAudioTemplate).clips[clip]);

    public void Play3dSFX(IClipData clip, Transform followed, Action? onComplete = null) => worldSFX.PlayAt(clip, followed, onComplete);
    public void Play3dSFX(IClipData clip, Vector3 position, Action? onComplete = null) => worldSFX.PlayAt(clip, position, onComplete);
    public void Stop3dSFX(IClipData clip) => worldSFX.Stop(clip, DefaultFadeTime);

    /// <summary>
    /// The mixer is initialised before Instance is set, so whoever finds an instance also finds its
    /// volumes applied. OnDestroy goes the opposite way.
    /// </summary>
    protected override void OnWake()
    {
        audioMixer.Init();
        Instance = this;
    }

    protected override void OnDestroy()
    {
        Instance = null;
        audioMixer.Deinit();
    }
}
