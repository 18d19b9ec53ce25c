using Engine;
using Engine.Sound;

namespace TolmCommon.Client.Audio;

public enum AudioSourceState { Inactive, Stopped, Playing }

/// <summary>A sound and the settings of its channel.</summary>
public interface IClipData
{
    SoundClip? Clip { get; }
    void SetParametersOn(SoundSource channel);
}

public interface IFadeData : IClipData
{
    float FadeInTime { get; }
    float FadeOutTime { get; }
}

/// <summary>A channel, the sound on it, and a callback for its end. Fades use real time, independent of the game's speed.</summary>
public class TolmAudioSource(SoundSource channel, Component behaviour)
{
    FrameTask? fadeIn, fadeOut;

    public SoundSource AudioSource => channel;
    public AudioSourceState State { get; set; }
    public IClipData? ClipReference { get; private set; }

    public void SetUp(IClipData sound)
    {
        (State, ClipReference) = (AudioSourceState.Stopped, sound);
        sound.SetParametersOn(channel);
    }

    public void Play(Action? onComplete = null)
    {
        this.onComplete = onComplete;
        channel.Play();
        State = AudioSourceState.Playing;
    }

    public void Stop()
    {
        channel.Stop();
        var wasPlaying = State == AudioSourceState.Playing;
        State = AudioSourceState.Stopped;
        if (wasPlaying) onComplete?.Invoke();
    }

    public void Clear()
    {
        StopFades();
        channel.Stop();
        (State, ClipReference, onComplete) = (AudioSourceState.Inactive, null, null);
    }

    public void StopFades()
    {
        fadeIn?.Stop();
        fadeOut?.Stop();
        fadeIn = fadeOut = null;
    }

    public void FadeIn(float seconds)
    {
        var full = channel.Volume;
        // the first moment is heard before the next frame can turn it down
        if (seconds > 0) channel.Volume = 0;
        Play();
        if (seconds > 0) fadeIn = behaviour.Start(Glide(0, full, seconds));
    }

    /// <summary>Does nothing if the channel is silent or already fading out.</summary>
    public void FadeOut(float seconds, Action? stopped = null)
    {
        if (!channel.IsPlaying || fadeOut is { Done: false }) return;
        fadeIn?.Stop();
        if (seconds <= 0) End();
        else fadeOut = behaviour.Start(Glide(channel.Volume, 0, seconds, End));

        void End()
        {
            Stop();
            stopped?.Invoke();
        }
    }

    Action? onComplete;

    IEnumerator<Wait> Glide(float from, float to, float seconds, Action? done = null)
    {
        var begun = GameTime.RealNow;
        while (GameTime.RealNow - begun is var passed && passed < seconds)
        {
            channel.Volume = from + (to - from) * (float)(passed / seconds);
            yield return Wait.Frame;
        }
        channel.Volume = to;
        done?.Invoke();
    }
}
