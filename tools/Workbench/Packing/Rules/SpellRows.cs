/*
 * Turns each spell into a row and has AbilityRows add the ability under "casts", whose id links
 * the two tables.
 */
using ZarnCore;

namespace Workbench.Packing.Rules;

sealed class SpellRows(AbilityRows abilities)
{
    public List<SpellRow> Rows { get; } = [];

    public void Add(Entry entry)
    {
        // Both numbers are read by index, so "might" needs two: first the points, then the
        // additional cost per duplicate.
        var might = entry.Numbers("might");
        Rows.Add(new()
        {
            Id = entry.NeededId,
            Name = entry.Name,
            AbilityId = abilities.AddChild(entry, "casts", AbilityUse.Spell),
            MightPoints = might[0],
            AdditionalCostPerDuplicate = might[1],
            TrapTargeting = TargetingBehaviors.Enemy | TargetingBehaviors.Closest,
            TrapEffect = "Spell_Trap",
            Options = entry.Flags<SpellOptions>(),
        });
    }
}
