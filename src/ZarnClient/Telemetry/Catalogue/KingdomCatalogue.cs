/*
 * Turns kingdom map actions into analytics events: battles, raid party journeys, fortress moves,
 * upgrades and repairs, healing and mine collection. Ears ties each signal to its builder. Battle
 * and Boss are the large ones: they read the combat results, sum up the heroes' health through
 * HeroHealth and also report the cards used through BattleCatalogue. Battle can record a second
 * event, a forced move, when a fortress falls. The other builders take their figures from the
 * signal and, where needed, from the local profile, the map or the tables.
 */
using TolmCommon.Client;
using ZarnClient.GameModes;
using ZarnClient.Kingdoms;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using static ZarnCore.KingdomBattleInfo;

namespace ZarnClient;

/// <summary>Journeys and battles across the kingdom map, and what is done for the fortress there.</summary>
static class KingdomCatalogue
{
    /// <summary>
    /// HeroesOfAParty is the number of fallen told after a surrender. The two spawner numbers are
    /// looked for in RoomsDestroyed by Boss.
    /// </summary>
    const int HeroesOfAParty = 3, LeftSpawner = 421766832, RightSpawner = 1879897507;

    /// <summary>The numbers by which the events tell targets apart.</summary>
    const int Fortress = 0, Camp = 1, Cave = 2, Building = 3, GateKeeper = 4;

    /// <summary>
    /// A repair sets flagGuild when the fortress owner is someone other than the local player.
    /// </summary>
    public static Ear[] Ears { get; } =
    [
        Ear.On<KingdomBattleComplete, KingdomBattleComplete.EventParams>(Battle),
        Ear.On<KingdomGKBattleComplete, IBackendCombatResults, PlayerProfile, KingdomBattleInfo>(Boss),
        Ear.On<KingdomSendRaidParty, int>(Send),
        Ear.On<KingdomSpeedUpRaidParty, int, int, int>((distance, duration, crowns) => Event("kingdomTravelSpeedup")
            .With(("distance", distance), ("duration", duration), ("crownsSpent", crowns))),
        Ear.On<KingdomMoveFortress, int, int, int, string>(Moved),
        Ear.On<KingdomFortressUpgrade, int, int>((level, stone) => Event("kingdomUpgrade")
            .With(("kingdomLevel", level), ("stoneSpent", stone))),
        Ear.On<TelemetryRepairFortress, int, int, int, string>((before, gained, stone, owner) => Event("kingdomRepaired")
            .With(
                ("kingdomHealthStarted", before), ("kingdomHealthGained", gained), ("stoneSpent", stone),
                ("flagGuild", owner != LocalPlayer.LocalProfile.PlayerId))),
        Ear.On<TelemetryHealRaidParty, Card, int, int, int>(Healed),
        Ear.On<TelemetryMineCollected, Harvester, CurrencyType, int>(MineCollected),
        Ear.On<TelemetryKingdomMineCollected, int, CurrencyType, int>(KingdomMineCollected),
    ];

    static AnalyticsEvent Event(string name, PlayerProfile? player = null) => DeltaDNAManager.CreateBaseEvent(name, player);

    static AnalyticsEvent Battle(KingdomBattleComplete.EventParams battle)
    {
        var (results, attacker, defender) = (battle.CombatResults, battle.AttackerProfile, battle.DefenderProfile);
        var (target, response) = (battle.KingdomBattleInfo, battle.Response);
        var (loot, battleId) = (results.CombatCurrencyRecovered, BattleCatalogue.BattleId);
        var told = Event("kingdomBattle", attacker);
        // A nonzero CardAttackingId means that a building on the map was attacked and not the
        // fortress itself; the same test picks defenderType further down.
        if (target.CardAttackingId != 0)
            told.With(("kingdomBuilding", StringTableComponent.Instance!.Localize(CommonFigures.NameOf(target.CardAttackingId))),
                ("flagRazed", false));
        told.With(("medalChange", response.GetStatValue(CombatStatType.Medals)), ("compCondition", (int)results.CompleteCondition))
            .WithRewards(response.Rewards)
            .With("defenderUserLevel", defender.Level).WithLayout(defender).With("battleID", battleId)
            .WithSeason(EventType.KingdomGames);

        // These stay 0 for an attack type without a case below, so the event still carries all
        // three amounts.
        int gold = 0, crystals = 0, spirits = 0;
        switch (target.AttackType)
        {
            // Fortress loot is what the combat really recovered, in contrast to outposts, whose
            // rewards are worked out from a table. Only here can pepCollected differ from 0.
            case KingdomAttackType.Fortress:
                (gold, crystals) = (loot.GetAttackerCurrencyTotal(RewardType.Gold), loot.GetAttackerCurrencyTotal(RewardType.Crystals));
                spirits = loot.GetAttackerCurrencyTotal(RewardType.PEP);
                told.WithTourRank(attacker, defender)
                    .With(
                        ("defenderID", defender.PlayerId), ("defenderUserScore", defender.Medals),
                        ("defenderType", target.CardAttackingId != 0 ? Building : Fortress))
                    .WithLoot(loot, RewardType.Stone).WithLosses(loot);
                BattleCatalogue.SendCardsUsed(attacker.CurrentRaidParty?.Cards, defender.FortressDeck, battleId);
                break;
            case KingdomAttackType.CrystalCave:
                // The table row is chosen by the defender's level, and a missing row counts as 0.
                // Gold is told in full, but crystals shrink with the objectives destroyed: 100
                // crystals with 2 of 3 objectives give 66.
                var cave = Tables.OutpostLoot.Find(OutpostEncounter.crystalCave, defender.Level);
                (gold, crystals) = (cave?.Gold ?? 0, ShareOf(cave?.Crystals ?? 0, results));
                told.With("defenderType", Cave);
                BattleCatalogue.SendCardsUsed(attacker.CurrentRaidParty?.Cards, null, battleId);
                break;
            case KingdomAttackType.Camp:
                // The mirror image of the cave: here gold depends on the objectives destroyed and
                // crystals are told in full.
                var camp = Tables.OutpostLoot.Find(OutpostEncounter.camp, defender.Level);
                (gold, crystals) = (ShareOf(camp?.Gold ?? 0, results), camp?.Crystals ?? 0);
                told.With("defenderType", Camp);
                BattleCatalogue.SendCardsUsed(attacker.CurrentRaidParty?.Cards, null, battleId);
                break;
        }
        // Turns are divided by TurnsPerSecond to give seconds. The outcome is 1 only when the
        // battle ended because all objectives were destroyed; any other ending gives -1.
        told.With(
            ("objectivesPossible", results.ObjectivesPossible), ("objectivesDestroyed", results.ObjectivesDestroyed),
            ("duration", results.TurnCount / CommonFigures.TurnsPerSecond), ("goldCollected", gold), ("crystalsCollected", crystals),
            ("pepCollected", spirits), ("championsKOed", Fallen(results)), ("outcome", HasDestroyedAll(results) ? 1 : -1));
        if (target.AttackType == KingdomAttackType.Fortress) AddFortress(told, battle);
        if (attacker.KingdomMap?.FortressInfo is { } home) told.With("distance", HexGrid.Distance(target.AttackCoord, home.Position));
        // The percentage is what the party has left: it subtracts the loss from the starting
        // health and divides by the full health of all its heroes.
        var (started, lost, most) = HeroHealth(attacker, results);
        return told
            .With(("raidHealthLost", lost), ("raidHealthStarted", started))
            .WithKnown("raidHealthPct", Percent(started - lost, most));
    }

    static void AddFortress(AnalyticsEvent told, KingdomBattleComplete.EventParams battle)
    {
        var (results, defender) = (battle.CombatResults, battle.DefenderProfile);
        // A defender without map or fortress data counts as having 0 health.
        var before = (int)(defender.KingdomMap?.FortressInfo?.FortressHealth ?? 0);
        // The sign is dropped, so kingdomHealthLost is positive whichever way the stat is stored.
        var lost = Math.Abs(battle.Response.GetStatValue(CombatStatType.KingdomsDamage));
        told.WithStars(results.AttackerStars, results.DefenderStars).With(
            ("defenderUserScore", defender.Medals), ("defenderUserLeague", defender.LeagueLevel), ("defenderUserXP", defender.Xp),
            ("kingdomHealthStarted", before), ("kingdomHealthLost", lost));
        // A loss that reaches the whole health razes the fortress: 500 lost of 500 qualifies, 499
        // does not. The move has to be recorded directly, since the caller can return only the
        // battle event. Stone 0 is what makes Moved treat it as razed.
        if (lost >= before) DeltaDNAManager.RecordEvent(Moved(0, 0, 0, defender.PlayerId!));
    }

    static AnalyticsEvent? Boss(IBackendCombatResults results, PlayerProfile attacker, KingdomBattleInfo target)
    {
        // Without a named guild there is no event. This must stay ahead of SendCardsUsed, or cards
        // would be reported for a battle that is not.
        if (attacker.Guild is not { Name.Length: > 0 } guild) return null;
        // The id is read once, so the report on cards and the boss event carry the same one.
        // Without a home position the distance below is null.
        var (battleId, home) = (BattleCatalogue.BattleId, attacker.KingdomMap?.FortressInfo?.Position);
        var (started, lost, most) = HeroHealth(attacker, results);
        BattleCatalogue.SendCardsUsed(attacker.CurrentRaidParty?.Cards, null, battleId);
        // The boss's starting health is its full health less the damage noted for the guild: with
        // 10000 health and 2500 damage it is 7500. A guild without such a record counts as having
        // done none.
        return Event("kingdomBoss", attacker)
            .With(
                ("compCondition", (int)results.CompleteCondition), ("bossHealthLost", results.Damage),
                ("duration", results.TurnCount / CommonFigures.TurnsPerSecond), ("flagDefeated", HasDestroyedAll(results)),
                ("flagLeftSpawner", results.RoomsDestroyed.Contains(LeftSpawner)),
                ("flagRightSpawner", results.RoomsDestroyed.Contains(RightSpawner)), ("guildID", guild.Hash),
                ("bossHealthStarted", Tuning.GateKeepers.First.Health - (guild.GateKeeper1?.Damage ?? 0)),
                ("raidHealthLost", lost), ("raidHealthStarted", started))
            .WithKnown("raidHealthPct", Percent(started, most))
            .With(("championsKOed", Fallen(results)), ("bossType", target.AttackType))
            .WithKnown("distance", home is { } from && Tables.SpecialOutposts.Nearest(OutpostEncounter.gateKeeper, from) is { } giant
                ? HexGrid.Distance(giant.Hex, from)
                : null)
            .With(("guildName", guild.Name), ("battleID", battleId))
            .WithSeason(EventType.GateKeeper1);
    }

    static AnalyticsEvent Send(int duration)
    {
        var player = LocalPlayer.LocalProfile;
        // Made into a list because it is summed twice below; otherwise every hero's health would
        // be worked out again.
        var heroes = HeroesOfParty(player).Select(hero => KingdomsCoreHelper.GetHeroHealth(hero)).ToList();
        var goal = KingdomsStateContainer.KingdomBattleInfo.AttackCoord;
        var told = Event("kingdomSend");
        // The test for more than 0 keeps an empty party from causing a division by zero; the
        // percentage is then left out. A party with 150 of 200 health gives 75.
        if (heroes.Sum(hero => hero.MaxHealth) is > 0 and var most)
            told.With("raidHealthPct", 100 * heroes.Sum(hero => hero.CurrentHealth) / most);
        // The order matters. No hex data, or no map handler, is told as a gatekeeper of level 15.
        // A building counts only if it has an owner; otherwise the hex can still match as an
        // outpost. A hex with neither adds no defender at all.
        switch (KingdomMapHelper.MapDataHandler?.GetHexData(goal))
        {
            case null:
                told.With(("defenderUserLevel", 15), ("defenderType", GateKeeper));
                break;
            case { Building: { OwnerId.Length: > 0 } building }:
                told.With(
                    ("defenderID", building.OwnerId), ("defenderUserLevel", building.Lvl),
                    ("defenderType", building.CardId != 0 ? Building : Fortress));
                break;
            case { Outpost: { } outpost }:
                // Outpost types other than these three give null for defenderType, but their level
                // is still told.
                told.With("defenderUserLevel", outpost.Lvl).WithKnown("defenderType", (OutpostEncounter)outpost.Type switch
                {
                    OutpostEncounter.camp => Camp,
                    OutpostEncounter.crystalCave => Cave,
                    OutpostEncounter.gateKeeper => GateKeeper,
                    _ => null,
                });
                break;
        }
        if (player.KingdomMap?.FortressInfo is { } home) told.With("distance", HexGrid.Distance(home.Position, goal));
        return told.With("duration", duration);
    }

    /// <summary>A fortress that was razed moves without stone.</summary>
    static AnalyticsEvent Moved(int stone, int distance, int distanceToGateKeeper, string defender)
    {
        // Stone alone decides whether the move was forced. The defender's id is added only then,
        // so the argument is ignored for a move that was paid for.
        var told = Event("kingdomMoved").With(
            ("stoneSpent", stone), ("distance", distance), ("distanceToGK", distanceToGateKeeper), ("flagRazed", stone == 0));
        return stone == 0 ? told.With("defenderID", defender) : told;
    }

    static AnalyticsEvent Healed(Card hero, int crowns, int gained, int before)
    {
        // Below this level healing costs nothing, so 0 is told whatever number of crowns the
        // signal brings. At the level itself the crowns count.
        var isFree = LocalPlayer.LocalProfile.Level < Tuning.Kingdom.HeroHealFreeUntilLevel;
        return Event("kingdomHealed").With(
            ("cardName", CommonFigures.NameOf(hero.CardId)), ("crownsSpent", isFree ? 0 : crowns), ("raidHealthGained", gained),
            ("raidHealthStarted", before), ("cardLevel", hero.Level), ("cardRarity", hero.Rarity), ("cardType", hero.CardType));
    }

    static AnalyticsEvent MineCollected(Harvester harvester, CurrencyType currency, int amount)
    {
        var told = Event("mineCollected").With("mineType", currency);
        // Card details need both a room card for the harvester and the player's own copy of it. If
        // either is missing, the event goes out without them.
        if (Tables.Cards.Find(harvester.RoomId, CardType.Room) is { } room && LocalPlayer.LocalProfile.GetPlayerCard(room.Id) is { } card)
            told.With(
                ("cardLevel", card.DisplayLevel), ("cardName", CommonFigures.NameOf(card.CardId)), ("cardRarity", card.Rarity),
                ("cardType", card.CardType));
        // All three amounts are told each time, with 0 for those that do not match: 250 gold gives
        // 250, 0 and 0.
        return told.With(
            ("goldCollected", currency == CurrencyType.Gold ? amount : 0),
            ("crystalsCollected", currency == CurrencyType.Crystals ? amount : 0),
            ("pepCollected", currency == CurrencyType.PEP ? amount : 0));
    }

    /// <summary>
    /// Unlike MineCollected, this tells only the amount of the currency collected, and the card's
    /// name is there even if the player lacks the card.
    /// </summary>
    static AnalyticsEvent KingdomMineCollected(int cardId, CurrencyType currency, int amount)
    {
        var told = Event("kingdomMineCollected").With("cardName", CommonFigures.NameOf(cardId));
        if (LocalPlayer.LocalProfile.GetPlayerCard(cardId) is { } card)
            told.With(("cardLevel", card.DisplayLevel), ("cardType", card.CardType), ("cardRarity", card.Rarity));
        // An empty collection leaves before the switch, so it has neither a mineType nor an
        // amount.
        if (amount == 0) return told;
        return currency switch
        {
            CurrencyType.Gold => told.With(("mineType", "gold mine"), ("goldCollected", amount)),
            CurrencyType.Crystals => told.With(("mineType", "crystal mine"), ("crystalsCollected", amount)),
            CurrencyType.Stone => told.With(("mineType", "quarry"), ("stoneCollected", amount)),
            CurrencyType.PEP => told.With(("mineType", "pep"), ("pepCollected", amount)),
            _ => told,
        };
    }

    /// <summary>
    /// Gives WithKnown a null id when the season component is not there or has no current season
    /// for this event type.
    /// </summary>
    static AnalyticsEvent WithSeason(this AnalyticsEvent told, EventType games) => told.WithKnown(
        "seasonID", ZarnCore.Seasons.SeasonDataComponent.Instance?.GetSeasonFromPlacement(SeasonPlacement.Current, games)?.SeasonId);

    /// <summary>
    /// An index outside the list of parties gives no heroes instead of an exception. OfType also
    /// drops empty card slots, so the filter on hero cards never meets a null.
    /// </summary>
    static IEnumerable<Card> HeroesOfParty(PlayerProfile player) =>
        player.KingdomRaidParty.ElementAtOrDefault(player.ActiveKingdomRaidPartyIndex)?.Cards.OfType<Card>()
            .Where(card => card.CardType == CardType.Hero) ?? [];

    /// <summary>
    /// Adds up health over the active party. Most covers every hero, while Started and Lost cover
    /// only those with health both before and after. Two heroes of 1000 each, one of them going
    /// from 900 to 400 and the other not in the results, give 900, 500 and 2000; Battle makes 25
    /// percent of that.
    /// </summary>
    static (int Started, int Lost, int Most) HeroHealth(PlayerProfile attacker, IBackendCombatResults results)
    {
        var sum = (Started: 0, Lost: 0, Most: 0);
        foreach (var hero in HeroesOfParty(attacker))
        {
            sum.Most += Tables.Characters[hero.TargetId].MaxHealth(hero.Level);
            if (!results.HeroStartingHealth.TryGetValue(hero.CardId, out var before)) continue;
            if (!results.HeroHealth.TryGetValue(hero.CardId, out var after)) continue;
            sum.Started += before;
            sum.Lost += before - after;
        }
        return sum;
    }

    /// <summary>
    /// Null instead of a division by zero when there are no heroes. The fraction is cut off, so 1
    /// of 3 gives 33.
    /// </summary>
    static int? Percent(int part, int most) => most == 0 ? null : (int)((float)part / most * 100);

    /// <summary>
    /// Multiplies before dividing, because these are whole numbers: 2 / 3 on its own would be 0. A
    /// battle without objectives gives the full reward.
    /// </summary>
    static int ShareOf(int reward, IBackendCombatResults results) =>
        results.ObjectivesPossible == 0 ? reward : reward * results.ObjectivesDestroyed / results.ObjectivesPossible;

    static bool HasDestroyedAll(IBackendCombatResults results) =>
        results.CompleteCondition == CombatCompleteCondition.ObjectivesDestroyed;

    /// <summary>
    /// A surrender counts as the loss of a full party, however many heroes were really killed.
    /// </summary>
    static int Fallen(IBackendCombatResults results) =>
        results.CompleteCondition == CombatCompleteCondition.Surrender ? HeroesOfAParty : results.HeroesKilled.Count;
}
