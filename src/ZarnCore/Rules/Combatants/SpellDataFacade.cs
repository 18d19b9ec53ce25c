/*
 * Holds the spells and presents them as combatants, so that one row serves both a cast spell and a
 * trap. The ability and the trap's targeting are passed on under the names that ICombatantRow
 * uses. Awareness comes from the range of the ability and not from a column here, and the level
 * makes no difference to it.
 */
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

[Flags]
public enum SpellOptions { None = 0, CanTriggerTraps = 1 }

/// <summary>Spells that attackers cast, which are also used as traps in fortresses.</summary>
public sealed class SpellDataFacade() : RulesDataFacade<SpellDataFacade, int, SpellRow>(new(spell => spell.Id))
{
    public override bool Sim => true;
}

public sealed record SpellRow : RulesRow, ICombatantRow
{
    [Slot(0), Key("spellId"), RowKey] public int Id { get; init; }
    [Slot(1), Key("internalName")] public string Name { get; init; } = "";
    [Slot(2), Refers<AbilitySimDataFacade>] public int AbilityId { get; init; }
    [Slot(3)] public int MightPoints { get; init; }
    [Slot(4)] public int AdditionalCostPerDuplicate { get; init; }
    [Slot(5)] public TargetingBehaviors TrapTargeting { get; init; }
    [Slot(6), Key("trapVFX"), Refers<VFXDataFacade>] public string TrapEffect { get; init; } = "";
    [Slot(7)] public SpellOptions Options { get; init; }

    public CombatantType Type => CombatantType.Spell;
    public bool CanTriggerTraps => (Options & SpellOptions.CanTriggerTraps) != 0;
    /// <summary>
    /// Visible only through the interface; code that holds a SpellRow reads AbilityId and
    /// TrapTargeting instead.
    /// </summary>
    int ICombatantRow.PrimaryAbilityId => AbilityId;
    TargetingBehaviors ICombatantRow.PrimaryTargeting => TrapTargeting;

    /// <summary>A trap detects enemies within the range of its ability.</summary>
    public void SetCombatStats(int level, CombatStats stats) => stats.Awareness = Tables.Abilities[AbilityId].Range;
}
