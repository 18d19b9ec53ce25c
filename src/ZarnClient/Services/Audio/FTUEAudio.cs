using Engine;
using TolmCommon.Client;

namespace ZarnClient.Audio;

/// <summary>The sounds for lessons. A lesson can bring a table of its own.</summary>
public sealed class FTUEAudio : Component
{
    public required EnumArray<ClipData, FTUEAudioClip> clips;
}
