using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

public partial interface IBackendCommunicator
{
    /// <summary>Stores an attack deck. With a battle id the deck is also used for the battle that is being prepared.</summary>
    void UpdateRaidParty(int index, RaidParty raidParty, bool active, string? battleId, Action<BasicResponse> onComplete) =>
        Ask("UpdateRaidParty", new { raidDeck = raidParty.ForService(index, active, battleId) }, onComplete);

    void UpdatePlayBoostInfo(PlayBoostInfo playBoostInfo, Action<BasicResponse> onComplete) =>
        Ask("UpdatePlayBoostInfo", new { data = playBoostInfo.ForService() }, onComplete);

    void UpdatePlayBoostSlots(List<PlayBoostSlot?> slots, string? battleId, Action<BasicResponse> onComplete) =>
        Ask("UpdatePlayBoostSlots", new { data = new { slots, battleId = NotEmpty(battleId) } }, onComplete);

    void BuyPlayBoost(int boostId, List<Reward> expectedCurrencyCosts, string? battleId, Action<BasicResponse> onComplete) =>
        Ask(
            "BuyPlayBoost",
            new { data = new { boostId, battleId = NotEmpty(battleId), expectedCurrencyCosts = Costs(expectedCurrencyCosts) } },
            onComplete);

    private static string? NotEmpty(string? text) => string.IsNullOrEmpty(text) ? null : text;
}
