/*
 * Keeps a chat message in the nested form of the service, and ToMessage flattens it into the
 * PlayerMessageData for the chat.
 */
namespace ZarnCore.Backend.Model;

/// <summary>A message of the kingdom map's chat as the game service keeps it.</summary>
public sealed class StoredMapMessage : BaseModel
{
    public string? PlayerId { get; set; }
    public string? PlayerName { get; set; }
    public string? Message { get; set; }
    public string? TeamId { get; set; }
    public long CreatedTs { get; set; }
    public int PlayerLevel { get; set; }
    /// <summary>
    /// Passed on as the guild's banner as it is, which works because MetaData derives from Banner.
    /// </summary>
    public MetaData? ExtraMetaData { get; set; }
    public Administration? Admin { get; set; }

    /// <summary>
    /// Missing metadata gives the position 0, 0 and no guild or banner. The reporters are passed on
    /// only while Reported is true; a list kept beside a false flag is left out.
    /// </summary>
    public PlayerMessageData ToMessage() => new(PlayerId, Message)
    {
        MessageId = Id,
        PlayerName = PlayerName,
        MapTeamId = TeamId,
        SentTs = CreatedTs,
        PlayerLevel = PlayerLevel,
        FortressPosition = new(ExtraMetaData?.FortressX ?? 0, ExtraMetaData?.FortressY ?? 0),
        GuildHash = ExtraMetaData?.GuildHash,
        GuildName = ExtraMetaData?.GuildName,
        GuildBanner = ExtraMetaData,
        ReportedBy = Admin is { Reported: true } ? Admin.ReportedBy : null,
    };

    /// <summary>Where the author lives, and his guild with its banner.</summary>
    public sealed class MetaData : Banner
    {
        public int FortressX { get; set; }
        public int FortressY { get; set; }
        public string? GuildHash { get; set; }
        public string? GuildName { get; set; }
    }

    public sealed class Administration
    {
        public bool Reported { get; set; }
        public List<string>? ReportedBy { get; set; }
    }
}
