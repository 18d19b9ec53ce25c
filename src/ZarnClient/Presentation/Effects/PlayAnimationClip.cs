using Engine;
using Engine.Animation;
using TolmCommon.Core;

namespace ZarnClient;

/// <summary>Asks for a clip by its name.</summary>
public sealed class PlayAnimationClipEvent : StaticBaseEvent<PlayAnimationClipEvent, string>;

public sealed class AnimationClipFinishedPlaying : StaticBaseEvent<AnimationClipFinishedPlaying, string>;

/// <summary>Plays a clip when somebody asks for it, one at a time, and tells when it has ended.</summary>
public sealed class PlayAnimationClip : Component
{
    public required ClipPlayer myAnimation;

    string? playingClip;

    public static bool IsPlaying(string clip) =>
        Scene.Roots.SelectMany(root => root.GetAllBelow<PlayAnimationClip>()).Any(player => player.playingClip == clip);

    protected override void OnEnable() => PlayAnimationClipEvent.AddListener(this, Play);

    protected override void OnUpdate()
    {
        if (playingClip is not { } ended || myAnimation.IsPlaying) return;
        playingClip = null;
        AnimationClipFinishedPlaying.SendMessage(ended);
    }

    void Play(string clip)
    {
        if (playingClip is null && clip.Length > 0 && myAnimation.Play(clip)) playingClip = clip;
    }
}
