/*
 * Requests that unlock and open vaults, upgrade cards, and collect harvests, missions and daily
 * bonuses. Opening a vault takes two steps: StartOpenVault shows the content and CompleteOpenVault
 * hands it over. Requests that only change something return a BasicResponse, while those that give
 * something return a list of rewards.
 */
using System.Globalization;
using System.Text.Json.Serialization;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

public partial interface IBackendCommunicator
{
    Task<BasicResponse> StartUnlockingVault(string vaultId) => Ask("StartUnlockingVault", new { id = vaultId });

    /// <summary>Pays for the remaining time.</summary>
    /// <param name="isGift">A lesson gives this away, once.</param>
    Task<BasicResponse> EarlyUnlockVault(string vaultId, bool isGift = false) => Ask("EarlyUnlockVault", new { id = vaultId, isGift });

    /// <summary>Returns the content of the vault; <see cref="CompleteOpenVault"/> gives it to the player.</summary>
    Task<OpenVaultResponse> StartOpenVault(string vaultId) => Ask<OpenVaultResponse>("StartOpenVault", new { id = vaultId });

    /// <summary>
    /// The expected costs go through Costs, as in UpgradeCard. Unlike in the other vault requests,
    /// the id is inside data here.
    /// </summary>
    Task<OpenVaultResponse> CompleteOpenVault(string vaultId, bool juiced, List<Reward> expectedCurrencyCosts) =>
        Ask<OpenVaultResponse>(
            "CompleteOpenVault",
            new { data = new { id = vaultId, juiced, expectedCurrencyCosts = Costs(expectedCurrencyCosts) } });

    /// <summary>
    /// The card id is sent as text, so 12 becomes "12".
    /// </summary>
    Task<BasicResponse> UpgradeCard(int cardId, List<Reward> expectedCurrencyCosts) =>
        Ask(
            "UpgradeCard",
            new { data = new { cardId = Decimal(cardId), expectedCurrencyCosts = Costs(expectedCurrencyCosts) } });

    Task<BasicResponse> CollectFromHarvester(int roomId) => Ask("CollectFromHarvester", new { roomId = Decimal(roomId) });
    Task<BasicResponse> RerollMission(int slot) => Ask("ReRollMission", new { data = new { slot } });

    /// <summary>
    /// Missions are collected with the response type of vaults, as both answers carry a list of
    /// rewards. The id stays a number here.
    /// </summary>
    Task<OpenVaultResponse> CollectMission(int internalId) =>
        Ask<OpenVaultResponse>("CollectFromMissionPlus", new { data = new { missionInternalId = internalId } });

    Task<BasicResponse> ResetTrackedMissionPlusProgress() => Ask("MissionPlusResetTrackedProgress", new { data = new { } });
    Task<GetDailyBonusResponse> GetDailyBonus() => Ask<GetDailyBonusResponse>("GetDailyBonus", new { data = new { } });

    /// <summary>
    /// The invariant culture keeps the text the same on every device, whatever its regional
    /// settings.
    /// </summary>
    private static string Decimal(int id) => id.ToString(CultureInfo.InvariantCulture);
}

public partial class BackendResponse
{
    public sealed class OpenVaultResponse : BackendResponse
    {
        /// <summary>
        /// Empty rather than null if the request fails, so callers can loop over it without a
        /// check.
        /// </summary>
        public List<Reward> Rewards { get; set; } = [];
    }

    public sealed class GetDailyBonusResponse : BackendResponse
    {
        /// <summary>
        /// The service calls this list bonus; the attribute maps it to the name that the other
        /// reward responses use.
        /// </summary>
        [JsonPropertyName("bonus")] public List<Reward> Rewards { get; set; } = [];
    }
}
