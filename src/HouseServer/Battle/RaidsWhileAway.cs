using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>
/// Other players raid the fortress while its owner is away. Their raids are computed when he comes back, from the hours that have passed.
/// </summary>
static class RaidsWhileAway
{
    public const string Defence = "defence";

    const int FromLevel = 3;
    const long Hours = 4 * 3_600_000;
    const long LongestMemory = 7 * 86_400_000;
    const long Grace = 86_400_000;
    const long Shield = 8 * 3_600_000;
    const int PercentAWatch = 35;
    const int Most = 3;
    const int PercentToLose = 10;
    const int NearestNeighbours = 12;
    const int LevelsBehind = 4;

    /// <summary>A level more or less counts as much as so many hexes.</summary>
    const int LevelWeighs = 10;

    /// <summary>How much each point that the player's buildings take from a hero's health weakens a raid.</summary>
    const double WeaknessAPoint = 1 / 1500.0;

    /// <summary>The raids since the player was last here, newest last.</summary>
    public static List<BattleSummary> CatchUp(Visit visit)
    {
        var (profile, raids) = (visit.Profile, new List<BattleSummary>());
        if (profile.Level < FromLevel) return raids;
        var before = profile.KingdomMap?.FortressInfo is { } hold ? (hold.FortressHealth, hold.Position) : default;
        if (visit.Notes.InboundRaid is { } party && RaidParties.ArrivalOf(party) <= visit.Now) raids.Add(InboundRaid.Arrive(visit, party));
        var from = Math.Max(Math.Max(visit.Notes.LastSeen, profile.CreatedTs + Grace), visit.Now - LongestMemory);
        for (var watch = from / Hours + 1; watch <= visit.Now / Hours && raids.Count < Most; watch++)
        {
            var dice = visit.Chance.For("night", visit.Player.Id, watch);
            if (watch * Hours >= profile.ShieldedUntilTs && dice.Next(100) < PercentAWatch) raids.Add(Suffer(visit, dice, watch * Hours));
        }
        if (profile.KingdomMap?.FortressInfo is { } now && (now.FortressHealth, now.Position) != before)
        {
            visit.Away.Add(new()
            {
                Name = WYWAEventType.fortressHealthChange,
                OldValue = before.FortressHealth,
                NewValue = now.Position == before.Position ? now.FortressHealth : 0,
            });
        }
        return raids;
    }

    /// <summary>
    /// Raiders are measured by the player's heroes, so that whoever neglects his hold for them feels it. With these figures a hold that
    /// has kept up holds every second raid, and one that is two card levels behind every sixth.
    /// </summary>
    static int RaidersLevel(PlayerProfile profile) => Math.Max(1, FindOpponent.StrengthOf(profile) - LevelsBehind);

    /// <summary>A neighbour with heroes a little weaker than the player's, who belongs to another guild.</summary>
    public static Neighbour RaiderOnMap(Visit visit, Dice dice)
    {
        var (own, level) = (visit.Hold().Position, RaidersLevel(visit.Profile));
        return dice.Pick([.. visit.Map.Neighbours.All(visit)
            .Where(neighbour => neighbour.Guild is null || neighbour.Guild.Hash != visit.Profile.Guild?.Hash)
            .OrderBy(neighbour => HexGrid.Distance(own, neighbour.Hex) + LevelWeighs * Math.Abs(neighbour.Rival.Level - level))
            .Take(NearestNeighbours)]);
    }

    /// <summary>Whoever lives on the map is raided by a neighbour from there.</summary>
    static BattleSummary Suffer(Visit visit, Dice dice, long at)
    {
        var profile = visit.Profile;
        if (profile.KingdomMap?.FortressInfo is not null) return Suffer(visit, dice, at, RaiderOnMap(visit, dice));
        var rival = visit.Rivals.Find(dice, RaidersLevel(profile), profile.Medals, at, visit.Notes.RivalsMet);
        return Suffer(visit, dice, at, visit.Rivals.Profile(rival, at));
    }

    /// <summary>The same raid hits the purse and the walls.</summary>
    public static BattleSummary Suffer(Visit visit, Dice dice, long at, Neighbour raider)
    {
        var summary = Suffer(visit, dice, at, Forecast.ProfileOf(visit, raider));
        Walls.Suffer(visit, raider.Rival.Level, summary.AttackerStars, at);
        if (summary.Victor == visit.Profile.PlayerId) KingdomGames.CountDefence(visit, at);
        MapLog.Write(visit, KingdomEventType.self_DefenseBattleReportFortress, at, new()
        {
            AttackerId = raider.Id,
            AttackerName = summary.Attacker!.PlayerName,
            AttackerGuildName = raider.Guild?.Name,
            X = raider.Hex.x,
            Y = raider.Hex.y,
            BattleResults = summary.Victor == summary.Attacker.PlayerId
                ? KingdomBattleResults.attackerWin
                : KingdomBattleResults.defenderWin,
        });
        return summary;
    }

    static BattleSummary Suffer(Visit visit, Dice dice, long at, PlayerProfile raider)
    {
        var profile = visit.Profile;
        var battle = SufferedRaid.Fight(raider, profile, dice);
        var results = battle.Results;
        var rewards = new Dictionary<RewardType, int>();
        foreach (var currency in CoreUtilities.RaidableCurrencies)
        {
            var taken = results.CurrencyRecovered.GetDefenderCurrency((RewardType)currency);
            var lost = Math.Min(taken, profile.GetCurrencyAmount(currency) * PercentToLose / 100);
            if (lost <= 0) continue;
            visit.Earn(currency, -lost, $"raid by {raider.PlayerId} at {at}");
            rewards[(RewardType)currency] = -lost;
        }
        if (battle.IsHeld) profile.Stats!.DefenseWon++;
        profile.Stats!.HeroesKilled += results.HeroesKilled.Count;
        if (results.AttackerStars >= 2) profile.ShieldedUntilTs = at + Shield;

        var summary = new BattleSummary
        {
            CompletedTs = at,
            BattleType = SufferedRaid.TypeOf(raider),
            CompleteCondition = results.CompleteCondition,
            Victor = results.Tie ? "tie" : results.AttackerWon ? raider.PlayerId : profile.PlayerId,
            AttackerStars = results.AttackerStars,
            DefenderStars = results.DefenderStars,
            Attacker = CombatComplete.SideOf(raider),
            Defender = CombatComplete.SideOf(profile),
            TurnCount = results.TurnCount,
            HeroesKilled = results.HeroesKilled,
            Revengeable = results.AttackerWon,
            Rewards = rewards,
        };
        summary.Attacker.RulesDataVersions = SufferedRaid.Rules;
        new StoredBattles(visit.Database).Keep(visit.Player.Id, Defence, at, raider, profile, summary, battle);
        return summary;
    }

    /// <summary>The raider's stars: the strength of the fortress against what is usual at the raider's level.</summary>
    public static int Stars(PlayerProfile defender, int raiderLevel, Dice dice)
    {
        var cards = defender.FortressDeck!;
        var points = HoldCheck.PointsOf(cards, CardType.Room) + HoldCheck.PointsOf(cards, CardType.Spell);
        var hold = points * Strength(cards.Count == 0 ? 1 : cards.Average(card => card.DisplayLevel));
        var limits = Tables.PlayerLevels.Find(raiderLevel) ?? Tables.PlayerLevels.Highest;
        var raider = (limits.MaxFortressPoints + limits.MaxMightPoints) * Strength(Rivals.CardLevelAt(raiderLevel));
        raider /= 1 + Forecast.HealthReduction(defender) * WeaknessAPoint;
        var (odds, luck) = (raider / (raider + hold), dice.Share());
        return luck < odds * 0.25 ? 3 : luck < odds * 0.6 ? 2 : luck < odds ? 1 : 0;

        static double Strength(double cardLevel) => Math.Pow(1.08, cardLevel);
    }
}
