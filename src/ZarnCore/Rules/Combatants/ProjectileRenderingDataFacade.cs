using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>How the time of a flight is determined: by the angle of its arc, by its speed, or by the battle.</summary>
public enum ProjectileTiming { SetAngle, SetSpeed, SetTime }

/// <summary>
/// How projectiles look and fly. A projectile has the same position here as in <see cref="ProjectileSimDataFacade"/>.
/// </summary>
public sealed class ProjectileRenderingDataFacade()
    : RulesDataFacade<ProjectileRenderingDataFacade, int, ProjectileLookRow>(new(look => look.ProjectileId));

public sealed record ProjectileLookRow : RulesRow
{
    [Slot(0), Key("combatantid"), RowKey] public int ProjectileId { get; init; }
    [Slot(1)] public string Model { get; init; } = "";
    [Slot(2)] public string Bone { get; init; } = "";
    [Slot(3)] public int Speed { get; init; }
    [Slot(4), Key("yoffset")] public int Elevation { get; init; }
    [Slot(5), Key("impactvfx"), Refers<VFXDataFacade>] public string ImpactEffect { get; init; } = "";

    /// <summary>In degrees.</summary>
    [Slot(6)] public int FiringAngle { get; init; }

    [Slot(7), Key("gravity")] public int Thousandths { get; init; }
    [Slot(8), Key("timingType")] public ProjectileTiming Timing { get; init; }

    public float Gravity => Thousandths / 1000f;
}
