/*
 * Turns the player's guild actions into analytics events. Ears pairs each guild signal with a
 * function that builds its event, mostly through Event, which fills in the figures of a guild: the
 * one passed in or else the player's own. Donated adds the worth of the given cards on top.
 * Settings goes its own way and compares the wanted settings with the current guild to tell just
 * the differences, so it must run while the local guild still holds the old values.
 */
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient;

/// <summary>What the player does in and for his guild.</summary>
static class GuildCatalogue
{
    /// <summary>
    /// Accepting and rejecting share the event guildEntry and differ only in outcome, 1 or -1. An
    /// invite entry may come without a guild, and Event then falls back to the player's own.
    /// </summary>
    public static Ear[] Ears { get; } =
    [
        Ear.On<TelemetryGuildCreate>(() => Event("guildCreated")),
        Ear.On<TelemetryGuildLeave>(() => Event("guildLeft")),
        Ear.On<TelemetryGuildRequest, Guild>(asked => Event("guildRequested", asked)),
        Ear.On<TelemetryGuildAccepted, string>(id => Event("guildEntry").With(("guildUserID", id), ("outcome", 1))),
        Ear.On<TelemetryGuildRejected, string>(id => Event("guildEntry").With(("guildUserID", id), ("outcome", -1))),
        Ear.On<TelemetryGuildKick, string>(id => Event("guildKicked").With("guildUserID", id)),
        Ear.On<TelemetryGuildInviteSent, string>(id => Event("guildInviteSent").With("guildUserID", id)),
        Ear.On<TelemetryGuildInviteRescinded, string>(id => Event("guildInviteRescinded").With("guildUserID", id)),
        Ear.On<TelemetryGuildInviteEntry, int, Guild?>((outcome, guild) => Event("guildInviteEntry", guild).With("outcome", outcome)),
        Ear.On<TelemetryGuildRank, string, MemberRank, int>((id, rank, change) =>
            Event("guildRank").With(("guildUserID", id), ("guildRank", rank), ("outcome", change))),
        Ear.On<TelemetryGuildShareReplay, BattleSummary>(battle => Event("guildReplay").WithReplay(battle)),
        Ear.On<TelemetryGuildDonate, Card, int>(Donated),
        Ear.On<TelemetryGuildSettings, Guild>(Settings),
    ];

    /// <summary>The rank is always that in the player's own guild.</summary>
    static AnalyticsEvent Event(string name, Guild? about = null)
    {
        var told = DeltaDNAManager.CreateBaseEvent(name);
        // With neither a given guild nor one of his own, the player's event goes out with its base
        // fields alone instead of being dropped.
        if ((about ?? GuildUtilities.LocalPlayerGuild) is not { } guild) return told;
        return told.WithKnown("userRank", GuildUtilities.LocalPlayerGuildRank).With(
            ("guildID", guild.Hash), ("guildName", guild.Name), ("guildMedalReq", guild.MedalRequirement),
            ("guildMedals", guild.GuildMedals),
            ("guildMembers", guild.MemberCount), ("guildPrivacy", guild.JoinMethod), ("guildTerritory", TerritoryOf(guild)));
    }

    static AnalyticsEvent Donated(Card card, int count)
    {
        // The table holds the worth of a single card of this rarity, so each gain is multiplied by
        // the count: 4 cards at 10 points give 40.
        var worth = Tables.Donations[card.Rarity];
        return Event("guildDonated").With(
            ("cardRarity", card.Rarity), ("cardName", CommonFigures.NameOf(card.CardId)), ("cardsDonated", count),
            ("cardLevel", card.DisplayLevel), ("vaultPointsGained", count * worth.Points),
            ("goldCollected", count * worth.Gold),
            ("xpGained", count * worth.Experience));
    }

    /// <summary>Tells only what was changed. The profile still has the old settings.</summary>
    static AnalyticsEvent? Settings(Guild changed)
    {
        // Without a current guild there is nothing to compare with, so no event is made.
        if (GuildUtilities.LocalPlayerGuild is not { } guild) return null;
        // Built without Event, which would write privacy, territory and medal requirement whether
        // they changed or not.
        var told = DeltaDNAManager.CreateBaseEvent("guildSettings")
            .With(("guildID", guild.Hash), ("guildMedals", guild.GuildMedals), ("guildMembers", guild.MemberCount))
            .WithKnown("userRank", GuildUtilities.LocalPlayerGuildRank);
        if (changed.JoinMethod != guild.JoinMethod) told.WithKnown("guildPrivacy", changed.JoinMethod);
        // A region of -1 is treated as not set. The test also keeps -1 from reaching the table
        // lookup in TerritoryOf; the medal requirement follows the same rule.
        if (changed.RegionId != guild.RegionId && changed.RegionId != -1) told.With("guildTerritory", TerritoryOf(changed));
        if (changed.MedalRequirement != guild.MedalRequirement && changed.MedalRequirement != -1)
            told.With("guildMedalReq", changed.MedalRequirement);
        return told.With("guildName", guild.Name);
    }

    /// <summary>
    /// There is no fallback for an unknown region, so callers need a guild whose RegionId is in the
    /// table.
    /// </summary>
    static string TerritoryOf(Guild guild) => Tables.Regions[guild.RegionId].Name;
}
