/*
 * Holds the parameters that several events share, as extensions that change the given event and
 * return it for chaining. An event keeps each parameter at the place where it was first set, so
 * the order of calls matters, and a later call can replace a value without moving it. WithLoot and
 * WithRewards work together in this way, with CollectedName giving both the same names.
 */
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient;

/// <summary>The figures that many events have in common, in their fixed order.</summary>
static class CommonFigures
{
    /// <summary>
    /// Divides a count of turns into seconds: 480 turns are 120 seconds.
    /// </summary>
    public const int TurnsPerSecond = 4;

    /// <summary>The key of the card's name.</summary>
    public static string NameOf(int cardId) => Tables.Cards.Find(cardId)?.Look.Name ?? "";

    extension(AnalyticsEvent told)
    {
        public AnalyticsEvent WithCard(Card card) => told.With(
            ("cardName", NameOf(card.CardId)), ("cardLevel", card.DisplayLevel), ("cardRarity", card.Rarity), ("cardType", card.CardType));

        // Seen from the attacker: 1 star against 3 gives an outcome of -1 and a difference of -2.
        public AnalyticsEvent WithStars(int attacker, int defender) => told.With(
            ("outcome", attacker.CompareTo(defender)), ("starDifference", attacker - defender),
            ("attackerStars", attacker), ("defenderStars", defender));

        public AnalyticsEvent WithLayout(PlayerProfile player) =>
            told.With(("fortLayoutID", player.ActiveLayoutIndex), ("fortLayoutKey", player.GetLayoutKey()));

        public AnalyticsEvent WithLevel(CampaignLevel level) =>
            told.With(("campaignChapter", level.Chapter.TelemetryId), ("campaignLevel", level.TelemetryId));

        /// <summary>What the attacker has taken, harvesters included.</summary>
        public AnalyticsEvent WithLoot(CombatCurrencyRecovered loot, params ReadOnlySpan<RewardType> currencies)
        {
            // Only currencies known to CollectedName may be passed, since a null name would throw
            // as a key. The result of With can be dropped, because it is the same event.
            foreach (var currency in currencies) told.With(CollectedName(currency)!, loot.GetAttackerCurrencyTotal(currency));
            return told;
        }

        public AnalyticsEvent WithLosses(CombatCurrencyRecovered loot) => told.With(
            ("defenderGoldLost", loot.GetDefenderCurrency(RewardType.Gold)),
            ("defenderCrystalsLost", loot.GetDefenderCurrency(RewardType.Crystals)),
            ("defenderPEPLost", loot.GetDefenderCurrency(RewardType.PEP)),
            ("defenderStoneLost", loot.GetDefenderCurrency(RewardType.Stone)));

        /// <summary>What the service has paid takes the place of what was carried away.</summary>
        public AnalyticsEvent WithRewards(List<Reward>? rewards)
        {
            // Without a list the amounts from WithLoot stay. An empty list is different: it sets
            // PEP and stone to 0 below.
            if (rewards is null) return told;
            foreach (var reward in rewards)
            {
                var type = reward.Type;
                // Victory points have a name of their own, as CollectedName doesn't know them.
                // Crowns are left out although it does.
                if (type == RewardType.VictoryPoints) told.With("victoryPointsGained", reward.Count);
                else if (type != RewardType.Crowns && CollectedName(type) is { } name) told.With(name, reward.Count);
            }
            // Once there is a list, PEP and stone count only as far as they were paid, while gold
            // and crystals keep the amount from WithLoot unless a reward replaces it. With 50 PEP
            // carried away and a single reward of 200 gold, goldCollected is 200 and pepCollected
            // is 0.
            if (!rewards.Exists(reward => reward.Type == RewardType.PEP)) told.With("pepCollected", 0);
            if (!rewards.Exists(reward => reward.Type == RewardType.Stone)) told.With("stoneCollected", 0);
            return told;
        }

        public AnalyticsEvent WithTourRank(PlayerProfile attacker, PlayerProfile defender)
        {
            // If the attacker isn't the local player, the defender is taken to be him.
            var own = attacker.PlayerId == LocalPlayer.LocalProfile.PlayerId ? attacker : defender;
            return told.With("userTourRank", Tables.Titles.Find(own.SeasonTourBracket.Title)?.Name ?? "No rank");
        }

        public AnalyticsEvent WithReplay(BattleSummary battle) => told.WithReplay(
            battle.Defender?.PlayerId, LocalPlayer.LocalProfile.PlayerId, battle.AttackerStars, battle.DefenderStars);

        /// <summary>The outcome is that of the viewer's side.</summary>
        public AnalyticsEvent WithReplay(string? defender, string? viewer, int attackerStars, int defenderStars)
        {
            // If the attacker has 3 stars and the defender 1, a viewer who defended gets -1 and
            // anyone else 1. The star difference is 2 for both, as it has no sign here.
            var (outcome, hasDefended) = (attackerStars.CompareTo(defenderStars), defender == viewer);
            return told.With(
                ("outcome", hasDefended ? -outcome : outcome), ("replayType", hasDefended ? "Defense" : "Attack"),
                ("starDifference", Math.Abs(attackerStars - defenderStars)), ("attackerStars", attackerStars),
                ("defenderStars", defenderStars));
        }
    }

    /// <summary>None for what isn't collected as an amount.</summary>
    public static string? CollectedName(RewardType currency) => currency switch
    {
        RewardType.Gold => "goldCollected",
        RewardType.Crystals => "crystalsCollected",
        RewardType.PEP => "pepCollected",
        RewardType.Stone => "stoneCollected",
        RewardType.Crowns => "crownsCollected",
        _ => null,
    };
}
