/*
 * Raises one of the player's cards by a level. UpgradeCard looks up the row of the next level,
 * checks what this kind of card requires, takes the payment through Charge and then gives the
 * experience for the step. Checks that can refuse the card itself come before the charge.
 */
using HouseServer.Fortresses;
using HouseServer.Requests;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer.Players;

static class Cards
{
    /// <summary>Heroes, spells and rooms take copies and gold; an ability takes spirit, and stays below its hero.</summary>
    [Answers("UpgradeCard", ProfileShape.Core, "HANDLED_COST_MISMATCH")]
    public static void UpgradeCard(Visit visit, Fields request)
    {
        var rules = CardProgressionDataFacade.Instance;
        var card = visit.Profile.GetPlayerCard(request.NumberInText("cardId")) ?? throw Refusal.BadData("not his card");
        // The row is that of the level to be reached, and a negative index means that this rarity
        // has no such level.
        if (rules.GetIndex(card.Rarity, card.Level + 1) is not (>= 0 and var row)) throw Refusal.BadData("the card can't grow further");

        if (card.CardType == CardType.Ability)
        {
            // The comparison uses the level before the upgrade: under a hero of level 4, an
            // ability may go from 3 to 4 but not to 5.
            if (!visit.Profile.PEPUnlocked || card.Level >= LevelOfHero(visit.Profile, card)) throw Refusal.BadData("an ability stays below its hero");
            visit.Charge(CurrencyType.PEP, rules.GetUpgradeCostPEP(row), request.Costs(), $"card {card.CardId}");
        }
        else
        {
            var copies = rules.GetCardsToThisLevel(row);
            if (card.Count < copies) throw Refusal.BadData($"{copies} copies are needed");
            visit.Charge(CurrencyType.Gold, rules.GetUpgradeCostGold(row), request.Costs(), $"card {card.CardId}");
            card.Count -= copies;
        }
        // The harvester is banked while the room's card still has its old level.
        if (card.CardType == CardType.Room) visit.BankHarvester(card.TargetId);
        card.Level++;
        visit.GainXp(rules.GetUpgradeXpGain(row));
    }

    static int LevelOfHero(PlayerProfile profile, Card ability)
    {
        var characters = CharacterSimDataFacade.Instance;
        var hero = profile.PlayerCards.Find(card => card.CardType == CardType.Hero
            && characters.IndexFromID(card.TargetId) == characters.IndexFromID(ability.TargetId));
        // Without the hero the level is 0, so his abilities can't be upgraded.
        return hero?.Level ?? 0;
    }
}
