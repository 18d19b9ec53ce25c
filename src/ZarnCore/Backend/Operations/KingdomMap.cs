using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

public partial interface IBackendCommunicator
{
    private static int? LocalMapId => LocalPlayer.Instance?.Profile?.KingdomMap?.FortressInfo?.MapId;

    /// <summary>Puts the player on a map that the service chooses.</summary>
    void JoinKingdomMap(Action<BasicResponse> onComplete) => Ask("JoinKingdomMap", new { data = new { mapId = -1 } }, onComplete);

    void GetPlayerKingdomMapData(Action<BasicResponse> onComplete) => Ask("GetPlayerKingdomMapData", new { data = new { } }, onComplete);

    /// <summary>The answer contains the request id, by which late answers are recognised.</summary>
    void GetKingdomMapData(int mapRequestId, int x1, int y1, int x2, int y2, Action<GetKingdomMapDataResponse> onComplete) =>
        Ask<GetKingdomMapDataResponse>("GetMapData", new { data = new { mapId = LocalMapId, x1, y1, x2, y2 } }, answer =>
        {
            answer.MapRequestId = mapRequestId;
            onComplete(answer);
        }, RequestTimeout.Extended);

    /// <summary>Asks for the costs and rewards of an attack from the first hex on the second.</summary>
    void KingdomLocationQuery(int mapId, int x1, int y1, int x2, int y2, Action<KingdomLocationQueryResponse> onComplete) =>
        Ask("KingdomLocationQuery", new { data = new { mapId, x1, y1, x2, y2 } }, onComplete);

    void ValidFortressLocation(int x, int y, Action<ValidHexResponse> onComplete) =>
        Ask("HexInfo", new { data = new { mapId = LocalMapId, x, y } }, onComplete);

    void MoveFortress(int x, int y, List<Reward> expectedCurrencyCosts, Action<BasicResponse> onComplete) =>
        Ask("MoveFortress", new { data = new { expectedCurrencyCosts = Costs(expectedCurrencyCosts), x, y } }, onComplete);

    void UpgradeKingdomMapFortress(List<Reward> expectedCurrencyCosts, Action<BasicResponse> onComplete) =>
        Ask("UpgradeKingdomMapFortress", new { data = new { expectedCurrencyCosts = Costs(expectedCurrencyCosts) } }, onComplete);

    void HealKingdomMapFortress(
        int mapId, int x, int y, int healAmount, List<Reward> expectedCurrencyCosts, Action<HealFortressResponse> onComplete) =>
        Ask(
            "HealKingdomMapFortress",
            new { data = new { expectedCurrencyCosts = Costs(expectedCurrencyCosts), mapId, x, y, healAmount } },
            onComplete);

    void HealParty(IEnumerable<int> cardIds, Action<BasicResponse> onComplete) =>
        Ask("HealHeroesToFull", new { data = new { heroCardIds = cardIds } }, onComplete);

    void HealHero(int cardId, Action<BasicResponse> onComplete) => HealParty([cardId], onComplete);

    void PlaceKingdomCard(int cardId, int x, int y, Action<BasicResponse> onComplete) =>
        Ask("PlaceKingdomCard", new { data = new { cardId, x, y } }, onComplete);

    void MoveKingdomCard(int cardId, int xOld, int yOld, int xNew, int yNew, Action<BasicResponse> onComplete) =>
        Ask("MoveKingdomCard", new { data = new { cardId, xOld, yOld, xNew, yNew } }, onComplete);

    void RemoveKingdomCard(int x, int y, Action<BasicResponse> onComplete) =>
        Ask("RemoveKingdomCard", new { data = new { x, y } }, onComplete);

    void CollectFromKingdomMapHarvester(int cardId, int x, int y, Action<BasicResponse> onComplete) =>
        Ask("CollectFromKingdomMapHarvester", new { data = new { cardId, x, y } }, onComplete);

    /// <summary>Pays for a party's immediate arrival.</summary>
    void BuyKingdomToken(
        string playerId, KingdomRaidParty raidParty, bool useNow, int expectedCost, Action<BuyKingdomTokenResponse> onComplete) =>
        Ask("BuyKingdomToken", new { data = new { raidParty = raidParty.Id, id = playerId, expectedCost, useNow } }, onComplete);

    void GetKingdomPlayerProfile(string id, Action<GetAnyPlayerProfileResponse> onComplete) =>
        Ask("GetKingdomPlayerProfile", new { id }, onComplete);

    void GetGateKeeperInfo(int seasonId, Action<GateKeeperInfo> onComplete) =>
        Ask<GateKeeperRecord>("GetGateKeeperPlayerRecord", new { data = new { seasonId } }, answer =>
            onComplete(answer.Info(Tuning.GateKeepers.First)));

    void GetGateKeeper2Info(int seasonId, Action<GateKeeperInfo> onComplete) =>
        Ask<GateKeeperRecord>("GetGateKeeper2PlayerRecord", new { data = new { seasonId } }, answer =>
            onComplete(answer.Info(Tuning.GateKeepers.Second)));
}

public partial class BackendResponse
{
    public sealed class GetKingdomMapDataResponse : BackendResponse
    {
        [JsonIgnore] public MapDataRoot? MapDataRoot { get; set; }
        [JsonIgnore] public int MapRequestId { get; set; }

        protected internal override void Complete(JsonElement scriptData) => MapDataRoot = ModelJson.Read<MapDataRoot>(scriptData);
    }

    public sealed class KingdomLocationQueryResponse : BackendResponse
    {
        [JsonPropertyName("kingdomPlayerProfile")] public PlayerProfile? PlayerProfile { get; set; }

        /// <summary>In seconds.</summary>
        public int? TravelTime { get; set; }

        public int? HealthReduction { get; set; }
        [JsonPropertyName("victoryPoints")] public int? PotentialVictoryPoints { get; set; }
        [JsonPropertyName("fortressDamage")] public int? PotentialFortressDamage { get; set; }
        [JsonPropertyName("medals")] public int? PotentialMedals { get; set; }

        protected internal override void Complete(JsonElement scriptData) => PlayerProfile?.FixupRaidPartyCards();
    }

    public sealed class ValidHexResponse : BackendResponse
    {
        [JsonPropertyName("validFortressLocation")] public bool ValidHex { get; set; }
    }

    public sealed class HealFortressResponse : BackendResponse
    {
        [JsonPropertyName("playerProfile")] public PlayerProfile? Profile { get; set; }
        public int NewFortressHealth { get; set; }
    }

    public sealed class BuyKingdomTokenResponse : RaidPartyAnswer;

    public sealed class GetAnyPlayerProfileResponse : BackendResponse
    {
        [AlsoNamed("anyPlayerProfile", "kingdomPlayerProfile")] public PlayerProfile? PlayerProfile { get; set; }

        protected internal override void Complete(JsonElement scriptData) => PlayerProfile?.FixupRaidPartyCards();
    }

    internal sealed class GateKeeperRecord : BackendResponse
    {
        public int? GuildDamageDone { get; set; }
        public List<int>? BattleLevelCap { get; set; }
        public SeasonRecord? SeasonInfo { get; set; }

        public GateKeeperInfo Info(GateKeeperTuning tuning)
        {
            var info = new GateKeeperInfo();
            if (!BaseResponse.HasErrors)
            {
                info.GuildDamageDone = GuildDamageDone;
                info.RaidLevelCaps = BattleLevelCap;
                if (SeasonInfo is not null) info.Damage = SeasonInfo.DamageDone;
                if (SeasonInfo?.DailyRaidCounters.Find(counter => counter.IsFor(SeasonDataComponent.PSTDateTime)) is { } today)
                    info.RaidCount = today.Count;
            }
            info.StoneMoveCost = GateKeeperInfo.StoneCost(info.RaidCount ?? 0, tuning.RaidPrices);
            return info;
        }

        internal sealed class SeasonRecord
        {
            public int? DamageDone { get; set; }
            public List<DailyRaidCounter> DailyRaidCounters { get; set; } = [];
        }

        internal sealed class DailyRaidCounter
        {
            /// <summary>Year, month and day without leading zeros.</summary>
            public string? Date { get; set; }

            public int? Count { get; set; }

            public bool IsFor(DateTime day) =>
                Date?.Split('-') is [var year, var month, var date, ..]
                && (year, month, date) == (Decimal(day.Year), Decimal(day.Month), Decimal(day.Day));

            static string Decimal(int number) => number.ToString(CultureInfo.InvariantCulture);
        }
    }
}
