/*
 * Sends the battle requests, from finding an opponent to reporting the result, and shapes their
 * answers. Each request method wraps its arguments in an anonymous object and hands it to Ask with
 * the event key and the answer type. The Complete overrides then derive the rest from the answer:
 * fixed-up raid party cards, the added vaults, and the stats that are split off from the rewards.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

public partial interface IBackendCommunicator
{
    Task<FindOpponentResponse> FindOpponent() => Ask<FindOpponentResponse>("FindOpponent", new { @params = new { } });

    Task<FindOpponentResponse> FindCampaignOpponent(int chapterId, int levelId) =>
        Ask<FindOpponentResponse>("FindCampaignOpponent", new { data = new { chapterId, levelId } });

    Task<FindOpponentResponse> RevengeAttack(string battleId) =>
        Ask<FindOpponentResponse>("RevengeAttack", new { data = new { battleId } });

    /// <summary>
    /// The report goes through CombatResultsJson.Of, which turns the tables keyed by id into ones
    /// with text keys, and it is sent with the extended timeout.
    /// </summary>
    Task<CombatCompleteResponse> CombatComplete(IBackendCombatResults results) =>
        Ask<CombatCompleteResponse>("CombatComplete", new { battleResults = CombatResultsJson.Of(results) }, RequestTimeout.Extended);

    Task<DefensiveCombatCompleteResponse> DefensiveCombatComplete(
        int? challengeId, int portalIndex, int attackerStars, int defenderStars) =>
        Ask<DefensiveCombatCompleteResponse>(
            "DefensiveCombatComplete", new { data = new { challengeId, portalIndex, attackerStars, defenderStars } });

    /// <summary>
    /// Uses the same event key as DefensiveCombatComplete; battleType tells the kinds apart, and
    /// chapter and level take the place of challenge and portal.
    /// </summary>
    Task<DefensiveCombatCompleteResponse> TrialsDefensiveCombatComplete(
        int chapterId, int levelId, int attackerStars, int defenderStars) =>
        Ask<DefensiveCombatCompleteResponse>(
            "DefensiveCombatComplete",
            new { data = new { battleType = DefensiveBattleTypes.Trials, chapterId, levelId, attackerStars, defenderStars } });

    /// <summary>
    /// The portal id is sent as portalIndex, and no stars are reported for this kind.
    /// </summary>
    Task<DefensiveCombatCompleteResponse> GoddessChallengeComplete(int portalId) =>
        Ask<DefensiveCombatCompleteResponse>(
            "DefensiveCombatComplete",
            new { data = new { portalIndex = portalId, battleType = DefensiveBattleTypes.GoddessChallenge } });

    Task<BasicResponse> GenerateGoddessChallenge() => Ask("GenerateGoddessChallenge", new { data = new { } });

    /// <summary>Returns the next challenge when the current one has expired.</summary>
    Task<BasicResponse> GetChallengeStatus() => Ask("GetChallengeStatus", new { data = new { } });

    Task<BasicResponse> AddEmojiToBattleResults(string battleId, EmojiTypeEnum emojiId) =>
        Ask("AddEmojiToBattleResults", new { battleId, emojiId });
}

public enum DefensiveBattleTypes { Trials, GoddessChallenge }

public partial class BackendResponse
{
    /// <summary>The opponent, and the seed of the battle's random numbers, by which a replay has the same result.</summary>
    public sealed class FindOpponentResponse : BackendResponse
    {
        [JsonPropertyName("opponentProfile"), AlsoNamed("defenderProfile", "outpost")] public PlayerProfile? PlayerProfile { get; set; }
        public int Seed { get; set; }
        public string BattleId { get; set; } = "";

        protected internal override void Complete(JsonElement scriptData) => PlayerProfile?.FixupRaidPartyCards();
    }

    /// <summary>The result of a finished attack.</summary>
    public class CombatCompleteResponse : BackendResponse
    {
        public List<Reward> Rewards { get; set; } = [];

        /// <summary>The vaults that were added to the profile by this answer.</summary>
        [JsonIgnore] public List<Vault>? Vaults { get; set; }

        [JsonIgnore] public List<CombatStat> Stats { get; set; } = [];

        /// <summary>
        /// Gives the count of the first stat of this type, or 0 if there is none, so a caller can't
        /// tell a missing stat from a count of 0.
        /// </summary>
        public int GetStatValue(CombatStatType statType) => Stats.Find(stat => stat.Type == statType)?.Count ?? 0;

        /// <summary>
        /// Rewards has to be filled before this runs, since the split changes that list in place.
        /// </summary>
        protected internal override void Complete(JsonElement scriptData)
        {
            Vaults = ProfileSync.GetVaultsFromSyncData(scriptData);
            SplitRewards(victoryPointsAreStats: true);
            // The stat is added only if the member is present: a change of -8 is passed on as -8,
            // a change of 0 still gives a stat, and no member gives none.
            if (scriptData.Member("defenderMedalChange")?.GetInt32() is { } change)
                Stats.Add(CombatStat.Make(CombatStatType.DefenderMedalsChange, change));
        }

        /// <summary>Separates medals and points, which are shown apart, from the other rewards.</summary>
        protected void SplitRewards(bool victoryPointsAreStats)
        {
            // The stats are made first, because the next step drops the same rewards. With Medals
            // 30, VictoryPoints 12 and one other reward, Stats gains two entries and Rewards keeps
            // the other one; if victoryPointsAreStats is false, the points stay in Rewards too.
            foreach (var won in Rewards)
            {
                if (won.Type == RewardType.Medals) Stats.Add(CombatStat.Make(CombatStatType.Medals, won.Count));
                else if (IsPoints(won)) Stats.Add(CombatStat.Make(CombatStatType.VictoryPoints, won.Count));
            }
            // Removal is a separate pass, since changing the list inside the foreach would make it
            // throw.
            Rewards.RemoveAll(won => won.Type == RewardType.Medals || IsPoints(won));

            // Both passes use this test, so exactly the points that became stats are removed.
            bool IsPoints(Reward won) => victoryPointsAreStats && won.Type == RewardType.VictoryPoints;
        }
    }

    /// <summary>
    /// This answer doesn't split its rewards: medals stay in Rewards, and Stats is null until a
    /// caller sets it.
    /// </summary>
    public sealed class DefensiveCombatCompleteResponse : BackendResponse
    {
        public List<Reward> Rewards { get; set; } = [];
        [JsonIgnore] public List<CombatStat>? Stats { get; set; }
    }
}
