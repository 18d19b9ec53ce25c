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

    /// <summary>What is heard of the people in a room.</summary>
    public sealed class RoomAudio : Component
    {
        public required EnumArray<ClipData, RoomAudioEvent> eventClips;

        public ClipData GetEventClip(RoomAudioEvent moment) => eventClips[moment];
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
