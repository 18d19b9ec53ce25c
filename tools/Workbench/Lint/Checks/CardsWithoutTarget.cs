/*
 * Finds cards whose target id is missing from the table that belongs to the type of the card.
 */
using ZarnCore;
using ZarnCore.Backend.Model;

namespace Workbench.Lint.Checks;

static class CardsWithoutTarget
{
    /// <summary>
    /// Comparing with `!= true` also catches a type without a table, where the result is null. Such
    /// a card is reported with "no table". The hidden room attack card is exempt.
    /// </summary>
    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables) =>
        from card in tables.Rows<CardSimDataFacade, CardRow>()
        where card.row.Id != Constants.HiddenRoomAttackCardID
        let target = card.row.Type switch
        {
            CardType.Hero => tables.Of<CharacterSimDataFacade>(),
            CardType.Spell => tables.Of<SpellDataFacade>(),
            CardType.Ability => tables.Of<AbilitySimDataFacade>(),
            CardType.Room => tables.Of<RoomRulesDataFacade>(),
            CardType.Kingdom => tables.Of<KingdomCardSimDataFacade>(),
            _ => null,
        }
        where target?.Ids.Contains(card.row.TargetId) != true
        select card.table.Wrong(
            card.row, "targetid", $"{target?.Id ?? "no table"} has no {card.row.TargetId} for a card of type {card.row.Type}");
}
