using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>The vault that all members of a guild fill during a week. Each computed member donates at his own rate.</summary>
static class WeeklyGuildVault
{
    const long Day = 86_400_000, Week = 7 * Day;
    const int DaysOpen = 6, Chest = 8;

    public static void Fill(Visit visit, StoredGuild file)
    {
        var (guild, tuning) = (file.Guild, GameTuningDataFacade.Instance);
        var today = BackendManager.ServerTimestampToDateTime(visit.Now).AddHours(guild.UtcOffset);
        var since = ((int)today.DayOfWeek - tuning.GetIntValue("guildVaultStartDay") + 7) % 7;
        var start = BackendManager.ToServerTimestamp(today.Date.AddDays(-since).AddHours(-guild.UtcOffset));
        var isOpen = visit.Now < start + DaysOpen * Day;
        if (guild.Hash == visit.Profile.Guild?.Hash) HandOut(visit, guild, isOpen ? start - Week : start);
        guild.GuildVault = isOpen ? Count(visit, guild, start) : new();
    }

    /// <summary>The vault of the week that began then, as it is now or was at its end.</summary>
    static GuildVault Count(Visit visit, Guild guild, long start)
    {
        var end = start + DaysOpen * Day;
        // keeps the donations of real players until the next vault begins
        var given = guild.GuildVault is { } chest && chest.CreatedTs == start
            ? chest.DonationHistory.Where(member => !member.Key.StartsWith("n-", StringComparison.Ordinal)).ToDictionary()
            : [];
        var gone = (Math.Min(visit.Now, end) - start) / (double)(end - start);
        foreach (var member in guild.MemberRanks.Keys)
        {
            if (visit.Rivals.Named(member, visit.Now) is not { } rival) continue;
            var dice = visit.Chance.For("gifts", rival.Number, start / Day);
            var points = (int)(dice.Next(4) == 0 ? 0 : 12 * rival.Level * dice.Share() * gone) / 5 * 5;
            if (points > 0) given[member] = [new() { CreatedTs = start, CardsDonated = points / 5, PointsDonated = points }];
        }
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
        if (Count(visit, guild, week).Tier is > 0 and var tier) visit.AddVault(VaultType.Guild, Chest, VaultState.Unlocked, tier);
    }
}
