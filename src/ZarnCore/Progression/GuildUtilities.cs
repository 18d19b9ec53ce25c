using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>
/// The player's role in his guild, and the guild's vault. Members fill it by donating cards, each up to a number of points that depends on
/// his level, within a period that begins with his first donation.
/// </summary>
public static class GuildUtilities
{
    /// <summary>In the order of <see cref="GuildJoinMethod"/>.</summary>
    static readonly string[] JoinMethods = ["open", "private", "auto"];

    public static Guild? LocalPlayerGuild => LocalPlayer.Instance?.Profile?.Guild;

    /// <summary>Null while the guild can't fill a vault.</summary>
    public static GuildVault? LocalPlayerGuildVault => LocalPlayerGuild?.GuildVault is { CreatedTs: not 0 } vault ? vault : null;

    public static MemberRank? LocalPlayerGuildRank => LocalPlayer.Instance?.Profile is { } player ? GetMemberRank(player) : null;

    public static int MaxGuildMemberCount => Tuning.Game.GuildMaxMembers;
    public static int MaxGuildVaultTier => TierRequirements.Length;
    public static int MaxPointsPerDonationWindow => MaxPointsPerWindow(LocalPlayer.LocalProfile);
    public static int PointsDonatedInCurrentSession => GetCurrentDonationSession(LocalPlayer.LocalProfile)?.PointsDonated ?? 0;
    public static int PointsRemainingToDonate =>
        LocalPlayerGuildVault is { } vault ? GetPointsRemaining(vault, LocalPlayer.LocalProfile) : 0;

    /// <summary>Whether there is an invitation, or the player can still donate.</summary>
    public static bool HasPendingGuildActivity =>
        LocalPlayer.Instance?.Profile?.GuildInvites is { } invitations && (invitations.Count > 0 || PointsRemainingToDonate > 0);

    public static TimeSpan? TimeUntilGuildVaultEnd => LocalPlayerGuildVault is { } vault ? TimeUntil(vault.EndTs) : null;

    /// <summary>Vaults begin at midnight of the same day every week, in the guild's time zone.</summary>
    public static TimeSpan TimeUntilGuildVaulStart
    {
        get
        {
            var now = BackendManager.UtcNowServerAdjusted.AddHours(LocalPlayerGuild?.UtcOffset ?? 0);
            var days = Tuning.Game.GuildVaultStartDay - (int)now.DayOfWeek;
            return now.Date.AddDays(days > 0 ? days : days + 7) - now;
        }
    }

    static int[] TierRequirements => Tuning.Game.GuildVaultTiers;
    static int WindowSeconds => Tuning.Game.GuildVaultDonationSeconds;

    /// <summary>For the player's own guild the local copy is used, because it is newer than the other player's profile.</summary>
    public static MemberRank? GetMemberRank(PlayerProfile player)
    {
        if (player is not { Guild: { } guild, PlayerId: { } id }) return null;
        var known = LocalPlayerGuild?.Hash == guild.Hash ? LocalPlayerGuild! : guild;
        return known.MemberRanks.TryGetValue(id, out var rank) ? rank : null;
    }

    /// <summary>The points that complete a tier.</summary>
    public static int VaultTierRequirements(int tier) => TierRequirements[tier];

    /// <summary>The points that a member can still donate; on the last tier at most what is missing.</summary>
    public static int GetPointsRemaining(GuildVault vault, PlayerProfile donor)
    {
        if (vault.Tier >= MaxGuildVaultTier) return 0;
        var remaining = MaxPointsPerWindow(donor) - (GetCurrentDonationSession(vault, donor)?.PointsDonated ?? 0);
        return vault.Tier + 1 == MaxGuildVaultTier
            ? Math.Min(remaining, VaultTierRequirements(vault.Tier) - vault.DonatedPoints)
            : remaining;
    }

    /// <summary>Null if the player hasn't donated in the current period.</summary>
    public static DonationInfo? GetCurrentDonationSession(PlayerProfile player) =>
        LocalPlayerGuildVault is { } vault ? GetCurrentDonationSession(vault, player) : null;

    public static DonationInfo? GetCurrentDonationSession(GuildVault vault, PlayerProfile donor) =>
        History(vault, donor) is [.., var last] && TimeUntil(WindowEnd(last)) > TimeSpan.Zero ? last : null;

    public static int TotalPointsDonated(PlayerProfile player) =>
        LocalPlayerGuildVault is { } vault ? History(vault, player).Sum(window => window.PointsDonated) : 0;

    /// <summary>The time until the player may donate again. Returns false if the vault ends before.</summary>
    public static bool IsThereRemainingTimeInCurrentDonationSession(out TimeSpan remaining)
    {
        remaining = TimeUntilGuildVaultEnd!.Value;
        if (GetCurrentDonationSession(LocalPlayer.LocalProfile) is not { } window) return true;
        if (TimeUntil(WindowEnd(window)) is var refresh && refresh > remaining) return false;
        remaining = refresh;
        return true;
    }

    public static bool CanLocalPlayerDonate(int cardPoints, int pointsRemaining) => pointsRemaining >= cardPoints;
    public static bool CanLocalPlayerDonate(Card card, int pointsRemaining) =>
        pointsRemaining != 0 && card.Count != 0 && CanLocalPlayerDonate(Tables.Donations[card.Rarity].Points, pointsRemaining);

    /// <summary>An unknown method counts as the last one.</summary>
    public static int GetJoinMethod(Guild guild) =>
        Array.IndexOf(JoinMethods, guild.JoinMethod) is >= 0 and var method ? method : JoinMethods.Length - 1;

    public static string GetJoinMethodName(int method) => JoinMethods[method];

    static int MaxPointsPerWindow(PlayerProfile donor) => Tables.PlayerLevels.Find(donor.Level)?.MaxDonation ?? 0;

    static DonationInfo[] History(GuildVault vault, PlayerProfile donor) =>
        vault.DonationHistory.GetValueOrDefault(donor.PlayerId ?? "") ?? [];
    static long WindowEnd(DonationInfo window) => window.CreatedTs + WindowSeconds * 1000L;
    static TimeSpan TimeUntil(long timestamp) => BackendManager.ServerTimestampToDateTime(timestamp) - BackendManager.UtcNowServerAdjusted;
}
