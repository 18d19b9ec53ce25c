using Engine.Sound;
using TolmCommon.Client.Audio;
using TolmCommon.Core;

namespace ZarnClient.Audio;

/// <summary>A packed sound by its file name, and how it is played. If there is no such file, nothing is played.</summary>
public class ClipData(string name, MixerType mixerType = MixerType.SFXGeneral) : IFadeData
{
    static readonly Dictionary<string, SoundClip?> Loaded = [];

    public string Name => name;
    public float Volume { get; init; } = 1;
    public int Priority { get; init; } = 128;
    public bool Loop { get; init; }
    public float FadeInTime { get; init; }
    public float FadeOutTime { get; init; } = 0.2f;

    /// <summary>Loaded when it is first played.</summary>
    public SoundClip? Clip
    {
        get
        {
            if (Loaded.TryGetValue(name, out var clip)) return clip;
            var file = PackedContent.PathOf($"sounds/{name}.wav");
            return Loaded[name] = File.Exists(file) ? SoundClip.Read(file) : null;
        }
    }

    public virtual void SetParametersOn(SoundSource channel)
    {
        channel.Group = AudioManager.Instance?.GetMixerGroup(mixerType);
        (channel.Clip, channel.Volume, channel.Loop, channel.Priority) = (Clip, Volume, Loop, Priority);
    }
}
