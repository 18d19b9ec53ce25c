using ZarnClient.Audio;
using ZarnCore;
using static ZarnClient.Audio.AmbienceType;

namespace ZarnClient.Kingdoms;

/// <summary>Lets the land in the middle of the picture be heard.</summary>
public sealed class MapHexLayout : MapBaseView
{
    /// <summary>By the kind of ground. Over water the last land goes on.</summary>
    static readonly AmbienceType[] Sounds = [None, Kingdoms_Biome1, Kingdoms_Biome2, Kingdoms_Biome3, Kingdoms_Biome3, Kingdoms_Biome1];

    AmbienceType ambientAudio;

    protected override void OnLateUpdate()
    {
        if (Map is not { Initialized: true } || !UpdateGridSize()) return;
        var ground = MapHexBinaryData.Instance.GetHexCoordValue(new((TopLeft.x + BottomRight.x) / 2, (TopLeft.y + BottomRight.y) / 2));
        if (Sounds[ground] is None || Sounds[ground] == ambientAudio) return;
        AudioManager.Instance?.StopAmbience(ambientAudio);
        AudioManager.Instance?.PlayAmbience(ambientAudio = Sounds[ground]);
    }

    protected override void OnDestroy() => AudioManager.Instance?.StopAmbience(ambientAudio);
}
