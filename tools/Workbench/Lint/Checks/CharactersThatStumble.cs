/*
 * Checks the speed of all characters, and for heroes also that they have exactly two abilities and
 * that each has a card.
 */
using ZarnCore;
using ZarnCore.Backend.Model;

namespace Workbench.Lint.Checks;

static class CharactersThatStumble
{
    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables)
    {
        // The type is part of the pair, so a card of another type with the same target id doesn't
        // count.
        var cards = tables.Rows<CardSimDataFacade, CardRow>()
            .Select(card => (card.row.Type, card.row.TargetId)).ToHashSet();
        foreach (var (table, character) in tables.Rows<CharacterSimDataFacade, CharacterRow>())
        {
            if (character.Speed is < SpeedGear.Slowest or > SpeedGear.Fast)
                yield return table.Wrong(character, "speed", $"{character.Speed} leaves no gear for what slows or hastes it");
            // The rules below are for heroes only.
            if (!character.Options.HasFlag(CharacterOptions.IsHero)) continue;
            if (character.AbilityIds.Length != 2)
                yield return table.Wrong(character, "triggeredAbilities", "a hero brings two cards");
            foreach (var ability in character.AbilityIds.Where(ability => !cards.Contains((CardType.Ability, ability))))
                yield return table.Wrong(character, "triggeredAbilities", $"{ability} has no card");
        }
    }
}
