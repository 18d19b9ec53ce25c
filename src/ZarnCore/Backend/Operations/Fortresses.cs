using System.Text.Json;
using System.Text.Json.Serialization;
using TolmCommon.Core;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

public partial interface IBackendCommunicator
{
    private static string? LocalPlayerId => LocalPlayer.Instance?.Profile?.PlayerId;

    /// <summary>Stores the layout in use.</summary>
    void SaveFortress(string description, string data, Action<BasicResponse> onComplete) =>
        Ask("SaveFortress", new { description, data }, onComplete);

    void FortressBuildEvent(string eventData, string fortressMapTitle, Action<BasicResponse> onComplete) =>
        Ask("FortressBuildEvent", new { buildEvent = Json(eventData) }, onComplete);

    void GetPlayerFortMetaData(Action<GetPlayerFortMetaDataResponse> onComplete) =>
        Ask("GetPlayerFortMetaData", new { id = LocalPlayerId }, onComplete);

    void ActivateFortressLayout(string layoutKey, Action<ActivateFortressLayoutResponse> onComplete) =>
        Ask("ActivateFortressLayout", new { id = LocalPlayerId, layoutKey }, onComplete);

    /// <summary>Buys the next layout and uses it.</summary>
    void BuyFortressLayout(Action<BuyFortressLayoutResponse> onComplete) =>
        Ask("BuyFortressLayout", new { id = LocalPlayerId }, onComplete);

    /// <summary>Requests another player's fortress and makes him the defender.</summary>
    void LoadFortress(string id, Action<LoadFortressResponse> onComplete) => Ask("LoadFortress", new { id }, onComplete);

    void ListFortresses(Action<ListFortressesResponse> onComplete) => Ask("ListFortresses", null, onComplete);

    void SaveReplay(string description, string data, string battleId, Action<BasicResponse> onComplete) =>
        Ask("SaveReplay", new { description, data, battleId }, onComplete);

    void LoadBattle(string id, Action<LoadBattleResponse> onComplete) => Ask("LoadBattle", new { id }, onComplete);
    void ListBattles(string searchTerm, Action<ListBattlesResponse> onComplete) =>
        Ask("ListBattles", new { search = searchTerm }, onComplete);
}

public partial class BackendResponse
{
    public sealed class GetPlayerFortMetaDataResponse : BackendResponse
    {
        public List<Fortress> Fortresses { get; set; } = [];
    }

    public sealed class ListFortressesResponse : BackendResponse
    {
        public List<Fortress> Fortresses { get; set; } = [];
    }

    public sealed class ActivateFortressLayoutResponse : BackendResponse
    {
        public Fortress? Fortress { get; set; }
    }

    public sealed class BuyFortressLayoutResponse : BackendResponse
    {
        public Fortress? Fortress { get; set; }
    }

    public sealed class LoadFortressResponse : BackendResponse
    {
        [JsonPropertyName("opponentProfile")] public PlayerProfile? PlayerProfile { get; set; }
        public int Seed { get; set; }

        protected internal override void Complete(JsonElement scriptData)
        {
            if (PlayerProfile is null) return;
            PlayerProfile.FixupRaidPartyCards();
            if (DefendingPlayer.Instance is not { } defender) return;
            defender.Profile = PlayerProfile;
            defender.BattleId = scriptData.Member("battleId")?.GetString();
        }
    }

    /// <summary>A stored battle with its recording and the profiles of both sides at that time.</summary>
    public sealed class LoadBattleResponse : BackendResponse
    {
        public Battle? Battle { get; set; }
        [JsonIgnore] public Replay? Replay { get; private set; }
        [JsonIgnore] public PlayerProfile? Attacker { get; private set; }
        [JsonIgnore] public PlayerProfile? Defender { get; private set; }

        protected internal override void Complete(JsonElement scriptData)
        {
            var battle = scriptData.Member("battle");
            Replay = Part<Replay>("replayData");
            Attacker = Part<PlayerProfile>("attackerPlayerProfile");
            Defender = Part<PlayerProfile>("defenderPlayerProfile");
            Defender?.FixupRaidPartyCards();
            Attacker?.FixupRaidPartyCards();

            T? Part<T>(string name) where T : class => battle?.Member(name) is { } part ? ModelJson.Read<T>(part) : null;
        }
    }

    public sealed class ListBattlesResponse : BackendResponse
    {
        public List<BattleSummary> Battles { get; set; } = [];
    }
}
