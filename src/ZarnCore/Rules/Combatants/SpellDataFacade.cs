using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

[Flags]
public enum SpellOptions { None = 0, CanTriggerTraps = 1 }

/// <summary>Spells that attackers cast, which are also used as traps in fortresses.</summary>
public sealed class SpellDataFacade : RulesDataFacade<SpellDataFacade, SpellDataFacade.MappedRows>, ICombatantSimDataProvider
{
    readonly RowIndex<MappedRows, int> byId = new(row => row.spellId);

    public override bool Sim => true;

    public bool SetProperties(int index, Combatant combatant) => true;

    /// <summary>A trap detects enemies within the range of its ability.</summary>
    public bool SetCombatStats(int index, int level, CombatStats stats)
    {
        var abilities = AbilitySimDataFacade.Instance;
        stats.Awareness = abilities.GetAbilityRange(abilities.GetIndexOfAbilityID(GetBasicAbilityID(index, true)));
        return true;
    }

    public int GetMaxHealth(int index, int level) => 0;
    public int GetBasicAbilityID(int index, bool primaryAbility) => index >= 0 && primaryAbility ? Rows[index].abilityId : 0;
    public int GetDeathAbilityID(int index) => 0;
    public TargetingBehaviors GetTargetingBehaviors(int index, bool primaryAbility) =>
        primaryAbility ? Rows[index].trapTargeting : TargetingBehaviors.None;
    public int IndexFromID(int spellId) => Find(byId, spellId);
    public int IDFromIndex(int index) => Rows[index].spellId;

    public bool ContainsKeyID(int spellId) => Find(byId, spellId) >= 0;
    public string GetInternalNameFromIndex(int index) => index < 0 ? "" : Rows[index].internalName;
    public string GetTrapVFX(int index) => index < 0 ? "" : Rows[index].trapVFX;
    public int GetMightPoints(int index) => Rows[index].mightPoints;
    public int GetAdditionalCostPerDuplicate(int index) => Rows[index].additionalCostPerDuplicate;
    public SpellOptions GetOptions(int index) => Rows[index].options;
    public bool HasOptions(int index, SpellOptions options) => Rows[index].options.HasFlag(options);

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int spellId;
        [Slot(1)] public string internalName = "";
        [Slot(2), Refers<AbilitySimDataFacade>] public int abilityId;
        [Slot(3)] public int mightPoints;
        [Slot(4)] public int additionalCostPerDuplicate;
        [Slot(5)] public TargetingBehaviors trapTargeting;
        [Slot(6), Refers<VFXDataFacade>] public string trapVFX = "";
        [Slot(7)] public SpellOptions options;
    }
}
