using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>The vault that all members of a guild fill during a week. Computed members give something now and then.</summary>
static class WeeklyGuildVault
{
    const long Hour = 3_600_000, Day = 24 * Hour, Week = 7 * Day;
    const int DaysOpen = 6, Chest = 8, ChanceToGive = 15;

    public static void Fill(Visit visit, StoredGuild file)
    {
        var (guild, start) = (file.Guild, StartOf(file.Guild, visit.Now));
        var isOpen = visit.Now < start + DaysOpen * Day;
        if (guild.Hash == visit.Profile.Guild?.Hash) HandOut(visit, guild, isOpen ? start - Week : start);
        guild.GuildVault = isOpen ? Count(visit, guild, start, visit.Now) : new();
    }

    /// <summary>Tells the wall what computed members have given during the hour, and how far the vault is.</summary>
    public static void LiveOn(Visit visit, StoredGuild file, long hour)
    {
        var start = StartOf(file.Guild, hour);
        foreach (var member in file.Guild.MemberRanks.Keys)
        {
            foreach (var gift in GiftsOf(visit, member, start).Where(gift => gift.CreatedTs >= hour && gift.CreatedTs < hour + Hour))
                DonateCards.Thank(visit, file, member, gift.PointsDonated, gift.CreatedTs);
        }
        Watch(visit, file, hour);
    }

    /// <summary>The tier that is being filled, and the points that it lacks; null while no vault can be filled.</summary>
    public static (int Tier, int Points)? Missing(Visit visit, Guild guild, long at)
    {
        var start = StartOf(guild, at);
        if (at >= start + DaysOpen * Day) return null;
        var vault = Count(visit, guild, start, at);
        return vault.Tier >= GuildUtilities.MaxGuildVaultTier
            ? null
            : (vault.Tier + 1, GuildUtilities.VaultTierRequirements(vault.Tier) - vault.DonatedPoints);
    }

    /// <summary>Tells the wall that a new vault has begun to fill, and of each tier that it has reached.</summary>
    public static void Watch(Visit visit, StoredGuild file, long at)
    {
        var start = StartOf(file.Guild, at);
        if (at >= start + DaysOpen * Day) return;
        if (file.VaultWeek < start)
        {
            (file.VaultWeek, file.VaultTier) = (start, 0);
            Tell(0);
        }
        for (var tier = Count(visit, file.Guild, start, at).Tier; file.VaultTier < tier;) Tell(++file.VaultTier);

        void Tell(int tier) => GuildWall.Write(
            visit, file, at, tier == 0 ? WallMessageType.GuildVaultStarted : WallMessageType.GuildVaultTierLevelUp,
            new GuildWallMessageGuildVault { NewTierLevel = tier });
    }

    /// <summary>What a computed member gives during the week that begins then; nothing for real players.</summary>
    static IEnumerable<DonationInfo> GiftsOf(Visit visit, string member, long start)
    {
        if (visit.Rivals.Named(member, start) is not { } rival) yield break;
        var worth = Tables.Donations[CardRarity.Common].Points;
        for (var day = 0; day < DaysOpen; day++)
        {
            var dice = visit.Chance.For("gift", rival.Number, start / Day + day);
            if (dice.Next(100) >= ChanceToGive) continue;
            var cards = dice.Between(3, 3 + 5 * rival.Level);
            yield return new()
            {
                CreatedTs = start + day * Day + dice.Between(7, 22) * Hour + dice.Next((int)Hour),
                CardsDonated = cards,
                PointsDonated = worth * cards,
            };
        }
    }

    /// <summary>Vaults begin at midnight of the same day every week, in the guild's time zone.</summary>
    static long StartOf(Guild guild, long at)
    {
        var today = BackendManager.ServerTimestampToDateTime(at).AddHours(guild.UtcOffset);
        var since = ((int)today.DayOfWeek - Tuning.Game.GuildVaultStartDay + 7) % 7;
        return BackendManager.ToServerTimestamp(today.Date.AddDays(-since).AddHours(-guild.UtcOffset));
    }

    /// <summary>The vault of the week that began then, as it was at the given time or at its end.</summary>
    static GuildVault Count(Visit visit, Guild guild, long start, long at)
    {
        var end = start + DaysOpen * Day;
        // keeps the donations of real players and of former members until the next vault begins
        var given = guild.GuildVault is { } chest && chest.CreatedTs == start
            ? chest.DonationHistory
                .Where(member => !member.Key.StartsWith("n-", StringComparison.Ordinal) || !guild.MemberRanks.ContainsKey(member.Key))
                .ToDictionary()
            : [];
        foreach (var member in guild.MemberRanks.Keys)
            if (GiftsOf(visit, member, start).Where(gift => gift.CreatedTs <= at).ToArray() is { Length: > 0 } gifts) given[member] = gifts;
        var (tier, filled) = (0, given.Values.SelectMany(windows => windows).Sum(window => window.PointsDonated));
        while (tier < GuildUtilities.MaxGuildVaultTier && filled >= GuildUtilities.VaultTierRequirements(tier))
            filled -= GuildUtilities.VaultTierRequirements(tier++);
        return new() { CreatedTs = start, EndTs = end, Tier = tier, DonatedPoints = filled, DonationHistory = given };
    }

    /// <summary>
    /// Each member opens a chest for the last week, if the guild has filled at least one tier. Who stays away longer gets only one.
    /// </summary>
    static void HandOut(Visit visit, Guild guild, long week)
    {
        if (visit.Notes.LastGuildChest >= week || visit.Notes.GuildJoined == 0 || visit.Notes.GuildJoined >= week + DaysOpen * Day) return;
        visit.Notes.LastGuildChest = week;
        if (Count(visit, guild, week, week + Week).Tier is > 0 and var tier)
            visit.AddVault(VaultType.Guild, Chest, VaultState.Unlocked).PlayerLeagueLevel = tier;
    }
}
