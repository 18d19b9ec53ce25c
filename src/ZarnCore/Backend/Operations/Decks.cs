/*
 * Sends changes to attack decks and play boosts, where an optional battle id ties a change to a
 * battle and an empty id is treated like none.
 */
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

public partial interface IBackendCommunicator
{
    /// <summary>Stores an attack deck. With a battle id the deck is also used for the battle that is being prepared.</summary>
    Task<BasicResponse> UpdateRaidParty(int index, RaidParty raidParty, bool active, string? battleId) =>
        Ask("UpdateRaidParty", new { raidDeck = raidParty.ForService(index, active, battleId) });

    Task<BasicResponse> UpdatePlayBoostInfo(PlayBoostInfo playBoostInfo) =>
        Ask("UpdatePlayBoostInfo", new { data = playBoostInfo.ForService() });

    /// <summary>
    /// Null entries stay in the list, so each slot keeps its position.
    /// </summary>
    Task<BasicResponse> UpdatePlayBoostSlots(List<PlayBoostSlot?> slots, string? battleId) =>
        Ask("UpdatePlayBoostSlots", new { data = new { slots, battleId = NotEmpty(battleId) } });

    Task<BasicResponse> BuyPlayBoost(int boostId, List<Reward> expectedCurrencyCosts, string? battleId) =>
        Ask(
            "BuyPlayBoost",
            new { data = new { boostId, battleId = NotEmpty(battleId), expectedCurrencyCosts = Costs(expectedCurrencyCosts) } });

    /// <summary>
    /// Only null and "" become null; a text of spaces is passed on. UpdateGuild uses this too, to
    /// mark texts that shall not change.
    /// </summary>
    private static string? NotEmpty(string? text) => string.IsNullOrEmpty(text) ? null : text;
}
