using System.Text.Json;
using System.Text.Json.Serialization;
using TolmCommon.Core;
using XnaGeometry;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

public partial interface IBackendCommunicator
{
    void UpdateKingdomRaidParty(int index, RaidParty raidParty, bool active, Action<BasicResponse> onComplete) =>
        Ask("KingdomUpdateRaidParty", new { raidDeck = raidParty.ForService(index, active) }, onComplete);

    /// <summary>Sends a party to a target, and pays for its immediate arrival if asked to. The callback also gets the party's id.</summary>
    void SendRaidParty(
        Action<BasicResponse, string> onComplete, string attackerId, int[] cardIds, int x, int y, bool buyTokenAfter,
        List<Reward> expectedCurrencyCosts) =>
        Ask<RaidPartyAnswer>(
            "SendRaidParty",
            new { data = new { attackerId, expectedCurrencyCosts = Costs(expectedCurrencyCosts), cards = cardIds, x, y } },
            sent =>
            {
                var answer = new BasicResponse { BaseResponse = sent.BaseResponse };
                if (sent.RaidParty is { } party && buyTokenAfter)
                {
                    var minutes = (int)Math.Ceiling(party.TravelTime / 60.0);
                    var price = minutes * Tuning.Kingdom.CrownsPerMinuteToArriveNow;
                    BackendManager.Instance!.Communicator!.BuyKingdomToken(LocalPlayerId!, party, true, price, _ =>
                        onComplete(answer, party.Id ?? ""));
                }
                else onComplete(answer, sent.RaidParty?.Id ?? "");
            });

    void SpeedUpRaidParty(KingdomRaidParty raidParty, Action<BasicResponse> onComplete) =>
        Ask("SpeedUpRaidParty", new { data = new { raidPartyId = raidParty.Id } }, onComplete);

    void ReturnRaidParty(string raidId, Action<BasicResponse> onComplete) =>
        Ask<RaidPartyAnswer>("ReturnRaidParty", new { data = new { raidPartyId = raidId } },
            answer => onComplete(new() { BaseResponse = answer.BaseResponse }));

    void SearchForNearbyOpponent(Action<SearchForNearbyOpponentResponse> onComplete) =>
        Ask("SearchForNearbyOpponent", new { data = new { page = 0 } }, onComplete);

    void SearchForNearbyOutpost(Action<SearchForNearbyOutpostResponse> onComplete) => Ask("SearchForNearbyOutpost", null, onComplete);

    /// <summary>Starts the battle of a party that waits at a fortress.</summary>
    void AssaultFortress(Action<FindOpponentResponse> onComplete, string raidPartyId) =>
        Ask("AssaultFortress", new { data = new { raidPartyId } }, onComplete);

    void AssaultOutpost(Action<FindOpponentResponse> onComplete, string raidPartyId) =>
        Ask("AssaultOutpost", new { data = new { raidPartyId } }, onComplete);

    void AssaultFortressFinished(IBackendCombatResults results, Action<CombatCompleteResponse> onComplete) =>
        Ask<FortressAssaultAnswer>("AssaultFortressFinish", new { battleResults = CombatResultsJson.Of(results) }, onComplete);

    void AssaultOutpostFinished(IBackendCombatResults results, Action<CombatCompleteResponse> onComplete) =>
        Ask<OutpostAssaultAnswer>("AssaultOutpostFinish", new { battleResults = CombatResultsJson.Of(results) }, onComplete);
}

public partial class BackendResponse
{
    /// <summary>An answer that may include the new state of one of the player's parties.</summary>
    public class RaidPartyAnswer : BackendResponse
    {
        public KingdomRaidParty? RaidParty { get; set; }

        protected internal override void Complete(JsonElement scriptData)
        {
            if (RaidParty is null) return;
            LocalPlayer.Instance?.Profile?.UpdateKingdomRaidParty(RaidParty);
            EventManager.Instance.SendEvent<KingdomMapRaidSync>(new(RaidParty));
        }
    }

    public sealed class SearchForNearbyOpponentResponse : BackendResponse
    {
        public List<SearchForKingdomOpponentResult> Results { get; set; } = [];
    }

    public sealed class SearchForNearbyOutpostResponse : BackendResponse
    {
        [JsonIgnore] public Int2 OutpostPosition { get; private set; }

        protected internal override void Complete(JsonElement scriptData)
        {
            if (scriptData.Member("result") is not { } result) return;
            var hex = ModelJson.Read<Hex>(result);
            OutpostPosition = new(hex.X, hex.Y);
        }
    }

    internal sealed class FortressAssaultAnswer : CombatCompleteResponse
    {
        public int? KingdomGameVictoryPoints { get; set; }
        public int? KingdomMapDamageDoneToFortress { get; set; }

        protected internal override void Complete(JsonElement scriptData)
        {
            if (KingdomMapDamageDoneToFortress is > 0 and var damage) Stats.Add(CombatStat.Make(CombatStatType.KingdomsDamage, damage));
            SplitRewards(victoryPointsAreStats: true);
            if (KingdomGameVictoryPoints is { } points) Rewards.Insert(0, new() { Type = RewardType.VictoryPoints, Count = points });
        }
    }

    internal sealed class OutpostAssaultAnswer : CombatCompleteResponse
    {
        public int? KingdomGameVictoryPoints { get; set; }

        protected internal override void Complete(JsonElement scriptData)
        {
            if (KingdomGameVictoryPoints is { } points) Stats.Add(CombatStat.Make(CombatStatType.VictoryPoints, points));
            SplitRewards(victoryPointsAreStats: false);
        }
    }
}
