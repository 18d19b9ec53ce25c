/*
 * Exchanges spare cards for guild vault points, experience and gold. Donate handles the gifts one
 * after another, each against the chest, the player's cards and the points he has left in his
 * current period, and records it in that period's DonationInfo. The guild is stored once, after
 * the last gift.
 */
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Members give spare cards to their guild's vault, and get experience and gold for them.</summary>
static class DonateCards
{
    [Answers("DonateGuildVault", ProfileShape.Core)]
    public static void Donate(Visit visit, Fields request)
    {
        var (file, player) = (AllGuilds.Own(visit), visit.Profile);
        foreach (var gift in request.Objects("cardsToDonate"))
        {
            // Repeated for each gift, so that the chest is read afresh after the one before.
            WeeklyGuildVault.Fill(visit, file);
            if (file.Guild.GuildVault is not { CreatedTs: > 0 } chest || chest.Tier >= GuildUtilities.MaxGuildVaultTier)
                throw Refusal.TooLate("the chest is closed or full");
            var (cardId, count) = (gift.Number("cardId"), gift.Number("count"));
            // A count below 1 is refused, as a negative one would add cards and take back points.
            if (player.GetPlayerCard(cardId) is not { } card || count < 1 || card.Count < count)
                throw Refusal.BadData($"{count} copies of card {cardId} aren't there");
            var worth = Tables.Donations[card.Rarity];
            var points = worth.Points * count;
            var window = CurrentWindow(visit, chest);
            // A gift that goes beyond the remainder is refused as a whole, not cut down.
            if (points > Remaining(player, chest, window))
                throw Refusal.TooLate($"{points} points are too many today");
            card.Count -= count;
            (window.CardsDonated, window.PointsDonated) = (window.CardsDonated + count, window.PointsDonated + points);
            visit.GainXp(worth.Experience * count);
            visit.Earn(CurrencyType.Gold, worth.Gold * count, "guild chest");
            Thank(visit, file, player.PlayerId!, points, visit.Now);
        }
        WeeklyGuildVault.Watch(visit, file, visit.Now);
        // Until here the gifts have changed the guild only in memory.
        AllGuilds.Keep(visit, file);
        JoinGuild.Tell(visit, file);
    }

    /// <summary>
    /// Only writes the message on the wall; the points are booked by the caller.
    /// </summary>
    public static void Thank(Visit visit, StoredGuild file, string donor, int points, long at) => GuildWall.Write(
        visit, file, at, WallMessageType.GuildVaultDonationMade,
        new GuildWallMessageGuildVaultDonationMade { PlayerName = AllGuilds.NameOf(visit, donor), PointsDonated = points });

    /// <summary>The points that the player may still give in this period. The last tier takes no more than it lacks.</summary>
    static int Remaining(PlayerProfile player, GuildVault chest, DonationInfo window)
    {
        var most = Tables.PlayerLevels[player.Level].MaxDonation;
        // True while the last tier is being filled. With 400 points left to the player and 250
        // missing from the tier, he may give 250; in earlier tiers he may give all 400.
        return chest.Tier + 1 == GuildUtilities.MaxGuildVaultTier
            ? Math.Min(most - window.PointsDonated, GuildUtilities.VaultTierRequirements(chest.Tier) - chest.DonatedPoints)
            : most - window.PointsDonated;
    }

    /// <summary>A period begins with the player's first gift.</summary>
    static DonationInfo CurrentWindow(Visit visit, GuildVault chest)
    {
        var id = visit.Profile.PlayerId!;
        var given = chest.DonationHistory.GetValueOrDefault(id, []);
        var length = Tuning.Game.GuildVaultDonationSeconds * 1000L;
        // New periods are appended, so the last is the newest, and it counts until its full length
        // has passed since its first gift.
        if (given is [.., var last] && visit.Now - last.CreatedTs < length) return last;
        var next = new DonationInfo { CreatedTs = visit.Now };
        // The new period goes into the history at once, so what Donate adds to the returned object
        // is stored with the guild.
        chest.DonationHistory[id] = [.. given, next];
        return next;
    }
}
