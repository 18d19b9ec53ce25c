/*
 * Raises one of the player's cards by a level, in the order check, payment, change: the refusals
 * and the charge come before the card is touched.
 */
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

static class UpgradeCard
{
    /// <summary>
    /// Heroes, spells and rooms cost copies and gold. Abilities cost spirit, and their level stays below that of their hero.
    /// </summary>
    [Answers("UpgradeCard", ProfileShape.Core)]
    public static void Upgrade(Visit visit, Fields request)
    {
        var card = visit.Profile.GetPlayerCard(request.NumberInText("cardId")) ?? throw Refusal.BadData("not his card");
        if (card.NextLevel is not { } next
            || !CardUtilities.CheckCanUpgrade(card, visit.Profile)
            || CardUtilities.GetUpgradeCost(card) is not var (currency, price))
            throw Refusal.TooLate($"card {card.CardId} can't be upgraded now");
        visit.Charge(currency, price, request.Costs(), $"card {card.CardId}");

        // The row in next was read before the level rises, so its copies and experience belong to
        // the step being paid for.
        if (card.CardType != CardType.Ability) card.Count -= next.Copies;
        // Harvests are banked while the card still has its old level.
        if (card.CardType == CardType.Room) visit.BankHarvester(card.TargetId);
        if (card.CardType == CardType.Kingdom) KingdomCards.BankAll(visit, card.CardId);
        card.Level++;
        visit.Profile.Fortress?.ForgetCards();
        visit.GainXp(next.Experience);
        visit.Count(MissionPlusRequirementType.UpgradeCard);
    }
}
