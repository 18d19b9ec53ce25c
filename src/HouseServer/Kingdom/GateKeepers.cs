using System.Globalization;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>What the player has done to a gatekeeper in one season.</summary>
sealed class GateKeeperScore
{
    public int DamageDone { get; set; }

    /// <summary>By the day of the season clock, such as 2027-3-7.</summary>
    public Dictionary<string, int> Raids { get; set; } = [];

    /// <summary>How many of the vaults for his damage he has got.</summary>
    public int Milestones { get; set; }

    /// <summary>The prize for his guild's rank has been paid.</summary>
    public bool Rewarded { get; set; }
}

/// <summary>Two giants whom guilds fight for a weekend. The damage of all members counts.</summary>
static class GateKeepers
{
    const int LeastDamage = 8_000;
    const int MostDamage = 32_000;
    const int Quarters = 4;
    const int HighestLand = 4;

    public static EventType? KindOf(OutpostEncounter type) => type switch
    {
        OutpostEncounter.gateKeeper => EventType.GateKeeper1,
        OutpostEncounter.gateKeeper2 => EventType.GateKeeper2,
        _ => null,
    };

    /// <summary>The season in which the player may raid the giant today, or null.</summary>
    public static int? OpenSeason(Visit visit, EventType kind) =>
        SeasonCalendar.Current(kind, visit.Now) is { } season
        && visit.Profile.Guild?.Hash is not null
        && RaidsToday(visit, season) < Tuning.GateKeepers.Of(kind).DailyRaidLimit
        && HealthLeft(visit, season) > 0
            ? season
            : null;

    /// <summary>Each raid of a day costs more stone than the one before. For beginners they are free.</summary>
    public static int Price(Visit visit, int season) =>
        visit.Profile.Level <= Tuning.GateKeepers.FreeUntilLevel
            ? 0
            : GateKeeperInfo.StoneCost(RaidsToday(visit, season), Tuning.GateKeepers.Of(SeasonCalendar.KindOf(season)).RaidPrices);

    public static void CountRaid(Visit visit, int season)
    {
        var score = ScoreOf(visit, season);
        score.Raids[Today(visit)] = score.Raids.GetValueOrDefault(Today(visit)) + 1;
        visit.KeepScore(season, score);
    }

    /// <summary>The player's damage brings a vault at each milestone.</summary>
    public static void CountDamage(Visit visit, int season, int damage)
    {
        var (score, kind) = (ScoreOf(visit, season), SeasonCalendar.KindOf(season));
        score.DamageDone += Math.Min(damage, HealthLeft(visit, season));
        var steps = Tuning.GateKeepers.Of(kind).Milestones;
        for (; score.Milestones < steps.Length && score.DamageDone >= steps[score.Milestones]; score.Milestones++)
        {
            var (type, tier) = kind == EventType.GateKeeper1
                ? (VaultType.GateKeeperDamageMilestone, 15)
                : (VaultType.GateKeeper2DamageMilestone, 16);
            visit.AddVault(type, tier, VaultState.Unlocked).PlayerLeagueLevel = score.Milestones;
        }
        visit.KeepScore(season, score);
        var guild = AllGuilds.Own(visit);
        Watch(visit, guild, visit.Now);
        AllGuilds.Keep(visit, guild);
        TellGuild(visit);
    }

    /// <summary>
    /// Writes on the guild's wall how its siege goes. When a gatekeeper falls, the guild's next land opens. The last one takes two
    /// victories over the second gatekeeper.
    /// </summary>
    public static void Watch(Visit visit, StoredGuild file, long at)
    {
        foreach (var kind in new[] { EventType.GateKeeper1, EventType.GateKeeper2 })
        {
            if (SeasonCalendar.Current(kind, at) is not { } season || !MayFight(file, season)) continue;
            var isFirst = kind == EventType.GateKeeper1;
            if (!file.Sieges.TryGetValue(season, out var told))
            {
                file.Sieges[season] = told = Quarters;
                GuildWall.Write(visit, file, at, isFirst ? WallMessageType.GateKeeperStarted : WallMessageType.GateKeeper2Started, null);
            }
            var left = FullHealth(kind) - DamageOf(visit, file, season, at);
            var quarters = (int)Math.Ceiling((double)left * Quarters / FullHealth(kind));
            for (; told > quarters; file.Sieges[season] = --told)
            {
                if (told > 1)
                {
                    GuildWall.Write(
                        visit, file, at,
                        isFirst ? WallMessageType.GateKeeperHealthMilestone : WallMessageType.GateKeeper2HealthMilestone,
                        new GuildWallMessageBossHealth { Milestone = 100 * (told - 1) / Quarters });
                    continue;
                }
                var lands = file.Guild.UnlockedBiome;
                if (lands < 2) file.FirstGateBroken = at;
                file.Guild.UnlockedBiome = isFirst ? Math.Max(lands, 2) : Math.Clamp(lands + 1, 3, HighestLand);
                GuildWall.Write(
                    visit, file, at,
                    isFirst ? WallMessageType.GateKeeperDefeated : WallMessageType.GateKeeper2Defeated,
                    new GuildWallMessageBossDefeated { GuildRank = GateKeeperBoards.RankOf(visit, file, season) });
            }
        }
    }

    /// <summary>What the guild has done to the first gatekeeper while the player was away.</summary>
    public static void TellAbsence(Visit visit)
    {
        if (visit.Profile.Guild?.Hash is null || SeasonCalendar.Current(EventType.GateKeeper1, visit.Now) is not { } season) return;
        var guild = AllGuilds.Own(visit);
        var (before, now) = (DamageOf(visit, guild, season, visit.Notes.LastSeen), DamageOf(visit, guild, season));
        if (now > before) visit.Away.Add(new() { Name = WYWAEventType.gateKeeper1DamageDone, OldValue = before, NewValue = now - before });
    }

    /// <summary>The battle begins with the health that the player's copy of his guild leaves the giant.</summary>
    public static void TellGuild(Visit visit)
    {
        if (visit.Profile.Guild?.Hash is null) return;
        visit.Profile.Guild = AllGuilds.Describe(visit, AllGuilds.Own(visit));
        visit.Push("GuildSync", new { dataGenerationTime = visit.Now, guild = visit.Profile.Guild });
    }

    /// <summary>What the guild has done to the giant in the season that takes place, or took place last.</summary>
    public static GateKeeper1 DamageOf(Visit visit, StoredGuild guild, EventType kind) =>
        new() { Damage = DamageOf(visit, guild, SeasonCalendar.Latest(kind, visit.Now)) };

    public static int DamageOf(Visit visit, StoredGuild guild, int season, long? at = null) =>
        Math.Min(
            FullHealth(SeasonCalendar.KindOf(season)),
            guild.Guild.MemberRanks.Keys.Sum(member => DamageOf(visit, guild, member, season, at ?? visit.Now)));

    /// <summary>Computed players do their share in the course of the season.</summary>
    public static int DamageOf(Visit visit, StoredGuild guild, string member, int season, long at)
    {
        if (member == visit.Profile.PlayerId) return ScoreOf(visit, season).DamageDone;
        if (!MayFight(guild, season) || visit.Rivals.Named(member, visit.Now) is not { } rival) return 0;
        var dice = visit.Chance.For("siege", rival.Number, season);
        var final = dice.Between(LeastDamage, MostDamage) * (SeasonCalendar.KindOf(season) == EventType.GateKeeper1 ? 1 : 2);
        return (int)(final * Math.Pow(SeasonCalendar.ShareGone(season, at), 0.7 + 0.7 * dice.Share()));
    }

    /// <summary>The second gatekeeper stands in the land that opens when the first one falls.</summary>
    static bool MayFight(StoredGuild guild, int season) =>
        SeasonCalendar.KindOf(season) == EventType.GateKeeper1
        || guild.Guild.UnlockedBiome > 1 && SeasonCalendar.EndOf(season) > guild.FirstGateBroken;

    public static GateKeeperScore ScoreOf(Visit visit, int season) => visit.Score<GateKeeperScore>(season) ?? new();

    public static int FullHealth(EventType kind) => Tuning.GateKeepers.Of(kind).Health;

    static int HealthLeft(Visit visit, int season) =>
        FullHealth(SeasonCalendar.KindOf(season)) - DamageOf(visit, AllGuilds.Own(visit), season);

    static int RaidsToday(Visit visit, int season) => ScoreOf(visit, season).Raids.GetValueOrDefault(Today(visit));

    /// <summary>The client compares the text, so there are no leading zeros.</summary>
    static string Today(Visit visit) => SeasonCalendar.SeasonClock(visit.Now).ToString("yyyy-M-d", CultureInfo.InvariantCulture);
}
