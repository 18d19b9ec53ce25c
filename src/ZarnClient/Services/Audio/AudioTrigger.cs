using Engine;
using TolmCommon.Core;
using ZarnClient.GameModes;

namespace ZarnClient.Audio;

/// <summary>Plays one of its sounds, chosen at random, when its object is enabled.</summary>
public sealed class AudioTrigger(params ClipData[] clipData) : Component
{
    const int NothingPlays = -1;

    int playingIndex = NothingPlays;

    /// <summary>Whether it is played as a sound of the interface, without a position.</summary>
    public bool useUIAudio;

    public bool followsTransform = true;
    public bool stopOnDisable;

    /// <summary>Whether another sound follows each one. Those of the interface are played once.</summary>
    public bool playOnComplete;

    public bool stopOnBattleComplete;

    /// <summary>The distances between which the sound gets quieter; without them those of all sounds in the world.</summary>
    public float? minDistance, maxDistance;

    bool IsOfInterface => useUIAudio || Transform is RectTransform;

    public void Play()
    {
        if (clipData.Length == 0 || AudioManager.Instance is not { } audio) return;
        playingIndex = Luck.Dice.Next(clipData.Length);
        var sound = clipData[playingIndex];
        (sound.MinDistance, sound.MaxDistance) = (minDistance ?? sound.MinDistance, maxDistance ?? sound.MaxDistance);
        Action? next = playOnComplete ? PlayAgain : null;
        if (IsOfInterface) audio.PlayUIAudio(sound, followsTransform ? Transform : null);
        else if (followsTransform) audio.Play3dSFX(sound, Transform, next);
        else audio.Play3dSFX(sound, Transform.Position, next);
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
        if (stopOnBattleComplete) BattleComplete.AddListener(this, BattleCompleteHandler);
        if (AudioManager.Instance is not null) Play();
        else FrameTasks.After(this, Wait.Until(() => AudioManager.Instance is not null), Play);
    }

    protected override void OnDisable()
    {
        StopTasks();
        if (stopOnDisable || (playingIndex != NothingPlays && clipData[playingIndex].Loop)) Stop();
    }

    protected override void OnDestroy() => Stop();

    void PlayAgain()
    {
        if (playingIndex != NothingPlays) Play();
    }

    void BattleCompleteHandler(BattleComplete.EventParams result) => Stop();
}
