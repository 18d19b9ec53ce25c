using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

[Flags]
public enum StationaryRenderingOptions
{
    None = 0,

    /// <summary>Mirrored while its owner is further right.</summary>
    DirectionScaleToOwner = 1,
    KeepRendererOnDeath = 2,
    NoHealthBar = 4,
    HasSpawnTimer = 8,
    NoDamageText = 16,
}

/// <summary>How objects in rooms look. An object has the same position here as in <see cref="StationaryCombatantSimDataFacade"/>.</summary>
public sealed class StationaryCombatantRenderingDataFacade()
    : RulesDataFacade<StationaryCombatantRenderingDataFacade, int, ObjectLookRow>(new(look => look.ObjectId));

public sealed record ObjectLookRow : RulesRow
{
    [Slot(0), Key("combatantid"), RowKey] public int ObjectId { get; init; }
    [Slot(1), Key("combatantname")] public string Name { get; init; } = "";
    [Slot(2)] public string Model { get; init; } = "";

    /// <summary>In degrees per second.</summary>
    [Slot(3), Key("rotationspeed")] public int RotationSpeed { get; init; }

    [Slot(4), Key("rotationangle")] public int RotationAngle { get; init; }
    [Slot(5), Key("rotationbone")] public string RotationBone { get; init; } = "";
    [Slot(6), Key("tiltspeed")] public int TiltSpeed { get; init; }
    [Slot(7), Key("tiltangle")] public int TiltAngle { get; init; }
    [Slot(8), Key("tiltbone")] public string TiltBone { get; init; } = "";
    [Slot(9), Key("targetnode")] public string TargetNode { get; init; } = "";
    [Slot(10), Key("headstatusoffset")] public int HeadStatusOffset { get; init; }
    [Slot(11), Key("healthbaroffset")] public int HealthBarOffset { get; init; }

    /// <summary>In thousandths.</summary>
    [Slot(12), Key("healthbarscale")] public int HealthBarScale { get; init; }

    [Slot(13), Key("deathvfx"), Refers<VFXDataFacade>] public string DeathEffect { get; init; } = "";

    /// <summary>How far above its place it stands, in navigation nodes.</summary>
    [Slot(14), Key("modelHeight")] public int Elevation { get; init; }

    [Slot(15), Key("targetingVFX"), Refers<VFXDataFacade>] public string TargetingEffect { get; init; } = "";
    [Slot(16)] public StationaryRenderingOptions Options { get; init; }
    [Slot(17), Key("visualUpgradeLvls")] public int[] UpgradeLevels { get; init; } = [];

    public bool HasNoHealthBar => Options.HasFlag(StationaryRenderingOptions.NoHealthBar);

    /// <summary>The step of its looks at a level, or -1 if they never change.</summary>
    public int UpgradeAt(int level) => VisualUpgrades.StepAt(level, UpgradeLevels);
}
