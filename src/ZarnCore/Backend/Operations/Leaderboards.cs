/*
 * Asks the service for player, guild, kingdom games and boss leaderboards and turns the answers
 * into objects for the caller. Each request method passes an event name and attributes to Ask, and
 * ServiceAnswer.Read builds the typed response from the script data and then runs its Complete.
 * Where the JSON has another shape than callers want, an internal answer type is read first and
 * converted, by View for the kingdom games and through Board for the bosses. An answer with errors
 * skips reading and Complete, so its lists stay empty.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

public partial interface IBackendCommunicator
{
    Task<LeaderboardEntriesResponse> GetLeaderboardEntries(
        LeaderboardType leaderboardType, int season, string seasonHash) =>
        Ask<LeaderboardEntriesResponse>("GetLeaderboardEntries", new { data = new { leaderboardType, season, seasonHash } });

    /// <summary>
    /// A player without a guild hash still sends the request, with an empty guildId.
    /// </summary>
    Task<GuildLeaderboardEntriesResponse> GetGuildLeaderboardEntries() =>
        Ask<GuildLeaderboardEntriesResponse>("GetGuildLeaderboardEntries", new { guildId = LocalGuildHash ?? "" });

    async Task<KingdomMapLeaderboardEntriesResponse> GetKingdomGamesLeaderboardEntries(KingdomGamesLeaderboardType leaderboardType)
    {
        // One event serves the four types, and at most one flag is true. PlayerTop, for example,
        // sets top200Individual and leaves the other three false. A new type needs its own flag
        // here and its own case in View.
        var answer = await Ask<KingdomGamesAnswer>("GetKingdomGamesLeaderbaordEntries", new
        {
            data = new
            {
                thisPlayerIndividual = leaderboardType == KingdomGamesLeaderboardType.Player,
                top200Individual = leaderboardType == KingdomGamesLeaderboardType.PlayerTop,
                thisPlayerGuild = leaderboardType == KingdomGamesLeaderboardType.Guild,
                top200Guild = leaderboardType == KingdomGamesLeaderboardType.GuildTop,
            },
        });
        // The answer has separate members for each type, so the same type that chose the flag must
        // choose the members to return.
        return answer.View(leaderboardType);
    }

    /// <summary>-1 stands for the current season.</summary>
    Task<GetKingdomGamesPlayerRecordResponse> GetKingdomGamesPlayerRecord(int seasonId) =>
        Ask<GetKingdomGamesPlayerRecordResponse>(
            "GetKingdomGamesPlayerRecord", new { data = new { seasonId = seasonId == -1 ? null : (int?)seasonId } });

    /// <summary>
    /// Only the board is returned, so the caller doesn't get the error state. After a failed
    /// request the board is the empty one that Board starts with.
    /// </summary>
    async Task<BossLeaderBoard> GetGateKeeperLeaderboard(int seasonId) =>
        (await Ask<BossLeaderboardAnswer>("GetGateKeeperLeaderboardEntries", new { data = new { seasonId } })).Board;

    /// <summary>
    /// Shares the answer type with GetGateKeeperLeaderboard but passes the board through
    /// AsFirstBoss before returning it.
    /// </summary>
    async Task<BossLeaderBoard> GetGateKeeper2Leaderboard(int seasonId) =>
        (await Ask<BossLeaderboardAnswer>("GetGateKeeper2LeaderboardEntries", new { data = new { seasonId } })).Board.AsFirstBoss();
}

public partial class BackendResponse
{
    public sealed class LeaderboardEntriesResponse : BackendResponse
    {
        public LeaderboardEntry? ThisPlayerEntry { get; set; }
        public List<LeaderboardEntry> Entries { get; set; } = [];
        /// <summary>
        /// -1 marks a count that the service didn't send. It remains -1 if the request fails,
        /// because Complete doesn't run then.
        /// </summary>
        public int TotalEntriesCount { get; set; } = -1;

        protected internal override void Complete(JsonElement scriptData)
        {
            // A count from the service is kept, even 0. Without one, the number of received
            // entries is used: 25 entries and no count give 25.
            if (TotalEntriesCount < 0) TotalEntriesCount = Entries.Count;
            // The season is stored as an object together with its raw JSON. If it can't be read,
            // the exception reaches ServiceAnswer.Read, which replaces the whole response with an
            // empty one.
            if (scriptData.Member("season") is { } season)
                SeasonDataComponent.Instance?.InsertSeasonData(ModelJson.Read<Season>(season), season.GetRawText());
        }
    }

    public sealed class GuildLeaderboardEntriesResponse : BackendResponse
    {
        public GuildLeaderboardEntry? ThisGuildEntry { get; set; }
        public List<GuildLeaderboardEntry> Entries { get; set; } = [];
    }

    public sealed class KingdomMapLeaderboardEntriesResponse : BackendResponse
    {
        public KingdomMapLeaderboardEntry? ThisPlayerEntry { get; set; }
        public List<KingdomMapLeaderboardEntry> Entries { get; set; } = [];
    }

    internal sealed class KingdomGamesAnswer : BackendResponse
    {
        public KingdomMapLeaderboardEntry? KingdomGamesThisPlayerEntry { get; set; }
        public KingdomMapLeaderboardEntry? KingdomGamesThisPlayerGuild { get; set; }
        public List<KingdomMapLeaderboardEntry> KingdomGamesThisPlayerNeighbors { get; set; } = [];
        public List<KingdomMapLeaderboardEntry> KingdomGamesThisPlayerGuildNeighbors { get; set; } = [];
        public List<KingdomMapLeaderboardEntry> KingdomGamesTop200Individual { get; set; } = [];
        public List<KingdomMapLeaderboardEntry> KingdomGamesTop200Guild { get; set; } = [];

        /// <summary>
        /// Passes on the error state, so callers can check the result as if it had been read
        /// directly. For both guild types, ThisPlayerEntry holds the guild's entry. A type without
        /// a case gets an empty list and the player's own entry.
        /// </summary>
        public KingdomMapLeaderboardEntriesResponse View(KingdomGamesLeaderboardType type) => new()
        {
            BaseResponse = BaseResponse,
            ThisPlayerEntry = type is KingdomGamesLeaderboardType.Guild or KingdomGamesLeaderboardType.GuildTop
                ? KingdomGamesThisPlayerGuild
                : KingdomGamesThisPlayerEntry,
            Entries = type switch
            {
                KingdomGamesLeaderboardType.Player => KingdomGamesThisPlayerNeighbors,
                KingdomGamesLeaderboardType.Guild => KingdomGamesThisPlayerGuildNeighbors,
                KingdomGamesLeaderboardType.PlayerTop => KingdomGamesTop200Individual,
                KingdomGamesLeaderboardType.GuildTop => KingdomGamesTop200Guild,
                _ => [],
            },
        };
    }

    public sealed class GetKingdomGamesPlayerRecordResponse : BackendResponse
    {
        [JsonPropertyName("seasonInfo")] public KingdomGamesPlayerRecord? PlayerRecord { get; set; }
    }

    internal sealed class BossLeaderboardAnswer : BackendResponse
    {
        /// <summary>
        /// Ignored by the JSON reader because the board isn't a member of the script data; Complete
        /// fills it.
        /// </summary>
        [JsonIgnore] public BossLeaderBoard Board { get; private set; } = new();

        /// <summary>
        /// The script data itself is the board, so it is read a second time as a whole.
        /// </summary>
        protected internal override void Complete(JsonElement scriptData) => Board = ModelJson.Read<BossLeaderBoard>(scriptData);
    }
}
