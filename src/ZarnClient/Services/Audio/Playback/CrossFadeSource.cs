using Engine;
using Engine.Sound;

namespace TolmCommon.Client.Audio;

/// <summary>Two channels by turns: one comes while the other goes.</summary>
public abstract class CrossFadeSource : Component
{
    TolmAudioSource current = null!, fadeSource = null!;
    float fadeOutTime;

    public bool IsPlaying => current.AudioSource.IsPlaying;

    public virtual void StopMusic()
    {
        foreach (var source in new[] { current, fadeSource })
        {
            source.StopFades();
            source.Stop();
        }
    }

    /// <summary>What plays goes in its own time, what comes comes in its own.</summary>
    protected void PlayMusic(IFadeData? music)
    {
        if (fadeOutTime > 0 && current.AudioSource.IsPlaying)
        {
            fadeSource.StopFades();
            fadeSource.Stop();
            (current, fadeSource) = (fadeSource, current);
            fadeSource.FadeOut(fadeOutTime);
        }
        else current.Stop();
        fadeOutTime = music?.FadeOutTime ?? 0;
        if (music?.Clip is null) return;
        current.SetUp(music);
        current.FadeIn(music.FadeInTime);
    }

    protected override void OnWake() =>
        (fadeSource, current) = (new(SceneObject.Add(new SoundSource()), this), new(SceneObject.Add(new SoundSource()), this));
}
