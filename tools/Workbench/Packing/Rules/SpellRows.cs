using ZarnCore;

namespace Workbench.Packing.Rules;

sealed class SpellRows(AbilityRows abilities)
{
    public List<SpellDataFacade.MappedRows> Rows { get; } = [];

    public void Add(Entry entry)
    {
        var might = entry.Numbers("might");
        Rows.Add(new()
        {
            spellId = entry.Id!.Value,
            internalName = entry.Name,
            abilityId = abilities.AddChild(entry, "casts", AbilityUse.Spell),
            mightPoints = might[0],
            additionalCostPerDuplicate = might[1],
            trapTargeting = TargetingBehaviors.Enemy | TargetingBehaviors.Closest,
            trapVFX = "Spell_Trap",
            options = entry.Flags<SpellOptions>(),
        });
    }
}
