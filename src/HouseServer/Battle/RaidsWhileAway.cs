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

    /// <summary>The raids since the player was last here, newest last.</summary>
    public static List<BattleSummary> CatchUp(Visit visit)
    {
        var (profile, raids) = (visit.Profile, new List<BattleSummary>());
        if (profile.Level < FromLevel) return raids;
        var from = Math.Max(Math.Max(visit.Notes.LastSeen, profile.CreatedTs + Grace), visit.Now - LongestMemory);
        for (var watch = from / Hours + 1; watch <= visit.Now / Hours && raids.Count < Most; watch++)
        {
            var dice = visit.Chance.For("night", visit.Player.Id, watch);
            if (watch * Hours >= profile.ShieldedUntilTs && dice.Next(100) < PercentAWatch) raids.Add(Suffer(visit, dice, watch * Hours));
        }
        return raids;
    }

    static BattleSummary Suffer(Visit visit, Dice dice, long at)
    {
        var profile = visit.Profile;
        var raider = visit.Rivals.Profile(visit.Rivals.Find(dice, profile.Level, profile.Medals, at, visit.Notes.RivalsMet), at);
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
        var (odds, luck) = (raider / (raider + hold), dice.Share());
        return luck < odds * 0.25 ? 3 : luck < odds * 0.6 ? 2 : luck < odds ? 1 : 0;

        static double Strength(double cardLevel) => Math.Pow(1.08, cardLevel);
    }
}
