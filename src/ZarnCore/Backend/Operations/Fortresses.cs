/*
 * Sends the requests for fortress layouts, other players' fortresses and stored battles, and
 * unpacks their answers. Requests about the player's own layouts take his id from the shared
 * LocalPlayer. Loading a fortress also changes shared state, because LoadFortressResponse puts the
 * loaded profile into DefendingPlayer. Loading a battle only fills the answer, whose recording and
 * profiles are read out of the nested battle object.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

public partial interface IBackendCommunicator
{
    /// <summary>
    /// Read anew at each call. It is null while there is no local player or profile, and the
    /// requests are then still sent, with a null id.
    /// </summary>
    private static string? LocalPlayerId => LocalPlayer.Instance?.Profile?.PlayerId;

    /// <summary>Stores the layout in use.</summary>
    Task<BasicResponse> SaveFortress(string description, string data) => Ask("SaveFortress", new { description, data });

    /// <summary>Reports a single edit. The title isn't sent.</summary>
    Task<BasicResponse> FortressBuildEvent(string eventData, string fortressMapTitle) =>
        Ask("FortressBuildEvent", new { buildEvent = Json(eventData) });

    Task<GetPlayerFortMetaDataResponse> GetPlayerFortMetaData() =>
        Ask<GetPlayerFortMetaDataResponse>("GetPlayerFortMetaData", new { id = LocalPlayerId });

    Task<ActivateFortressLayoutResponse> ActivateFortressLayout(string layoutKey) =>
        Ask<ActivateFortressLayoutResponse>("ActivateFortressLayout", new { id = LocalPlayerId, layoutKey });

    /// <summary>Buys the next layout and uses it.</summary>
    Task<BuyFortressLayoutResponse> BuyFortressLayout() => Ask<BuyFortressLayoutResponse>("BuyFortressLayout", new { id = LocalPlayerId });

    /// <summary>Requests another player's fortress and makes him the defender.</summary>
    Task<LoadFortressResponse> LoadFortress(string id) => Ask<LoadFortressResponse>("LoadFortress", new { id });

    Task<ListFortressesResponse> ListFortresses() => Ask<ListFortressesResponse>("ListFortresses");

    Task<BasicResponse> SaveReplay(string description, string data, string battleId) =>
        Ask("SaveReplay", new { description, data, battleId });

    Task<LoadBattleResponse> LoadBattle(string id) => Ask<LoadBattleResponse>("LoadBattle", new { id });
    Task<ListBattlesResponse> ListBattles(string searchTerm) => Ask<ListBattlesResponse>("ListBattles", new { search = searchTerm });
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

    /// <summary>
    /// Unlike FindOpponentResponse, this answer also replaces the current defender, so reading it
    /// has an effect beyond the object itself.
    /// </summary>
    public sealed class LoadFortressResponse : BackendResponse
    {
        [JsonPropertyName("opponentProfile")] public PlayerProfile? PlayerProfile { get; set; }
        public int Seed { get; set; }

        protected internal override void Complete(JsonElement scriptData)
        {
            // Without a profile the previous defender and his battle id stay as they were.
            if (PlayerProfile is null) return;
            // The cards are fixed up before the profile is shared, so that readers of the defender
            // don't see it unfinished.
            PlayerProfile.FixupRaidPartyCards();
            // If there is no defender object, the caller still gets the fixed-up profile from the
            // answer.
            if (DefendingPlayer.Instance is not { } defender) return;
            defender.Profile = PlayerProfile;
            // Set together with the profile, so that both belong to the same battle; an answer
            // without a battle id clears the old one.
            defender.BattleId = scriptData.Member("battleId")?.GetString();
        }
    }

    /// <summary>A stored battle with its recording and the profiles of both sides at that time.</summary>
    public sealed class LoadBattleResponse : BackendResponse
    {
        public Battle? Battle { get; set; }
        /// <summary>
        /// This and the two profiles lie inside the battle object and not beside it, so they are
        /// left out of the normal reading and filled by Complete.
        /// </summary>
        [JsonIgnore] public Replay? Replay { get; private set; }
        [JsonIgnore] public PlayerProfile? Attacker { get; private set; }
        [JsonIgnore] public PlayerProfile? Defender { get; private set; }

        /// <summary>
        /// Each part is optional. A battle that has a recording and an attacker but no defender
        /// gives a null Defender and fills the other two.
        /// </summary>
        protected internal override void Complete(JsonElement scriptData)
        {
            var battle = scriptData.Member("battle");
            Replay = Part<Replay>("replayData");
            Attacker = Part<PlayerProfile>("attackerPlayerProfile");
            Defender = Part<PlayerProfile>("defenderPlayerProfile");
            Defender?.FixupRaidPartyCards();
            Attacker?.FixupRaidPartyCards();

            // Gives null if either the battle or the named member is missing, so callers don't
            // need to check the battle first.
            T? Part<T>(string name) where T : class => battle?.Member(name) is { } part ? ModelJson.Read<T>(part) : null;
        }
    }

    public sealed class ListBattlesResponse : BackendResponse
    {
        public List<BattleSummary> Battles { get; set; } = [];
    }
}
