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

    /// <summary>A neighbour who is about as strong as the player and belongs to another guild.</summary>
    public static Neighbour RaiderOnMap(Visit visit, Dice dice)
    {
        var (own, level) = (visit.Hold().Position, visit.Profile.Level);
        return dice.Pick([.. visit.Map.Neighbours.All(visit)
            .Where(neighbour => neighbour.Guild is null || neighbour.Guild.Hash != visit.Profile.Guild?.Hash)
            .OrderBy(neighbour => HexGrid.Distance(own, neighbour.Hex) + 3 * Math.Abs(neighbour.Rival.Level - level))
            .Take(NearestNeighbours)]);
    }

    /// <summary>Whoever lives on the map is raided by a neighbour from there.</summary>
    static BattleSummary Suffer(Visit visit, Dice dice, long at)
    {
        var profile = visit.Profile;
        if (profile.KingdomMap?.FortressInfo is not null) return Suffer(visit, dice, at, RaiderOnMap(visit, dice));
        var rival = visit.Rivals.Find(dice, profile.Level, profile.Medals, at, visit.Notes.RivalsMet);
        return Suffer(visit, dice, at, visit.Rivals.Profile(rival, at));
    }

    /// <summary>The same raid hits the purse and the walls.</summary>
    public static BattleSummary Suffer(Visit visit, Dice dice, long at, Neighbour raider)
    {
        var summary = Suffer(visit, dice, at, Forecast.ProfileOf(visit, raider));
        Walls.Suffer(visit, raider.Rival.Level, summary.AttackerStars, at);
        if (summary.AttackerStars == 0) KingdomGames.CountDefence(visit, at);
        MapLog.Write(visit, KingdomEventType.self_DefenseBattleReportFortress, at, new()
        {
            AttackerId = raider.Id,
            AttackerName = summary.Attacker!.PlayerName,
            AttackerGuildName = raider.Guild?.Name,
            X = raider.Hex.x,
            Y = raider.Hex.y,
            BattleResults = summary.AttackerStars > 0 ? KingdomBattleResults.attackerWin : KingdomBattleResults.defenderWin,
        });
        return summary;
    }

    static BattleSummary Suffer(Visit visit, Dice dice, long at, PlayerProfile raider)
    {
        var (profile, isOnMap) = (visit.Profile, raider.KingdomMap is not null);
        var stars = Stars(profile, raider.Level, dice);
        var rewards = new Dictionary<string, int>();
        foreach (var currency in stars == 0 ? [] : CoreUtilities.RaidableCurrencies)
        {
            CoreUtilities.GetTotalRaidableCurrencyAmountBeforeLimits(raider, profile, currency, out _, out var raidable);
            var lost = Math.Min(raidable * stars / 3, profile.GetCurrencyAmount(currency) * PercentToLose / 100);
            if (lost <= 0) continue;
            visit.Earn(currency, -lost, $"raid by {raider.PlayerId} at {at}");
            rewards[$"{(int)currency}"] = -lost;
        }
        var fallen = stars > 0
            ? []
            : raider.RaidParties[0].Cards.OfType<Card>().Where(card => card.CardType == CardType.Hero).Select(card => card.CardId).ToList();
        if (stars == 0) profile.Stats!.DefenseWon++;
        profile.Stats!.HeroesKilled += fallen.Count;
        if (stars >= 2) profile.ShieldedUntilTs = at + Shield;

        var summary = new BattleSummary
        {
            CompletedTs = at,
            BattleType = isOnMap ? 2 : 0,
            CompleteCondition = (int)(stars == 3 ? CombatCompleteCondition.ObjectivesDestroyed
                : stars == 0 ? CombatCompleteCondition.HeroesDead
                : CombatCompleteCondition.TurnsExpired),
            Victor = stars > 0 ? raider.PlayerId : profile.PlayerId,
            AttackerStars = stars,
            DefenderStars = stars == 0 ? 3 : 0,
            Attacker = CombatComplete.SideOf(raider),
            Defender = CombatComplete.SideOf(profile),
            HeroesKilled = fallen,
            Revengeable = stars > 0,
            Rewards = rewards,
        };
        new StoredBattles(visit.Database).Keep(visit.Player.Id, Defence, at, raider, profile, summary);
        return summary;
    }

    /// <summary>The raider's stars: the strength of the fortress against what is usual at the raider's level.</summary>
    static int Stars(PlayerProfile defender, int raiderLevel, Dice dice)
    {
        var (cards, levels) = (defender.FortressDeck!, PlayerLevelProgressionDataFacade.Instance);
        var points = HoldCheck.PointsOf(cards, CardType.Room) + HoldCheck.PointsOf(cards, CardType.Spell);
        var hold = points * Strength(cards.Count == 0 ? 1 : cards.Average(card => card.DisplayLevel));
        var row = levels.GetIndex(Math.Min(raiderLevel, levels.GetLevel(levels.MaxPlayerLevel)), nameof(RaidsWhileAway));
        var raider = (levels.GetMaxFortressPoints(row) + levels.GetMaxMightPoints(row)) * Strength(Rivals.CardLevelAt(raiderLevel));
        raider /= 1 + Forecast.HealthReduction(defender) * WeaknessAPoint;
        var (odds, luck) = (raider / (raider + hold), dice.Share());
        return luck < odds * 0.25 ? 3 : luck < odds * 0.6 ? 2 : luck < odds ? 1 : 0;

        static double Strength(double cardLevel) => Math.Pow(1.08, cardLevel);
    }
}
