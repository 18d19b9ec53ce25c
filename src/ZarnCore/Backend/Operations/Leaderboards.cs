using System.Text.Json;
using System.Text.Json.Serialization;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

public partial interface IBackendCommunicator
{
    void GetLeaderboardEntries(
        LeaderboardType leaderboardType, int season, string seasonHash, Action<LeaderboardEntriesResponse> onComplete) =>
        Ask("GetLeaderboardEntries", new { data = new { leaderboardType, season, seasonHash } }, onComplete);

    void GetGuildLeaderboardEntries(Action<GuildLeaderboardEntriesResponse> onComplete) =>
        Ask("GetGuildLeaderboardEntries", new { guildId = LocalGuildHash ?? "" }, onComplete);

    void GetKingdomGamesLeaderboardEntries(
        KingdomGamesLeaderboardType leaderboardType, Action<KingdomMapLeaderboardEntriesResponse> onComplete) =>
        Ask<KingdomGamesAnswer>(
            "GetKingdomGamesLeaderbaordEntries",
            new
            {
                data = new
                {
                    thisPlayerIndividual = leaderboardType == KingdomGamesLeaderboardType.Player,
                    top200Individual = leaderboardType == KingdomGamesLeaderboardType.PlayerTop,
                    thisPlayerGuild = leaderboardType == KingdomGamesLeaderboardType.Guild,
                    top200Guild = leaderboardType == KingdomGamesLeaderboardType.GuildTop,
                },
            },
            answer => onComplete(answer.View(leaderboardType)));

    /// <summary>-1 stands for the current season.</summary>
    void GetKingdomGamesPlayerRecord(int seasonId, Action<GetKingdomGamesPlayerRecordResponse> onComplete) =>
        Ask("GetKingdomGamesPlayerRecord", new { data = new { seasonId = seasonId == -1 ? null : (int?)seasonId } }, onComplete);

    void GetGateKeeperLeaderboard(int seasonId, Action<BossLeaderBoard> onComplete) =>
        Ask<BossLeaderboardAnswer>("GetGateKeeperLeaderboardEntries", new { data = new { seasonId } }, answer => onComplete(answer.Board));

    void GetGateKeeper2Leaderboard(int seasonId, Action<BossLeaderBoard> onComplete) =>
        Ask<BossLeaderboardAnswer>("GetGateKeeper2LeaderboardEntries", new { data = new { seasonId } }, answer =>
            onComplete(answer.Board.AsFirstBoss()));
}

public partial class BackendResponse
{
    public sealed class LeaderboardEntriesResponse : BackendResponse
    {
        public LeaderboardEntry? ThisPlayerEntry { get; set; }
        public List<LeaderboardEntry> Entries { get; set; } = [];
        public int TotalEntriesCount { get; set; } = -1;

        protected internal override void Complete(JsonElement scriptData)
        {
            if (TotalEntriesCount < 0) TotalEntriesCount = Entries.Count;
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
        [JsonIgnore] public BossLeaderBoard Board { get; private set; } = new();

        protected internal override void Complete(JsonElement scriptData) => Board = ModelJson.Read<BossLeaderBoard>(scriptData);
    }
}
