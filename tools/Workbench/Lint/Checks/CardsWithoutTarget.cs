using ZarnCore;
using ZarnCore.Backend.Model;

namespace Workbench.Lint.Checks;

static class CardsWithoutTarget
{
    [LintCheck]
    public static IEnumerable<Finding> Find(Tables tables) =>
        from card in tables.Rows<CardSimDataFacade, CardSimDataFacade.MappedRows>()
        where card.row.cardid != Constants.HiddenRoomAttackCardID
        let target = card.row.targettype switch
        {
            CardType.Hero => tables.Of<CharacterSimDataFacade>(),
            CardType.Spell => tables.Of<SpellDataFacade>(),
            CardType.Ability => tables.Of<AbilitySimDataFacade>(),
            CardType.Room => tables.Of<RoomRulesDataFacade>(),
            CardType.Kingdom => tables.Of<KingdomCardSimDataFacade>(),
            _ => null,
        }
        where target?.Ids.Contains(card.row.targetid) != true
        select card.table.Wrong(
            card.row, "targetid", $"{target?.Id ?? "no table"} has no {card.row.targetid} for a card of type {card.row.targettype}");
}
