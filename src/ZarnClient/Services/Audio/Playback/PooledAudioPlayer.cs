using Engine;
using Engine.Sound;

namespace TolmCommon.Client.Audio;

/// <summary>
/// Plays sounds on a fixed number of channels. If none is free, the sound isn't played. Sounds from invisible places are quieter.
/// </summary>
public class PooledAudioPlayer : Component
{
    readonly Stack<ControlledAudioSource> free = [];
    readonly List<ControlledAudioSource> playing = [];

    /// <summary>The number of sounds that can be played at the same time.</summary>
    public int capactiy = 3;

    public LocationalAudioControlData controlData = new();

    public void Play(IClipData sound, Action? onComplete = null) => PlayWithLocation(sound, null, onComplete);

    public void PlayWithLocation(IClipData sound, Transform? anchor, Action? onComplete = null)
    {
        if (sound.Clip is null || !free.TryPop(out var source)) return;
        source.AudioSource.Enabled = true;
        playing.Add(source);
        Prepare(source);
        source.SetUp(sound);
        source.ComeFrom(PlaceOf(source, anchor), controlData);
        source.Play(onComplete);
    }

    /// <summary>Fades out the oldest channel that plays this sound.</summary>
    public void Stop(IClipData sound, float fadeTime)
    {
        if (playing.Find(source => source.ClipReference == sound) is { } found) found.FadeOut(fadeTime, () => Release(found));
    }

    protected override void OnWake()
    {
        for (var i = 0; i < capactiy; i++) free.Push(new(CreateAudioSource(), this));
        foreach (var source in free) source.AudioSource.Enabled = false;
    }

    protected override void OnUpdate()
    {
        for (var i = 0; i < playing.Count;)
        {
            var source = playing[i];
            if (source.AudioSource.IsPlaying)
            {
                Refresh(source);
                source.Follow(controlData);
                i++;
                continue;
            }
            source.Stop();
            Release(source);
        }
    }

    protected virtual SoundSource CreateAudioSource() => SceneObject.Add(new SoundSource());

    /// <summary>Where a sound comes from, and whether one can see that decides how loud it is.</summary>
    protected virtual Transform? PlaceOf(ControlledAudioSource source, Transform? anchor) => anchor;

    /// <summary>Called before a sound is set on its channel.</summary>
    protected virtual void Prepare(ControlledAudioSource source) { }

    /// <summary>Called every frame while a sound is playing.</summary>
    protected virtual void Refresh(ControlledAudioSource source) { }

    void Release(ControlledAudioSource source)
    {
        if (!playing.Remove(source)) return;
        source.Clear();
        source.AudioSource.Enabled = false;
        free.Push(source);
    }
}
