using Engine;
using Engine.Sound;
using TolmCommon.Client;
using TolmCommon.Core;

namespace ZarnClient.Audio;

/// <summary>
/// Everything the game lets be heard apart from the world's own sounds. A sound is the packed file that is called like its number's
/// name; one that isn't there stays silent.
/// </summary>
public sealed class AudioManager : Component
{
    const float SnapshotSeconds = 0.5f;
    const string MusicVolumePrefsKey = "MusicVolumePrefsKey", SfxVolumePrefsKey = "SfxVolumePrefsKey";

    readonly MixerGroup music = new("Music"), effects = new("SFX");
    readonly Dictionary<string, SoundSource?> sources = [];
    MusicTypeID currentMusic;

    public static AudioManager? Instance { get; private set; }

    public float MusicVolume
    {
        get => Preferences.GetFloat(MusicVolumePrefsKey, 1);
        set => SetVolume(music, MusicVolumePrefsKey, value);
    }

    public float SfxVolume
    {
        get => Preferences.GetFloat(SfxVolumePrefsKey, 1);
        set => SetVolume(effects, SfxVolumePrefsKey, value);
    }

    public void SetSnapshot(AudioSnapshot snapshot, float seconds = SnapshotSeconds) => Sounds.Mixer.TransitionTo(snapshot switch
    {
        AudioSnapshot.LoadScreen => Levels(-4, -12),
        AudioSnapshot.UICover => Levels(-6, -6),
        AudioSnapshot.Build => Levels(-4, 0),
        AudioSnapshot.FTUE => Levels(-8, -4),
        _ => Levels(0, 0),
    }, seconds);

    public void PlayMusic(MusicTypeID type)
    {
        if (type == currentMusic) return;
        Stop(currentMusic.ToString());
        currentMusic = type;
        Play(type.ToString(), music, loops: true);
    }

    public void StopMusic() => PlayMusic(MusicTypeID.None);
    public void PlayAmbience(AmbienceType type) => Play(type.ToString(), effects, loops: true);
    public void StopAmbience(AmbienceType type) => Stop(type.ToString());
    public void PlayUIAudio(UIAudioClipID clip) => Play(clip.ToString(), effects, loops: false);
    public void StopUIAudio(UIAudioClipID clip) => Stop(clip.ToString());

    protected override void OnWake()
    {
        Sounds.Mixer = new(music, effects);
        (music.Decibels, effects.Decibels) = (DecibelsOf(MusicVolume), DecibelsOf(SfxVolume));
        FluidButtonClickEvent.AddListener(OnButtonClick);
        EventManager.Instance.AddListener<AudioSetSfxVolume>(OnSetSfxVolume);
        EventManager.Instance.AddListener<AudioSetMusicVolume>(OnSetMusicVolume);
        EventManager.Instance.AddListener<AudioGetVolume>(OnGetVolume);
        Instance = this;
    }

    protected override void OnDestroy()
    {
        Instance = null;
        EventManager.Instance.RemoveListener<AudioGetVolume>(OnGetVolume);
        EventManager.Instance.RemoveListener<AudioSetMusicVolume>(OnSetMusicVolume);
        EventManager.Instance.RemoveListener<AudioSetSfxVolume>(OnSetSfxVolume);
        FluidButtonClickEvent.RemoveListener(OnButtonClick);
    }

    void OnButtonClick() => PlayUIAudio(UIAudioClipID.ButtonClick1);
    void OnSetSfxVolume(object? sender, EventArgs arguments) => SfxVolume = ((AudioSetSfxVolume)sender!).SfxVolume;
    void OnSetMusicVolume(object? sender, EventArgs arguments) => MusicVolume = ((AudioSetMusicVolume)sender!).MusicVolume;
    void OnGetVolume(object? sender, EventArgs arguments) => ((AudioGetVolume)sender!).OnGetVolume(SfxVolume, MusicVolume);

    MixerSnapshot Levels(float ofMusic, float ofEffects) => new("", (music, ofMusic), (effects, ofEffects));

    static void SetVolume(MixerGroup group, string key, float volume)
    {
        volume = Math.Clamp(volume, 0, 1);
        Preferences.SetFloat(key, volume);
        group.Decibels = DecibelsOf(volume);
    }

    static float DecibelsOf(float volume) => MixerGroup.Silence * (1 - Math.Clamp(volume, 0, 1));

    void Play(string name, MixerGroup group, bool loops)
    {
        if (!sources.TryGetValue(name, out var source)) sources[name] = source = Load(name, group, loops);
        source?.Play();
    }

    void Stop(string name)
    {
        if (sources.TryGetValue(name, out var source)) source?.Stop();
    }

    SoundSource? Load(string name, MixerGroup group, bool loops)
    {
        var file = PackedContent.PathOf($"sounds/{name}.wav");
        if (!File.Exists(file)) return null;
        var source = new SceneObject(name).Add(new SoundSource { Clip = SoundClip.Read(file), Group = group, Loop = loops });
        source.Transform.SetParent(Transform);
        return source;
    }
}
