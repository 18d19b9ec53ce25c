using Engine;
using Engine.Sound;
using TolmCommon.Core;

namespace TolmCommon.Client.Audio;

/// <summary>Two channels that alternate: one fades in while the other fades out.</summary>
public abstract class CrossFadeSource : Component
{
    TolmAudioSource current = null!, fadeSource = null!;
    float fadeOutTime;

    /// <summary>At once, without a fade.</summary>
    [Offered]
    public virtual void StopMusic()
    {
        foreach (var source in new[] { current, fadeSource })
        {
            source.StopFades();
            source.Stop();
        }
    }

    /// <summary>The old music fades out in its own time, the new one fades in with its own.</summary>
    protected void PlayMusic(IFadeData? music)
    {
        if (fadeOutTime > 0 && current.AudioSource.IsPlaying)
        {
            fadeSource.StopFades();
            fadeSource.Stop();
            (current, fadeSource) = (fadeSource, current);
            fadeSource.FadeOut(fadeOutTime);
        }
        else
        {
            current.StopFades();
            current.Stop();
        }
        fadeOutTime = music?.FadeOutTime ?? 0;
        if (music?.Clip is null) return;
        current.SetUp(music);
        current.FadeIn(music.FadeInTime);
    }

    protected override void OnWake() =>
        (fadeSource, current) = (new(SceneObject.Add(new SoundSource()), this), new(SceneObject.Add(new SoundSource()), this));
}
