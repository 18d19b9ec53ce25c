using Engine;
using TolmCommon.Client;

namespace ZarnClient.Audio
{
    /// <summary>The voice of a figure.</summary>
    public sealed class CharacterAudio : Component
    {
        public required EnumArray<ClipData, CharacterAudioEvent> eventClips;

        public ClipData GetEventClip(CharacterAudioEvent moment) => eventClips[moment];
    }
}

namespace ZarnClient
{
    /// <summary>Sounds for the same thing, of which one at a time is heard.</summary>
    public sealed class AudioGroup(params Audio.ClipData[] clips)
    {
        public IReadOnlyList<Audio.ClipData> Clips => clips;
    }
}
