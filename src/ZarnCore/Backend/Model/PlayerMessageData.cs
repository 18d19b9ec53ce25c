/*
 * Represents a chat message together with a snapshot of its author, so that it can be shown
 * without looking up the profile. The second constructor fills the snapshot from a profile; the
 * first leaves it to be set through the properties.
 */
using XnaGeometry;

namespace ZarnCore.Backend.Model;

/// <summary>A line of the kingdom map's chat, with what is shown of its author.</summary>
public sealed class PlayerMessageData(string? playerId, string? message)
{
    public PlayerMessageData(PlayerProfile author, string message) : this(author.PlayerId, message)
    {
        PlayerName = author.PlayerName;
        PlayerLevel = author.Level;
        // Without a map or fortress the position is zero, so zero can also mean that none is
        // known.
        FortressPosition = author.KingdomMap?.FortressInfo?.Position ?? Int2.zero;
        GuildHash = author.Guild?.Hash;
        GuildName = author.Guild?.Name;
        GuildBanner = author.Guild?.Banner;
    }

    public string? MessageId { get; set; }
    public string? PlayerId { get; set; } = playerId;
    public string? PlayerName { get; set; }
    public string? Message { get; set; } = message;

    /// <summary>The chat of one map.</summary>
    public string? MapTeamId { get; set; }

    public string? GuildHash { get; set; }
    public string? GuildName { get; set; }
    public List<string>? ReportedBy { get; set; } = [];
    public int PlayerLevel { get; set; }
    public Int2 FortressPosition { get; set; }
    /// <summary>
    /// Set to the current time of the service's clock on construction; a message from earlier needs
    /// its own time assigned afterwards.
    /// </summary>
    public long SentTs { get; set; } = BackendManager.UtcNowServerAdjustedTs;
    public Banner? GuildBanner { get; set; }

    public DateTime SentTimestamp => BackendManager.ServerTimestampToDateTime(SentTs);
}
