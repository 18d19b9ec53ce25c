/*
 * Holds what is needed to show a character: model, effects, health bar, shadow and the changes of
 * his looks with his level. CharacterRow.Look takes the row by position, so the order must match
 * that of the battle values. Sizes are stored as whole numbers in different units, and the
 * computed properties at the end turn some columns into values ready for use.
 */
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>How characters look. A character has the same position here as in <see cref="CharacterSimDataFacade"/>.</summary>
public sealed class CharacterRenderingDataFacade()
    : RulesDataFacade<CharacterRenderingDataFacade, int, CharacterLookRow>(new(look => look.CharacterId));

public sealed record CharacterLookRow : RulesRow
{
    /// <summary>
    /// Serves lookups by id; CharacterRow.Look doesn't compare it with its own id, so a shifted row
    /// would show another character without an error.
    /// </summary>
    [Slot(0), Key("characterid"), RowKey] public int CharacterId { get; init; }
    [Slot(1), Key("internalname")] public string Name { get; init; } = "";
    [Slot(2), Key("template")] public string Model { get; init; } = "";

    /// <summary>In degrees per second.</summary>
    [Slot(3), Key("rotationspeed")] public int RotationSpeed { get; init; }

    [Slot(4), Key("targetnode")] public string TargetNode { get; init; } = "";
    [Slot(5), Key("summonedvfx"), Refers<VFXDataFacade>] public string SummonedEffect { get; init; } = "";
    [Slot(6), Key("headstatusoffset")] public int HeadStatusOffset { get; init; }
    [Slot(7), Key("healthbaroffset")] public int HealthBarOffset { get; init; }
    [Slot(8), Key("healthbartracknode")] public string HealthBarNode { get; init; } = "";

    /// <summary>In thousandths.</summary>
    [Slot(9), Key("healthbarscale")] public int HealthBarScale { get; init; }

    [Slot(10), Key("flyingheight")] public int FlyingHeight { get; init; }
    /// <summary>
    /// Only the value 1 makes him fall; with any other, Falls is false.
    /// </summary>
    [Slot(11), Key("usedeathanim")] public int DeathAnimation { get; init; }
    [Slot(12), Key("shrinkReductionPercent")] public int ShrunkPercent { get; init; }
    [Slot(13), Key("growthIncreasePercent")] public int GrownPercent { get; init; }
    [Slot(14), Key("deathvfx"), Refers<VFXDataFacade>] public string DeathEffect { get; init; } = "";
    [Slot(15), Key("troopSprite")] public string Picture { get; init; } = "";
    [Slot(16), Key("blobbyShadow")] public bool HasShadow { get; init; }
    [Slot(17), Key("blobbyShadowScale")] public double ShadowScale { get; init; }
    [Slot(18), Key("blobbyShadowOffset")] public double ShadowOffset { get; init; }
    /// <summary>
    /// In hundredths, unlike the scale of the health bar.
    /// </summary>
    [Slot(19), Key("leaderScaleMultiplier")] public int LeaderPercent { get; init; }
    /// <summary>
    /// UpgradeAt compares a character's level with these to choose the step of his looks.
    /// </summary>
    [Slot(20), Key("visualUpgradeLvls")] public int[] UpgradeLevels { get; init; } = [];

    /// <summary>Whether he falls when he dies, instead of bursting.</summary>
    public bool Falls => DeathAnimation == 1;
    /// <summary>
    /// Divides by a float to keep the fraction: 125 gives 1.25, where whole numbers would give 1. A
    /// column left at 0 gives a scale of 0.
    /// </summary>
    public float LeaderScale => LeaderPercent / 100f;

    /// <summary>The step of his looks at a level, or -1 if they never change.</summary>
    public int UpgradeAt(int level) => VisualUpgrades.StepAt(level, UpgradeLevels);
}
