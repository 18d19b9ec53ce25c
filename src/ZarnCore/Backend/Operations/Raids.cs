/*
 * Sends raid parties over the kingdom map, finds targets for them and runs the battles at
 * fortresses and outposts. An assault takes two requests: one starts the battle and returns the
 * opponent, and the matching Finished method sends the results. Answers with a party update the
 * local profile and raise KingdomMapRaidSync while they are completed, so callers needn't do it.
 * The two assault answers differ in whether victory points count as a stat or as a reward.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using TolmCommon.Core;
using XnaGeometry;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

public partial interface IBackendCommunicator
{
    Task<BasicResponse> UpdateKingdomRaidParty(int index, RaidParty raidParty, bool active) =>
        Ask("KingdomUpdateRaidParty", new { raidDeck = raidParty.ForService(index, active) });

    /// <summary>Sends a party to a target, and pays for its immediate arrival if asked to.</summary>
    async Task<RaidPartyAnswer> SendRaidParty(
        string attackerId, int[] cardIds, int x, int y, bool buyTokenAfter, List<Reward> expectedCurrencyCosts)
    {
        var sent = await Ask<RaidPartyAnswer>("SendRaidParty", new
        {
            data = new { attackerId, expectedCurrencyCosts = Costs(expectedCurrencyCosts), cards = cardIds, x, y },
        });
        // If sending failed, there is no party, and nothing is bought.
        if (sent.RaidParty is { } party && buyTokenAfter)
        {
            // Travel time is in seconds, and each started minute is charged: 60 gives 1, 61 gives
            // 2. Dividing by 60.0 keeps the fraction that Ceiling needs.
            var minutes = (int)Math.Ceiling(party.TravelTime / 60.0);
            await BuyKingdomToken(LocalPlayerId!, party, true, minutes * Tuning.Kingdom.CrownsPerMinuteToArriveNow);
        }
        // Returns the answer to the sending, not the outcome of the purchase.
        return sent;
    }

    Task<BasicResponse> SpeedUpRaidParty(KingdomRaidParty raidParty) =>
        Ask("SpeedUpRaidParty", new { data = new { raidPartyId = raidParty.Id } });

    Task<RaidPartyAnswer> ReturnRaidParty(string raidId) =>
        Ask<RaidPartyAnswer>("ReturnRaidParty", new { data = new { raidPartyId = raidId } });

    Task<SearchForNearbyOpponentResponse> SearchForNearbyOpponent() =>
        Ask<SearchForNearbyOpponentResponse>("SearchForNearbyOpponent", new { data = new { page = 0 } });

    Task<SearchForNearbyOutpostResponse> SearchForNearbyOutpost() => Ask<SearchForNearbyOutpostResponse>("SearchForNearbyOutpost");

    /// <summary>Starts the battle of a party that waits at a fortress.</summary>
    Task<FindOpponentResponse> AssaultFortress(string raidPartyId) =>
        Ask<FindOpponentResponse>("AssaultFortress", new { data = new { raidPartyId } });

    Task<FindOpponentResponse> AssaultOutpost(string raidPartyId) =>
        Ask<FindOpponentResponse>("AssaultOutpost", new { data = new { raidPartyId } });

    /// <summary>
    /// Awaits instead of returning the task, because a Task of the derived answer can't be
    /// converted to a Task of CombatCompleteResponse.
    /// </summary>
    async Task<CombatCompleteResponse> AssaultFortressFinished(IBackendCombatResults results) =>
        await Ask<FortressAssaultAnswer>("AssaultFortressFinish", new { battleResults = CombatResultsJson.Of(results) });

    async Task<CombatCompleteResponse> AssaultOutpostFinished(IBackendCombatResults results) =>
        await Ask<OutpostAssaultAnswer>("AssaultOutpostFinish", new { battleResults = CombatResultsJson.Of(results) });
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
            // The profile comes first, so that listeners of the event already find the new state
            // there. The event is sent even without a local profile.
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
        /// <summary>
        /// Keeps its default value if the service found no outpost, so it can't show by itself
        /// whether there was a result.
        /// </summary>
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
            // Adds a stat only for positive damage; null and 0 add none.
            if (KingdomMapDamageDoneToFortress is > 0 and var damage) Stats.Add(CombatStat.Make(CombatStatType.KingdomsDamage, damage));
            SplitRewards(victoryPointsAreStats: true);
            // Inserted after SplitRewards, so the split doesn't see this reward, and at index 0,
            // so it is listed first. Only null is left out: 0 points still add a reward.
            if (KingdomGameVictoryPoints is { } points) Rewards.Insert(0, new() { Type = RewardType.VictoryPoints, Count = points });
        }
    }

    internal sealed class OutpostAssaultAnswer : CombatCompleteResponse
    {
        public int? KingdomGameVictoryPoints { get; set; }

        protected internal override void Complete(JsonElement scriptData)
        {
            // Here the points become a stat instead of a reward, and they are added before the
            // rewards are split.
            if (KingdomGameVictoryPoints is { } points) Stats.Add(CombatStat.Make(CombatStatType.VictoryPoints, points));
            SplitRewards(victoryPointsAreStats: false);
        }
    }
}
