using System.Globalization;
using System.Text.Json.Serialization;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

public partial interface IBackendCommunicator
{
    void StartUnlockingVault(string vaultId, Action<BasicResponse> onComplete) =>
        Ask("StartUnlockingVault", new { id = vaultId }, onComplete);

    /// <summary>Pays for the remaining time.</summary>
    void EarlyUnlockVault(string vaultId, Action<BasicResponse> onComplete) => Ask("EarlyUnlockVault", new { id = vaultId }, onComplete);

    /// <summary>Returns the content of the vault; <see cref="CompleteOpenVault"/> gives it to the player.</summary>
    void StartOpenVault(string vaultId, Action<OpenVaultResponse> onComplete) => Ask("StartOpenVault", new { id = vaultId }, onComplete);

    void CompleteOpenVault(string vaultId, bool juiced, List<Reward> expectedCurrencyCosts, Action<OpenVaultResponse> onComplete) =>
        Ask(
            "CompleteOpenVault",
            new { data = new { id = vaultId, juiced, expectedCurrencyCosts = Costs(expectedCurrencyCosts) } },
            onComplete);

    void UpgradeCard(int cardId, List<Reward> expectedCurrencyCosts, Action<BasicResponse> onComplete) =>
        Ask(
            "UpgradeCard",
            new { data = new { cardId = Decimal(cardId), expectedCurrencyCosts = Costs(expectedCurrencyCosts) } },
            onComplete);

    void CollectFromHarvester(int roomId, Action<BasicResponse> onComplete) =>
        Ask("CollectFromHarvester", new { roomId = Decimal(roomId) }, onComplete);
    void RerollMission(int slot, Action<BasicResponse> onComplete) => Ask("ReRollMission", new { data = new { slot } }, onComplete);

    void CollectMission(int internalId, Action<OpenVaultResponse> onComplete) =>
        Ask("CollectFromMissionPlus", new { data = new { missionInternalId = internalId } }, onComplete);

    void ResetTrackedMissionPlusProgress() => Ask<BasicResponse>("MissionPlusResetTrackedProgress", new { data = new { } }, null);
    void GetDailyBonus(Action<GetDailyBonusResponse> onComplete) => Ask("GetDailyBonus", new { data = new { } }, onComplete);

    private static string Decimal(int id) => id.ToString(CultureInfo.InvariantCulture);
}

public partial class BackendResponse
{
    public sealed class OpenVaultResponse : BackendResponse
    {
        public List<Reward> Rewards { get; set; } = [];
    }

    public sealed class GetDailyBonusResponse : BackendResponse
    {
        [JsonPropertyName("bonus")] public List<Reward> Rewards { get; set; } = [];
    }
}
