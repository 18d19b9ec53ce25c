/*
 * Turns one guild wall message into the name of an icon and a text. Of looks at the message's type
 * and its custom data together and takes the first arm that fits, so the order of the arms
 * matters. The narrow patterns stand before the wide ones of the same class: a rejection without a
 * responding player, a vault with NewTierLevel 0, a shared replay about gateKeeper2. Below them,
 * the wide arm would take these messages with the wrong text. Texts with names or numbers go
 * through Say, the others are returned as plain keys.
 */
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The texts for events in the guild that are shown on its wall.</summary>
public static class GuildWallNews
{
    /// <summary>Null for messages that are shown in another way or not at all.</summary>
    public static (string Icon, string Text)? Of(GuildWallMessage message) => (message.Type, message.CustomData) switch
    {
        (_, GuildWallMessagePlayerJoined one) => ("guild", Say("$TEXT_GUILDWALL_ACCEPT_JOIN", one.PlayerName)),
        (_, GuildWallMessagePlayerLeft one) => ("leave", Say("$TEXT_GUILDWALL_LEFT", one.PlayerName)),
        (_, GuildWallMessagePlayerKicked one) => ("leave", Say("$TEXT_GUILDWALL_KICKED", one.KickeePlayerName, one.KickerPlayerName)),
        (_, GuildWallMessagePlayerInvited one) => ("mail", Say("$TEXT_GUILDWALL_PLAYER_INVITED", one.SenderName, one.DisplayName)),
        (_, GuildWallMessageJoinRequestRescinded one) =>
            ("mail", Say("$TEXT_GUILDWALL_PLAYER_INVITATION_RESCINDED", one.AdminDisplayName, one.ReceiverDisplayname)),
        (_, GuildWallMessagePlayerInviteRejected { RespondingPlayer: null or "" } one) =>
            ("close", Say("$TEXT_GUILDWALL_DECLINE_JOIN", one.DisplayName)),
        (_, GuildWallMessagePlayerInviteRejected one) =>
            ("close", Say("$TEXT_GUILDWALL_DECLINE_JOIN_BY_MEMBER", one.DisplayName, one.RespondingPlayer)),
        (_, GuildWallMessageRoleChange one) => one.OldRank < one.NewRank
            ? (
                "upgrade",
                Say("$TEXT_GUILDWALL_PROMOTE", one.PlayerName, GuildUIUtilities.GetLocalizedString(one.NewRank), one.RequesterName))
            : ("down", Say("$TEXT_GUILDWALL_DEMOTE", one.PlayerName, GuildUIUtilities.GetLocalizedString(one.NewRank), one.RequesterName)),
        (_, GuildWallMessageGuildVaultDonationMade one) => (
            "vault",
            one.PointsDonated == 1
                ? Say("$TEXT_GUILDWALL_DONATION_SINGULAR", one.PlayerName)
                : Say("$TEXT_GUILDWALL_DONATION", one.PlayerName, one.PointsDonated)),
        (_, GuildWallMessageGuildVault { NewTierLevel: 0 }) => ("vault", "$GUILD_WALL_MSG_GUILD_VAULT_STARTED"),
        (_, GuildWallMessageGuildVault one) => (
            "vault",
            one.NewTierLevel == GuildUtilities.MaxGuildVaultTier
                ? "$GUILD_WALL_MSG_GUILD_VAULT_TIER_MAXED_OUT"
                : Say("$GUILD_WALL_MSG_GUILD_VAULT_TIER_LEVEL_UP", one.NewTierLevel)),
        (WallMessageType.GateKeeperStarted, _) => ("gatekeeper", "$GUILD_WALL_MSG_GATE_KEEPER_STARTED"),
        (WallMessageType.GateKeeper2Started, _) => ("ninepin", "$GUILD_WALL_MSG_GATE_KEEPER2_STARTED"),
        (WallMessageType.GateKeeperDefeated, GuildWallMessageBossDefeated one) =>
            ("gatekeeper", Say("$GUILD_WALL_MSG_GATE_KEEPER_DEFEATED", OwnGuild, one.GuildRank)),
        (WallMessageType.GateKeeper2Defeated, GuildWallMessageBossDefeated one) =>
            ("ninepin", Say("$GUILD_WALL_MSG_GATE_KEEPER2_DEFEATED", OwnGuild, one.GuildRank)),
        (WallMessageType.GateKeeperHealthMilestone, GuildWallMessageBossHealth one) =>
            ("gatekeeper", Say("$GUILD_WALL_MSG_GATE_KEEPER_REDUCED_HEALTH", one.Milestone)),
        (WallMessageType.GateKeeper2HealthMilestone, GuildWallMessageBossHealth one) =>
            ("ninepin", Say("$GUILD_WALL_MSG_GATE_KEEPER2_REDUCED_HEALTH", one.Milestone)),
        (WallMessageType.BossShareReplay, GuildWallMessageShareReplay { EncounterType: OutpostEncounter.gateKeeper2 } one) =>
            ("ninepin", Say("$GATEKEEPER2_GUILD_WALL_SHARING", one.PlayerNameAttacker, GuildUIUtilities.Number(one.Damage))),
        (WallMessageType.BossShareReplay, GuildWallMessageShareReplay one) =>
            ("gatekeeper", Say("$GATEKEEPER_GUILD_WALL_SHARING", one.PlayerNameAttacker, GuildUIUtilities.Number(one.Damage))),
        (WallMessageType.JoinRequest, GuildWallMessageRequestInvite one) => ("seat", Say("$TEXT_GUILDWALL_REQUEST", one.PlayerName)),
        _ => null,
    };

    /// <summary>
    /// The name that the two messages about a defeated gatekeeper put before the guild's rank. It
    /// is looked up at the moment of the call, so it is the guild that the player is in now.
    /// Without a guild it is null, and Say passes this null on as an argument of the text.
    /// </summary>
    static string? OwnGuild => GuildUtilities.LocalPlayerGuild?.Name;

    /// <summary>
    /// Looks the key up and fills in the names and numbers in the order in which they are given, so
    /// a new argument must stand where the text expects it. While there is no string table, or if
    /// it gives null, the key itself comes back, so the text of a message is not null. An example:
    /// with PointsDonated 1, Of passes the name alone with the singular key; with 5 it passes the
    /// name and 5 with the other key.
    /// </summary>
    static string Say(string key, params object?[] about) => StringTableComponent.Instance?.LocalizeFormat(key, about) ?? key;
}
