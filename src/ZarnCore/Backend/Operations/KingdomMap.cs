/*
 * Sends the requests of the kingdom map: joining it, reading it, moving and healing fortresses,
 * placing cards, and asking for raid costs and gate keeper data. Most methods only wrap their
 * arguments and return the answer as it is. GetKingdomMapData also marks its answer with the
 * caller's request id. The gate keeper methods go further: they turn a GateKeeperRecord into a
 * GateKeeperInfo, adding the cost from the tuning that they pass in.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

public partial interface IBackendCommunicator
{
    /// <summary>
    /// Null if any link is missing, for example before the player has a fortress on a map. Requests
    /// that use it are sent all the same.
    /// </summary>
    private static int? LocalMapId => LocalPlayer.Instance?.Profile?.KingdomMap?.FortressInfo?.MapId;

    /// <summary>Puts the player on a map that the service chooses.</summary>
    Task<BasicResponse> JoinKingdomMap() => Ask("JoinKingdomMap", new { data = new { mapId = -1 } });

    Task<BasicResponse> GetPlayerKingdomMapData() => Ask("GetPlayerKingdomMapData", new { data = new { } });

    /// <summary>The answer contains the request id, by which late answers are recognised.</summary>
    async Task<GetKingdomMapDataResponse> GetKingdomMapData(int mapRequestId, int x1, int y1, int x2, int y2)
    {
        // The request id isn't sent; only the map and the two corners are.
        var answer = await Ask<GetKingdomMapDataResponse>(
            "GetMapData", new { data = new { mapId = LocalMapId, x1, y1, x2, y2 } }, RequestTimeout.Extended);
        // Set on this side after the wait. If requests 4 and 5 overlap and the answer to 4 comes
        // last, it still carries 4, so the caller can drop it.
        answer.MapRequestId = mapRequestId;
        return answer;
    }

    /// <summary>Asks for the costs and rewards of an attack from the first hex on the second.</summary>
    Task<KingdomLocationQueryResponse> KingdomLocationQuery(int mapId, int x1, int y1, int x2, int y2) =>
        Ask<KingdomLocationQueryResponse>("KingdomLocationQuery", new { data = new { mapId, x1, y1, x2, y2 } });

    /// <summary>
    /// Asks the HexInfo event for a hex on the player's own map; the map can't be chosen by the
    /// caller.
    /// </summary>
    Task<ValidHexResponse> ValidFortressLocation(int x, int y) =>
        Ask<ValidHexResponse>("HexInfo", new { data = new { mapId = LocalMapId, x, y } });

    Task<BasicResponse> MoveFortress(int x, int y, List<Reward> expectedCurrencyCosts) =>
        Ask("MoveFortress", new { data = new { expectedCurrencyCosts = Costs(expectedCurrencyCosts), x, y } });

    Task<BasicResponse> UpgradeKingdomMapFortress(List<Reward> expectedCurrencyCosts) =>
        Ask("UpgradeKingdomMapFortress", new { data = new { expectedCurrencyCosts = Costs(expectedCurrencyCosts) } });

    Task<HealFortressResponse> HealKingdomMapFortress(
        int mapId, int x, int y, int healAmount, List<Reward> expectedCurrencyCosts) =>
        Ask<HealFortressResponse>(
            "HealKingdomMapFortress",
            new { data = new { expectedCurrencyCosts = Costs(expectedCurrencyCosts), mapId, x, y, healAmount } });

    Task<BasicResponse> HealParty(IEnumerable<int> cardIds) => Ask("HealHeroesToFull", new { data = new { heroCardIds = cardIds } });

    /// <summary>
    /// Healing one hero is healing a party of one, so both share the same event.
    /// </summary>
    Task<BasicResponse> HealHero(int cardId) => HealParty([cardId]);

    Task<BasicResponse> PlaceKingdomCard(int cardId, int x, int y) => Ask("PlaceKingdomCard", new { data = new { cardId, x, y } });

    Task<BasicResponse> MoveKingdomCard(int cardId, int xOld, int yOld, int xNew, int yNew) =>
        Ask("MoveKingdomCard", new { data = new { cardId, xOld, yOld, xNew, yNew } });

    Task<BasicResponse> RemoveKingdomCard(int x, int y) => Ask("RemoveKingdomCard", new { data = new { x, y } });

    /// <summary>Puts up a building again that raiders broke.</summary>
    Task<BasicResponse> RepairKingdomCard(int x, int y, List<Reward> expectedCurrencyCosts) =>
        Ask("RepairKingdomCard", new { data = new { expectedCurrencyCosts = Costs(expectedCurrencyCosts), x, y } });

    Task<BasicResponse> CollectFromKingdomMapHarvester(int cardId, int x, int y) =>
        Ask("CollectFromKingdomMapHarvester", new { data = new { cardId, x, y } });

    /// <summary>Pays for a party's immediate arrival.</summary>
    Task<BuyKingdomTokenResponse> BuyKingdomToken(
        string playerId, KingdomRaidParty raidParty, bool useNow, int expectedCost) =>
        Ask<BuyKingdomTokenResponse>(
            "BuyKingdomToken", new { data = new { raidParty = raidParty.Id, id = playerId, expectedCost, useNow } });

    Task<GetAnyPlayerProfileResponse> GetKingdomPlayerProfile(string id) =>
        Ask<GetAnyPlayerProfileResponse>("GetKingdomPlayerProfile", new { id });

    /// <summary>
    /// Callers get only the GateKeeperInfo and not the answer, so an error shows merely as values
    /// that aren't filled in. The tuning has to fit the event: First belongs here, Second to
    /// GetGateKeeper2Info.
    /// </summary>
    async Task<GateKeeperInfo> GetGateKeeperInfo(int seasonId) =>
        (await Ask<GateKeeperRecord>("GetGateKeeperPlayerRecord", new { data = new { seasonId } })).Info(Tuning.GateKeepers.First);

    async Task<GateKeeperInfo> GetGateKeeper2Info(int seasonId) =>
        (await Ask<GateKeeperRecord>("GetGateKeeper2PlayerRecord", new { data = new { seasonId } })).Info(Tuning.GateKeepers.Second);
}

public partial class BackendResponse
{
    public sealed class GetKingdomMapDataResponse : BackendResponse
    {
        /// <summary>
        /// Read by Complete from the whole script data and not from a member of it, hence left out
        /// of the normal reading.
        /// </summary>
        [JsonIgnore] public MapDataRoot? MapDataRoot { get; set; }
        [JsonIgnore] public int MapRequestId { get; set; }

        protected internal override void Complete(JsonElement scriptData) => MapDataRoot = ModelJson.Read<MapDataRoot>(scriptData);
    }

    public sealed class KingdomLocationQueryResponse : BackendResponse
    {
        /// <summary>
        /// This and the numbers below are nullable, so a value that the service left out can be
        /// told from 0.
        /// </summary>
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
        /// <summary>
        /// False also when the answer lacks the member, so a hex counts as valid only if the
        /// service says so.
        /// </summary>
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
        [JsonPropertyName("anyPlayerProfile"), AlsoNamed("kingdomPlayerProfile")] public PlayerProfile? PlayerProfile { get; set; }

        protected internal override void Complete(JsonElement scriptData) => PlayerProfile?.FixupRaidPartyCards();
    }

    /// <summary>
    /// The raw answer about a gate keeper, internal because callers only get the GateKeeperInfo
    /// that Info makes of it.
    /// </summary>
    internal sealed class GateKeeperRecord : BackendResponse
    {
        public int? GuildDamageDone { get; set; }
        public List<int>? BattleLevelCap { get; set; }
        public SeasonRecord? SeasonInfo { get; set; }

        /// <summary>
        /// Copies what is known and then works out the price of the next move. With a counter of 4
        /// for today, RaidCount is 4 and the cost is that for 4 raids; without a counter for today,
        /// RaidCount isn't set and the cost is that for 0.
        /// </summary>
        public GateKeeperInfo Info(GateKeeperTuning tuning)
        {
            var info = new GateKeeperInfo();
            // After an error nothing is copied, but the info is still returned and gets a cost.
            if (!BaseResponse.HasErrors)
            {
                info.GuildDamageDone = GuildDamageDone;
                info.RaidLevelCaps = BattleLevelCap;
                if (SeasonInfo is not null) info.Damage = SeasonInfo.DamageDone;
                // The day comes from SeasonDataComponent.PSTDateTime and not from the device's
                // local date, so the count changes over at that clock's midnight. The first
                // matching counter is taken.
                if (SeasonInfo?.DailyRaidCounters.Find(counter => counter.IsFor(SeasonDataComponent.PSTDateTime)) is { } today)
                    info.RaidCount = today.Count;
            }
            // Has to come after the counter lookup, since it depends on RaidCount; a count that is
            // missing or null is priced as 0 raids.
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

            /// <summary>
            /// Compares the parts as text, so the seventh of March matches "3" and "7" but not "03"
            /// and "07". A null date or one with fewer than three parts doesn't match, and parts
            /// after the third are ignored.
            /// </summary>
            public bool IsFor(DateTime day) =>
                Date?.Split('-') is [var year, var month, var date, ..]
                && (year, month, date) == (Decimal(day.Year), Decimal(day.Month), Decimal(day.Day));

            /// <summary>
            /// The invariant culture keeps the text independent of the device's language settings.
            /// </summary>
            static string Decimal(int number) => number.ToString(CultureInfo.InvariantCulture);
        }
    }
}
