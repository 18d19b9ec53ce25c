/*
 * Turns the JSON text of a guild wall message into a GuildWallMessage whose CustomData holds a
 * record fitting its type. ParseGuildMessage first reads the common fields and keeps the data
 * member as raw JSON, then looks up the record type by Type and deserializes the data into it.
 * Code that uses CustomData has to check Type or the object's class first, and to expect null.
 * GuildChatMessageReceived carries the message, or null, as a game event.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using TolmCommon.Core;

namespace ZarnCore.Backend.Model;

/// <summary>
/// Message has the value 0, so it is also the type of an entry for which no type was set.
/// </summary>
public enum WallMessageType
{
    Message,
    ShareReplay,
    BossShareReplay,
    JoinRequest,
    JoinRequestRescinded,
    PlayerInvited,
    PlayerInviteRejected,
    PlayerJoined,
    PlayerLeft,
    PlayerKicked,
    PlayerRankChanged,
    GuildVaultDonationMade,
    GuildVaultCompleted,
    GuildVaultRefreshed,
    GuildVaultTierLevelUp,
    GuildVaultStarted,
    GateKeeperStarted,
    GateKeeperDefeated,
    GateKeeperHealthMilestone,
    GateKeeper2Started,
    GateKeeper2Defeated,
    GateKeeper2HealthMilestone,
}

/// <summary>A message on the guild's wall, written by a member or the service.</summary>
public sealed class GuildWallMessage
{
    public WallMessageType Type { get; set; }
    public string? Message { get; set; }
    public string? AuthorId { get; set; }
    public long CreatedTs { get; set; }
    public bool Sticky { get; set; }

    /// <summary>One of the records below, depending on the type.</summary>
    [JsonIgnore] public object? CustomData { get; private set; }

    /// <summary>
    /// Held raw because the record type depends on Type, which may come later in the text than the
    /// data. JsonInclude lets the serializer fill this private property.
    /// </summary>
    [JsonInclude] JsonElement? Data { get; set; }

    /// <summary>Returns null and logs an error if the text is no message.</summary>
    public static GuildWallMessage? ParseGuildMessage(string json)
    {
        try
        {
            var message = ModelJson.Read<GuildWallMessage>(json);
            // If the data are absent or the type has no record, CustomData stays null and the
            // message is still returned. The options are passed again because an element doesn't
            // remember those it was read with.
            if (message.Data is { } data && GetGuildWallMessageCustomDataType(message.Type) is { } type)
                message.CustomData = data.Deserialize(type, ModelJson.Options);
            return message;
        }
        catch (JsonException failure)
        {
            // Failures of both reads end here, so malformed data cost the whole message and not
            // just its CustomData. Exceptions other than JsonException go on to the caller.
            Log.Error($"Failed to parse guild message '{json}': {failure.Message}");
            return null;
        }
    }

    /// <summary>
    /// GuildVaultCompleted, GuildVaultRefreshed, GateKeeperStarted and GateKeeper2Started give
    /// null, as do numbers outside the enum. A new message type with data needs an arm here, or its
    /// data never reach CustomData. Several types share a record, so the record alone doesn't tell
    /// what happened.
    /// </summary>
    public static Type? GetGuildWallMessageCustomDataType(WallMessageType kind) => kind switch
    {
        WallMessageType.Message => typeof(GuildWallMessageText),
        WallMessageType.ShareReplay or WallMessageType.BossShareReplay => typeof(GuildWallMessageShareReplay),
        WallMessageType.JoinRequest => typeof(GuildWallMessageRequestInvite),
        WallMessageType.JoinRequestRescinded => typeof(GuildWallMessageJoinRequestRescinded),
        WallMessageType.PlayerInvited => typeof(GuildWallMessagePlayerInvited),
        WallMessageType.PlayerInviteRejected => typeof(GuildWallMessagePlayerInviteRejected),
        WallMessageType.PlayerJoined => typeof(GuildWallMessagePlayerJoined),
        WallMessageType.PlayerLeft => typeof(GuildWallMessagePlayerLeft),
        WallMessageType.PlayerKicked => typeof(GuildWallMessagePlayerKicked),
        WallMessageType.PlayerRankChanged => typeof(GuildWallMessageRoleChange),
        WallMessageType.GuildVaultDonationMade => typeof(GuildWallMessageGuildVaultDonationMade),
        WallMessageType.GuildVaultTierLevelUp or WallMessageType.GuildVaultStarted => typeof(GuildWallMessageGuildVault),
        WallMessageType.GateKeeperDefeated or WallMessageType.GateKeeper2Defeated => typeof(GuildWallMessageBossDefeated),
        WallMessageType.GateKeeperHealthMilestone or WallMessageType.GateKeeper2HealthMilestone => typeof(GuildWallMessageBossHealth),
        _ => null,
    };
}

/// <summary>A guild message has arrived; it is null if it couldn't be read.</summary>
public sealed class GuildChatMessageReceived(GuildWallMessage? message) : GameEvent
{
    public GuildWallMessage? Message => message;
}

/// <summary>
/// Adds only the author's name; AuthorId and Message are on GuildWallMessage itself.
/// </summary>
public sealed class GuildWallMessageText
{
    public string? AuthorName { get; set; }
}

public sealed class GuildWallMessageRequestInvite
{
    public string? PlayerName { get; set; }
    public string? PlayerId { get; set; }
}

public sealed class GuildWallMessageJoinRequestRescinded
{
    public string? ReceiverDisplayname { get; set; }
    public string? AdminDisplayName { get; set; }
}

public sealed class GuildWallMessagePlayerInvited
{
    public string? DisplayName { get; set; }
    public string? SenderName { get; set; }
}

public sealed class GuildWallMessagePlayerInviteRejected
{
    public string? DisplayName { get; set; }
    public string? RespondingPlayer { get; set; }
}

public sealed class GuildWallMessagePlayerJoined
{
    public string? PlayerName { get; set; }
}

public sealed class GuildWallMessagePlayerLeft
{
    public string? PlayerName { get; set; }
}

public sealed class GuildWallMessagePlayerKicked
{
    public string? KickerPlayerName { get; set; }
    public string? KickeePlayerName { get; set; }
}

public sealed class GuildWallMessageRoleChange
{
    public string? PlayerName { get; set; }
    public string? RequesterName { get; set; }
    /// <summary>
    /// MemberRank ascends from member to leader, so a promotion has NewRank above OldRank: officer
    /// (2) to coLeader (3), for example.
    /// </summary>
    public MemberRank NewRank { get; set; }
    public MemberRank OldRank { get; set; }
}

public sealed class GuildWallMessageGuildVaultDonationMade
{
    public string? PlayerName { get; set; }
    public int PointsDonated { get; set; }
}

/// <summary>The tier is 0 when the vault has just started.</summary>
public sealed class GuildWallMessageGuildVault
{
    [Offered] public string? PlayerId { get; set; }
    public int NewTierLevel { get; set; }
}

/// <summary>
/// Serves both gatekeepers; the Type of the message tells which one is meant.
/// </summary>
public sealed class GuildWallMessageBossHealth
{
    public int Milestone { get; set; }
}

public sealed class GuildWallMessageBossDefeated
{
    public int GuildRank { get; set; }
}

/// <summary>A battle that a member has shared. It can be replayed only with the rules it was fought by.</summary>
public sealed class GuildWallMessageShareReplay
{
    public string? Message { get; set; }
    public string? BattleId { get; set; }
    /// <summary>
    /// Raid is the value 0, so it is also what stands here when the data name no battle type.
    /// </summary>
    [Offered] public BattleType BattleType { get; set; }
    [Offered] public string? PlayerIdAttacker { get; set; }
    public string? PlayerNameAttacker { get; set; }
    public string? AvatarAttacker { get; set; }
    public string? GuildNameAttacker { get; set; }
    public int StarsAttacker { get; set; }
    public int LevelAttacker { get; set; }
    public int LeagueLevelAttacker { get; set; }
    public int RulesDataVersionsHashAttacker { get; set; }
    public string? PlayerNameDefender { get; set; }
    public string? PlayerIdDefender { get; set; }
    public string? AvatarDefender { get; set; }
    public string? GuildNameDefender { get; set; }
    public int StarsDefender { get; set; }
    public int LevelDefender { get; set; }
    public int LeagueLevelDefender { get; set; }
    public int RulesDataVersionsHashDefender { get; set; }
    public int Damage { get; set; }
    public OutpostEncounter EncounterType { get; set; }
}
