using Engine;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;

namespace ZarnClient.Kingdoms;

/// <summary>Shows whether a gatekeeper is awake: only while his season runs.</summary>
public sealed class KingdomMapBossBuilding : Component
{
    public required SceneObject activeVFX;
    public required EventType bossType;

    protected override void OnUpdate() =>
        activeVFX.SetActive(SeasonDataComponent.Instance?.GetSeasonFromPlacement(SeasonPlacement.Current, bossType) is not null);
}
