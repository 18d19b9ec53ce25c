/*
 * Turns table keys and world positions into calls on the shared playback classes. Music crossfades
 * between two channels, while interface, ambience and world sounds take a channel from a pool and
 * are dropped if none is free. WorldSFX hands position and followed object to the pool's hooks
 * through fields, which works because Play calls Prepare before it returns.
 */
using System.Numerics;
using Engine;
using Engine.Sound;
using TolmCommon.Client;
using TolmCommon.Client.Audio;

namespace ZarnClient.Audio;

public sealed class MusicSource : CrossFadeSource
{
    public required EnumArray<ClipData, MusicTypeID> musicData;

    MusicTypeID currentMusic;

    /// <summary>If this music is already playing, it continues.</summary>
    public void PlayMusic(MusicTypeID type)
    {
        if (type == currentMusic) return;
        currentMusic = type;
        // Picks the inherited overload for clips, which fades out the old music even if the new
        // entry has no sound.
        PlayMusic(musicData[type]);
    }

    public override void StopMusic()
    {
        base.StopMusic();
        // Otherwise a request for the same music after a stop would count as already playing and
        // stay silent.
        currentMusic = MusicTypeID.None;
    }
}

/// <summary>Plays the sounds of a table by their number.</summary>
public abstract class ClipTablePlayer<TId> : PooledAudioPlayer where TId : struct, Enum
{
    const float FadeTime = 0.2f;

    public required EnumArray<ClipData, TId> clips;

    public void Play(TId id, Action? onComplete = null) => Play(clips[id], onComplete);
    public void PlayOn(TId id, Transform? element, Action? onComplete = null) => PlayWithLocation(clips[id], element, onComplete);
    /// <summary>
    /// The pool compares clips by reference, so this finds the sound because Play took the same
    /// table entry.
    /// </summary>
    public void Stop(TId id) => Stop(clips[id], FadeTime);
}

/// <summary>Also plays a click for every button that is pressed.</summary>
public sealed class UIAudio : ClipTablePlayer<UIAudioClipID>
{
    protected override void OnWake()
    {
        base.OnWake();
        FluidButtonClickEvent.AddListener(this, ButtonClick);
    }

    void ButtonClick() => Play(UIAudioClipID.ButtonClick1);
}

public sealed class Ambience : ClipTablePlayer<AmbienceType>;

/// <summary>Plays sounds at positions in the world. Each channel has its own object, which can follow the source.</summary>
public sealed class WorldSFX : PooledAudioPlayer
{
    public float defaultMinRolloff = 1, defaultMaxRolloff = 500;

    readonly Dictionary<TolmAudioSource, Transform> tracking = [];
    Transform? trackingTransform;
    Vector3 targetPoint;

    public void PlayAt(IClipData sound, Transform followed, Action? onComplete = null)
    {
        trackingTransform = followed;
        PlayAt(sound, followed.Position, onComplete);
    }

    public void PlayAt(IClipData sound, Vector3 position, Action? onComplete = null)
    {
        targetPoint = position;
        Play(sound, onComplete);
        // Also cleared when no channel was free and Prepare never ran, so that the next sound at a
        // fixed position doesn't follow this object.
        trackingTransform = null;
    }

    protected override SoundSource CreateAudioSource()
    {
        var place = new SceneObject("3dSFX");
        place.Transform.SetParent(Transform);
        return place.Add(new SoundSource { SpatialBlend = 1 });
    }

    /// <summary>
    /// Ignores the anchor: visibility is judged at the channel's own place, which Prepare and
    /// Refresh keep current.
    /// </summary>
    protected override Transform PlaceOf(ControlledAudioSource source, Transform? anchor) => source.AudioSource.Transform;

    /// <summary>
    /// Runs before the clip's settings are applied, so a clip's own distances win, and a reused
    /// channel doesn't keep those of its previous sound.
    /// </summary>
    protected override void Prepare(ControlledAudioSource source)
    {
        (source.AudioSource.MinDistance, source.AudioSource.MaxDistance) = (defaultMinRolloff, defaultMaxRolloff);
        source.AudioSource.Transform.Position = targetPoint;
        // A reused channel may still have the entry of its last sound and would jump to that
        // object.
        tracking.Remove(source);
        if (trackingTransform is not null) tracking[source] = trackingTransform;
    }

    protected override void Refresh(ControlledAudioSource source)
    {
        // If the followed object is destroyed, the sound plays on at its last position.
        if (tracking.TryGetValue(source, out var followed) && !followed.SceneObject.IsDestroyed)
            source.AudioSource.Transform.Position = followed.Position;
    }
}
