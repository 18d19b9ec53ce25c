/*
 * Turns messages about battles, challenges, replays and emojis into analytics events. Each entry
 * of Ears ties a message type to a function that builds the event, or gives null where there is
 * none to tell. Battle and Campaign also call SendCardsUsed, which records separate events for the
 * cards before their own event is returned. The shared figures come from the extensions in
 * CommonFigures. All these calls add to the same event, so their order is the order of its
 * parameters.
 */
using ZarnClient.GameModes;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient;

/// <summary>Battles, the cards that were used in them, and replays.</summary>
static class BattleCatalogue
{
    /// <summary>
    /// A finished attack becomes a campaign event if it has a level, otherwise a battle event. A
    /// finished defense is told only if it has a level. The last argument of the emoji message
    /// isn't used.
    /// </summary>
    public static Ear[] Ears { get; } =
    [
        Ear.On<BattleComplete, BattleComplete.EventParams>(battle =>
            battle.CampaignLevel is { } level ? Campaign(battle, level) : Battle(battle)),
        Ear.On<DefenseBattleComplete, DefenseBattleComplete.EventParams>(battle =>
            battle.CampaignLevel is { } level ? CampaignDefense(battle, level) : null),
        Ear.On<TelemetryCompleteGoddessChallenge, CombatResults>(Challenge),
        Ear.On<TelemetryLogReplay, BattleSummary, string>((battle, source) =>
            Event("replayWatched").WithReplay(battle).With("source", source)),
        Ear.On<TelemetryGuildReplay, GuildWallMessage>(GuildReplay),
        Ear.On<ResultsEmoji, string, int, int, string>((emoji, attacker, defender, _) =>
            Event("emoji").With("emoji", emoji).WithStars(attacker, defender)),
    ];

    /// <summary>The current battle's id by the service.</summary>
    public static string BattleId => DefendingPlayer.Instance?.BattleId ?? "Invalid";

    static AnalyticsEvent Event(string name, PlayerProfile? player = null) => DeltaDNAManager.CreateBaseEvent(name, player);

    static AnalyticsEvent Battle(BattleComplete.EventParams battle)
    {
        var (results, attacker, defender) = (battle.CombatResults, battle.AttackerProfile, battle.DefenderProfile);
        var local = LocalPlayer.LocalProfile;
        // Both the limits and today's totals are those of the local player, whichever side he is
        // on in the profiles of the battle.
        var (limit, today) = (Tables.PlayerLevels[local.Level], local.DailyAccumulators);
        // Read once, so that the card events and the battle event carry the same id and can be
        // matched.
        var battleId = BattleId;
        SendCardsUsed(attacker.CurrentRaidParty?.Cards, defender.FortressDeck, battleId);
        // Deck and portal are indices from 0 and are told from 1. WithRewards has to stay behind
        // WithLoot, because it overwrites some of the collected amounts; they keep the places that
        // WithLoot gave them. The medal changes come from the service's response, while
        // medalDifference compares the two profiles.
        return Event("battle", attacker)
            .With(
                ("raidDeckID", attacker.ActiveRaidPartyIndex + 1), ("compCondition", (int)results.CompleteCondition),
                ("medalDifference", attacker.Medals - defender.Medals), ("duration", results.TurnCount / CommonFigures.TurnsPerSecond))
            .WithLayout(defender)
            .WithStars(results.AttackerStars, results.DefenderStars)
            .With(
                ("flagDailyGoldLimit", today?.RaidGold == limit.MaxBattleGoldPerDay),
                ("flagDailyCrystalLimit", today?.RaidCrystals == limit.MaxBattleCrystalsPerDay),
                ("flagDailyPEPLimit", today?.RaidPEP == limit.MaxBattlePEPPerDay))
            .WithLoot(results.CombatCurrencyRecovered, RewardType.Gold, RewardType.Crystals, RewardType.PEP, RewardType.Stone)
            .WithLosses(results.CombatCurrencyRecovered)
            .With(
                ("defenderType", (int)defender.PlayerType), ("defenderID", defender.PlayerId), ("emojiUsed", battle.EmojiCount),
                ("flagFullVault", battle.RaidVaultsFull), ("portal", battle.Portal + 1), ("defenderUserLeague", defender.LeagueLevel),
                ("defenderUserLevel", defender.Level), ("defenderUserScore", defender.Medals), ("defenderUserXP", defender.Xp),
                ("flagRevenge", battle.IsRevengeBattle), ("levelDifference", attacker.Level - defender.Level),
                ("medalChange", battle.Response.GetStatValue(CombatStatType.Medals)),
                ("defenderMedalChange", battle.Response.GetStatValue(CombatStatType.DefenderMedalsChange)), ("battleID", battleId),
                ("seasonID", attacker.SeasonTourBracket.SeasonId))
            .WithTourRank(attacker, defender)
            .WithRewards(battle.Response.Rewards);
    }

    static AnalyticsEvent Campaign(BattleComplete.EventParams battle, CampaignLevel level)
    {
        var (results, attacker, defender) = (battle.CombatResults, battle.AttackerProfile, battle.DefenderProfile);
        // Without a fortress deck, only the attacker's cards are told.
        SendCardsUsed(attacker.CurrentRaidParty?.Cards, null, BattleId);
        // Here the collected amounts are those from the combat results and stay so, as no rewards
        // are applied afterwards. Only gold and crystals are named.
        return Event("campaign", attacker)
            .With("duration", results.TurnCount / CommonFigures.TurnsPerSecond)
            .WithLevel(level)
            .With(
                ("compCondition", (int)results.CompleteCondition), ("defenderUserLevel", defender.Level),
                ("levelDifference", attacker.Level - defender.Level), ("flagRepeat", battle.FlagRepeat))
            .WithLayout(defender)
            .WithStars(results.AttackerStars, results.DefenderStars)
            .WithLoot(results.CombatCurrencyRecovered, RewardType.Gold, RewardType.Crystals)
            .With("battleID", BattleId);
    }

    static AnalyticsEvent CampaignDefense(DefenseBattleComplete.EventParams battle, CampaignLevel level)
    {
        var (results, player) = (battle.CombatResults, battle.DefenderProfile);
        // Shares its name with the event for campaign attacks, but here the player is the
        // defender. Outcome and star difference are therefore seen from his side, the reverse of
        // WithStars: 2 stars for the defender and 1 for the attacker give 1 and 1. Gold and
        // crystals are fixed at 0. The level counts as a repeat if the player's campaign results
        // already contain it.
        return Event("campaign", player)
            .With(("compCondition", (int)results.CompleteCondition), ("duration", results.TurnCount / CommonFigures.TurnsPerSecond))
            .WithLevel(level)
            .With(
                ("goldCollected", 0), ("crystalsCollected", 0), ("outcome", results.DefenderStars.CompareTo(results.AttackerStars)),
                ("starDifference", results.DefenderStars - results.AttackerStars), ("defenderUserLevel", player.Level))
            .WithLayout(player)
            .With("flagRepeat", player.CampaignInfo.Results.Exists(result => result.LevelId == level.Id))
            .WithKnown("levelDifference", CombatMetadataComponent.Instance?.Challenge?.Level + player.Level);
    }

    static AnalyticsEvent Challenge(CombatResults results)
    {
        var player = LocalPlayer.LocalProfile;
        // The collected PEP is worked out from the tuning figures, not read from the results: a
        // reward of 100 plus 10 per level would give 150 at level 5. The portal is told from 1 and
        // left out if there is no register, since null + 1 is null. The outcome is 1 if the heroes
        // are dead and -1 in every other case, so there is no draw.
        return Event("challenge")
            .With(
                ("pepCollected", Tuning.Game.ChallengeReward + Tuning.Game.ChallengeRewardPerPlayerLevel * player.Level),
                ("bonusPointsGained", Tuning.Game.BonusPointsPerChallenge),
                ("bonusPointType", "GoddessChallenge"),
                ("challengeID", player.ActiveChallenge))
            .WithKnown("portal", PortalPlacementRegister.Instance?.SelectedPortalIndex + 1)
            .With(("duration", results.TurnCount / CommonFigures.TurnsPerSecond), ("compCondition", (int)results.CompleteCondition))
            .WithLayout(player)
            .With("outcome", results.CompleteCondition == CombatCompleteCondition.HeroesDead ? 1 : -1);
    }

    /// <summary>
    /// The viewer passed on is the author of the message, so outcome and replay type are told from
    /// the author's side, not from that of the local player. Messages with other custom data give
    /// no event.
    /// </summary>
    static AnalyticsEvent? GuildReplay(GuildWallMessage message) => message.CustomData is GuildWallMessageShareReplay replay
        ? Event("replayWatched")
            .WithReplay(replay.PlayerIdDefender, message.AuthorId, replay.StarsAttacker, replay.StarsDefender)
            .With("source", "guild")
        : null;

    /// <summary>Each card of an attack counts for itself; of a fortress, all that are alike are told at once.</summary>
    public static void SendCardsUsed(IEnumerable<Card?>? attack, IEnumerable<Card>? defense, string battleId)
    {
        // A missing list counts as empty, and empty places in the raid party are skipped.
        foreach (var card in attack ?? [])
            if (card is not null) Send(card, 1, "attack");
        // Three cards with the same CardId make one event with an amount of 3, whose name, level
        // and rarity are taken from the first of them.
        foreach (var alike in (defense ?? []).GroupBy(card => card.CardId)) Send(alike.First(), alike.Count(), "defense");

        // Recorded directly, since an entry of Ears can return only one event and a battle has
        // many cards.
        void Send(Card card, int amount, string side) => DeltaDNAManager.RecordEvent(Event("cardUsed")
            .With("battleID", battleId).WithCard(card).With(("cardAmount", amount), ("battleType", side)));
    }
}
