using Engine.Sound;
using TolmCommon.Client.Audio;

namespace ZarnClient.Audio;

/// <summary>A packed sound by its file name, and how it is played. If there is no such file, nothing is played.</summary>
public class ClipData(string name, MixerType mixerType = MixerType.SFXGeneral) : IFadeData
{
    public string Name => name;
    public float Volume { get; init; } = 1;
    public int Priority { get; init; } = 128;
    public bool Loop { get; init; }
    public float FadeInTime { get; init; }
    public float FadeOutTime { get; init; } = 0.2f;

    /// <summary>Only for sounds in the world; null for the distances of their player.</summary>
    public float? MinDistance { get; set; }

    public float? MaxDistance { get; set; }

    public SoundClip? Clip => SoundShelf.Find(name);

    public virtual void SetParametersOn(SoundSource channel)
    {
        channel.Group = AudioManager.Instance?.GetMixerGroup(mixerType);
        (channel.Clip, channel.Volume, channel.Loop, channel.Priority) = (Clip, Volume, Loop, Priority);
        channel.MinDistance = MinDistance ?? channel.MinDistance;
        channel.MaxDistance = MaxDistance ?? channel.MaxDistance;
    }
}
