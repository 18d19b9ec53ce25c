using Engine;
using TolmCommon.Core;

namespace ZarnClient.Audio;

/// <summary>Plays one of its sounds, chosen at random, when its object is enabled.</summary>
public sealed class AudioTrigger(params ClipData[] clipData) : Component
{
    const int NothingPlays = -1;

    int playingIndex = NothingPlays;

    bool IsOfInterface => Transform is RectTransform;

    public void Play()
    {
        if (clipData.Length == 0 || AudioManager.Instance is not { } audio) return;
        playingIndex = Luck.Dice.Next(clipData.Length);
        var sound = clipData[playingIndex];
        if (IsOfInterface) audio.PlayUIAudio(sound, Transform);
        else audio.Play3dSFX(sound, Transform);
    }

    public void Stop()
    {
        if (playingIndex == NothingPlays) return;
        var sound = clipData[playingIndex];
        playingIndex = NothingPlays;
        if (IsOfInterface) AudioManager.Instance?.StopUIAudio(sound);
        else AudioManager.Instance?.Stop3dSFX(sound);
    }

    protected override void OnEnable()
    {
        if (AudioManager.Instance is not null) Play();
        else FrameTasks.After(this, Wait.Until(() => AudioManager.Instance is not null), Play);
    }

    protected override void OnDisable()
    {
        StopTasks();
        if (playingIndex != NothingPlays && clipData[playingIndex].Loop) Stop();
    }

    protected override void OnDestroy() => Stop();
}
