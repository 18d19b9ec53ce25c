/*
 * Builds the mixer with its groups and snapshots, and keeps two kinds of volume apart. The
 * player's music and effects volumes are stored in Preferences and drive two exposed parameters,
 * while snapshots shift groups for a situation such as loading or building. Init makes the mixer
 * the current one, applies the stored volumes and starts listening for requests to set or read
 * them; Deinit ends the listening.
 */
using Engine.Sound;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient.Audio;

/// <summary>Sets the volumes: by the player's settings, and by the current situation.</summary>
public sealed class AudioMixerWrapper
{
    public const float DefaultTransitionTime = 0.5f;
    public const string MusicVolumePrefsKey = "MusicVolumePrefsKey", SfxVolumePrefsKey = "SfxVolumePrefsKey";

    const string MusicVolumeParameter = "MusicVolume", SfxVolumeParameter = "SfxVolume";

    readonly EnumArray<MixerGroup, MixerType> mixerGroups;
    readonly EnumArray<MixerSnapshot, AudioSnapshot> snapshots;
    readonly Mixer mixer;

    public AudioMixerWrapper()
    {
        MixerGroup music = new(), effects = new();
        // SFX and None share the effects group, and MusicGeneral gets a group made from music. The
        // remaining types each get their own made from effects.
        mixerGroups = new(type => type switch
        {
            MixerType.Music => music,
            MixerType.SFX or MixerType.None => effects,
            MixerType.MusicGeneral => new(music),
            _ => new(effects),
        });
        // Distinct is needed because several types can map to one group, as None and SFX do.
        mixer = new([.. Enum.GetValues<MixerType>().Select(type => mixerGroups[type]).Distinct()]);
        mixer.Expose(MusicVolumeParameter, music);
        mixer.Expose(SfxVolumeParameter, effects);
        var ambience = mixerGroups[MixerType.Ambience];
        // Situations without an entry get an empty snapshot. Attack names music alone, without a
        // value for ambience.
        snapshots = new(snapshot => snapshot switch
        {
            AudioSnapshot.LoadScreen => new((music, -4), (ambience, -20)),
            AudioSnapshot.UICover => new((music, -7), (ambience, -10)),
            AudioSnapshot.Build => new((music, -5), (ambience, -4)),
            AudioSnapshot.Attack => new((music, -3)),
            AudioSnapshot.FTUE => new((music, -8), (ambience, -6)),
            _ => new(),
        });
    }

    /// <summary>
    /// Nothing is cached: the getter reads the stored preference, which counts as full volume, 1,
    /// until one is set.
    /// </summary>
    public float MusicVolume
    {
        get => Preferences.GetFloat(MusicVolumePrefsKey, 1);
        set => SetVolume(MusicVolumePrefsKey, MusicVolumeParameter, value);
    }

    public float SfxVolume
    {
        get => Preferences.GetFloat(SfxVolumePrefsKey, 1);
        set => SetVolume(SfxVolumePrefsKey, SfxVolumeParameter, value);
    }

    public void Init()
    {
        Sounds.Mixer = mixer;
        mixer.SetDecibels(SfxVolumeParameter, DecibelsOf(SfxVolume));
        mixer.SetDecibels(MusicVolumeParameter, DecibelsOf(MusicVolume));
        EventManager.Instance.AddListener<AudioSetSfxVolume>(this, OnSetSfxVolume);
        EventManager.Instance.AddListener<AudioSetMusicVolume>(this, OnSetMusicVolume);
        EventManager.Instance.AddListener<AudioGetVolume>(this, OnGetVolume);
        EventManager.Instance.AddListener<GameModeStateEnteredEvent>(this, OnModeEntered);
    }

    public void Deinit() => Listening.End(this);

    public void SetSnapshot(AudioSnapshot snapshot, float seconds) => mixer.TransitionTo(snapshots[snapshot], seconds);
    public MixerGroup GetMixerByType(MixerType type) => mixerGroups[type];

    /// <summary>
    /// Clamped before it is stored, so that the saved preference and the mixer agree. A request for
    /// 1.4 is saved and applied as 1.
    /// </summary>
    void SetVolume(string key, string parameter, float volume)
    {
        volume = Math.Clamp(volume, 0, 1);
        Preferences.SetFloat(key, volume);
        mixer.SetDecibels(parameter, DecibelsOf(volume));
    }

    /// <summary>
    /// Linear between 0 decibels at full volume and MixerGroup.Silence at zero; a volume of 0.5
    /// gives half of Silence.
    /// </summary>
    static float DecibelsOf(float volume) => MixerGroup.Silence * (1 - Math.Clamp(volume, 0, 1));

    void OnSetSfxVolume(AudioSetSfxVolume request) => SfxVolume = request.SfxVolume;
    void OnSetMusicVolume(AudioSetMusicVolume request) => MusicVolume = request.MusicVolume;
    void OnGetVolume(AudioGetVolume request) => request.OnGetVolume(SfxVolume, MusicVolume);

    void OnModeEntered(GameModeStateEnteredEvent entered)
    {
        // Only entering the load state changes the snapshot here; for other modes it stays until
        // SetSnapshot is called.
        if (entered.StateType == typeof(ZarnCore.GameModes.GameModeLoadState))
            SetSnapshot(AudioSnapshot.LoadScreen, DefaultTransitionTime);
    }
}
