/*
 * Sends the guild requests and keeps the local guild in step with the answers. Most of them go
 * through AskGuild, which passes each answer to LocalGuild.HandleCommonGuildErrors before
 * returning it; the rest use Ask directly. A GetGuildResponse updates the local player's guild as
 * it is completed, and only OtherGuildAnswer avoids that, for guilds that are merely looked at.
 * CheckForPermission keeps the first of several metadata pairs with the same key, since a
 * dictionary can't hold both.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using TolmCommon.Core;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

public partial interface IBackendCommunicator
{
    /// <summary>
    /// Null if the player, his profile or his guild is missing; the requests that use it are then
    /// sent with a null hash.
    /// </summary>
    private static string? LocalGuildHash => LocalPlayer.Instance?.Profile?.Guild?.Hash;

    /// <summary>
    /// The banner has to be set, since Written reads its members without a check; UpdateGuild, in
    /// contrast, accepts a null banner.
    /// </summary>
    Task<GetGuildResponse> CreateGuild(Guild options, List<Reward> expectedCurrencyCosts) =>
        Ask<GetGuildResponse>("CreateGuild", new
        {
            data = new
            {
                guildInfo = new
                {
                    options.Name,
                    options.Description,
                    options.JoinMethod,
                    options.MedalRequirement,
                    options.RegionId,
                    banner = Written(options.Banner),
                },
                expectedCurrencyCosts = Costs(expectedCurrencyCosts),
            },
        });

    /// <summary>
    /// The answer is a plain GetGuildResponse, so the joined guild becomes the local one without a
    /// further request.
    /// </summary>
    Task<GetGuildResponse> JoinGuild(string guildHash) => Ask<GetGuildResponse>("JoinGuild", new { guildHash });

    /// <summary>A leader has to name the member who replaces him.</summary>
    Task<GetGuildResponse> LeaveGuild(string? newLeader) =>
        AskGuild<GetGuildResponse>("LeaveGuild", new { guildHash = LocalGuildHash, newLeaderPlayerId = newLeader });

    /// <summary>Changes only the values that are set; -1 leaves a number unchanged.</summary>
    Task<GetGuildResponse> UpdateGuild(Guild options) =>
        AskGuild<GetGuildResponse>("UpdateGuild", new
        {
            guildInfo = new
            {
                options.Hash,
                name = NotEmpty(options.Name),
                description = NotEmpty(options.Description),
                joinMethod = NotEmpty(options.JoinMethod),
                medalRequirement = options.MedalRequirement == -1 ? null : (int?)options.MedalRequirement,
                regionId = options.RegionId == -1 ? null : (int?)options.RegionId,
                banner = options.Banner is { } banner ? Written(banner) : null,
            },
        });

    Task<GetGuildResponse> GetMyGuildInfo(string guildHash) =>
        AskGuild<GetGuildResponse>("GetMyGuildInfo", new { data = new { guildId = guildHash } });

    /// <summary>
    /// Asks for OtherGuildAnswer, so that looking at another guild doesn't replace the player's
    /// own. The await is needed for the return type: a Task&lt;OtherGuildAnswer&gt; can't be
    /// returned as a Task&lt;GetGuildResponse&gt;, though the answer itself converts.
    /// </summary>
    async Task<GetGuildResponse> GetDetailedGuildInfo(string guildHash) =>
        await Ask<OtherGuildAnswer>("GetDetailedGuildInfo", new { guildHash });

    Task<GetMemberListResponse> GetGuildMemberList(string guildHash) => Ask<GetMemberListResponse>("GetGuildMemberList", new { guildHash });

    /// <summary>
    /// The service takes a list of cards; this method always sends a list with one entry.
    /// </summary>
    Task<GetGuildResponse> DonateToGuildVault(string guildHash, int cardId, int count) =>
        AskGuild<GetGuildResponse>(
            "DonateGuildVault", new { data = new { guildId = guildHash, cardsToDonate = new[] { new { cardId, count } } } });

    Task<BasicResponse> RequestInviteToGuild(string guildHash) => Ask("RequestInviteToGuild", new { guildHash });

    /// <summary>
    /// Serves for both decisions: false in approved turns the request down.
    /// </summary>
    Task<GetGuildResponse> ApproveInvite(string inviteePlayerId, string guildId, bool approved) =>
        AskGuild<GetGuildResponse>("ApproveGuildInvite", new { data = new { inviteePlayerId, guildId, approved } });

    Task<GetGuildResponse> KickPlayerFromGuild(string guildHash, string playerId) =>
        AskGuild<GetGuildResponse>("KickGuildMember", new { data = new { kickeePlayerId = playerId, guildHash } });

    /// <summary>
    /// Paging and the search text are on the outer level, the filters in the nested options. A
    /// negative region id is sent as null, while region 0 is sent as it is.
    /// </summary>
    Task<SearchGuildsResponse> SearchGuilds(GuildSearchQuery options) =>
        Ask<SearchGuildsResponse>("SearchGuilds", new
        {
            data = new
            {
                options.Query,
                options.Limit,
                options.Page,
                options = new
                {
                    options.MinMembers,
                    options.MaxMembers,
                    options.JoinMethod,
                    regionId = options.RegionId < 0 ? null : (int?)options.RegionId,
                    options.MedalRequirement,
                },
            },
        });

    Task<BasicResponse> InviteToGuild(string playerId) =>
        AskGuild("InviteToGuild", new { data = new { receiverId = playerId, guildId = LocalGuildHash } });

    Task<BasicResponse> RescindInvitationToGuild(string playerId) =>
        AskGuild("RescindGuildInvite", new { data = new { receiverId = playerId, guildId = LocalGuildHash } });

    /// <summary>
    /// The local list of invitations is corrected here, after the service has accepted the refusal.
    /// </summary>
    async Task<BasicResponse> DeclineGuildInvitation(string guildHash)
    {
        var answer = await AskGuild("DeclineGuildInvite", new { data = new { guildId = guildHash } });
        // Looked up after the await, so that the list is the one that the profile holds now and
        // not one from before the request.
        var invites = LocalPlayer.Instance?.Profile?.GuildInvites;
        // The pattern covers three cases: no list gives null and no match gives -1, which both
        // fail, and an index from 0 up is removed. After an error the invitation stays in the
        // list.
        if (!answer.BaseResponse.HasErrors && invites?.FindIndex(invite => invite.GuildId == guildHash) is >= 0 and var index)
            invites.RemoveAt(index);
        return answer;
    }

    /// <summary>
    /// The rank is sent as the name of its enum member, so renaming a member changes the request.
    /// </summary>
    Task<ChangeMemberRankResponse> ChangeMemberRank(string actingOnId, string guildId, MemberRank newRank) =>
        AskGuild<ChangeMemberRankResponse>("ChangeMemberRank", new { data = new { actingOnId, guildId, newRank = $"{newRank}" } });

    /// <summary>Asks which actions the player's rank allows. The answers are in the order of the questions.</summary>
    Task<CheckForPermissionResponse> CheckForPermission(string hash, IEnumerable<PermissionsCheckMetaData> data) =>
        AskGuild<CheckForPermissionResponse>(
            "CheckForPermission",
            new
            {
                data = new
                {
                    hash,
                    actions = data.Select(asked =>
                        new { action = $"{asked.Action}", metaData = asked.MetaData.DistinctBy(pair => pair.Key).ToDictionary() }),
                },
            });

    /// <summary>Sends a request about a guild, and forgets the local guild if the service doesn't know it any more.</summary>
    private async Task<T> AskGuild<T>(string eventKey, object attributes) where T : BackendResponse, new()
    {
        var answer = await Ask<T>(eventKey, attributes);
        // Called for every answer, including those without errors; the caller gets the same answer
        // afterwards, with its errors still in it.
        LocalGuild.HandleCommonGuildErrors(answer.BaseResponse);
        return answer;
    }

    private Task<BasicResponse> AskGuild(string eventKey, object attributes) => AskGuild<BasicResponse>(eventKey, attributes);

    /// <summary>
    /// Throws on a null banner, so callers with an optional banner have to check first.
    /// </summary>
    private static object Written(Banner banner) => new
    {
        banner.Frame,
        banner.Icon,
        banner.IconColor,
        banner.BackgroundPrimaryImage,
        banner.BackgroundPrimaryColor,
        banner.BackgroundSecondaryColor,
    };
}

public partial class BackendResponse
{
    /// <summary>The player's own guild after the request, or the guild that he asked about.</summary>
    public class GetGuildResponse : BackendResponse
    {
        /// <summary>
        /// The setter is protected so that OtherGuildAnswer can fill it in its own way.
        /// </summary>
        [JsonIgnore] public Guild? Guild { get; protected set; }

        /// <summary>
        /// Has a side effect: the guild in the answer is also handed to the local player.
        /// </summary>
        protected internal override void Complete(JsonElement scriptData) => Guild = LocalGuild.UpdateLocalPlayerGuild(scriptData);
    }

    /// <summary>
    /// Reads the guild from guildInfo and leaves LocalGuild alone, since this guild usually isn't
    /// the player's. It doesn't call the base method, which would update the local guild.
    /// </summary>
    internal sealed class OtherGuildAnswer : GetGuildResponse
    {
        protected internal override void Complete(JsonElement scriptData) =>
            Guild = scriptData.Member("guildInfo") is { } guild ? ModelJson.Read<Guild>(guild) : null;
    }

    public sealed class GetMemberListResponse : BackendResponse
    {
        public List<PlayerProfile> MemberList { get; set; } = [];
    }

    public sealed class SearchGuildsResponse : BackendResponse
    {
        [JsonPropertyName("result")] public List<Guild> Guilds { get; set; } = [];
    }

    public sealed class ChangeMemberRankResponse : BackendResponse;

    public sealed class CheckForPermissionResponse : BackendResponse
    {
        [JsonIgnore] public List<PermissionsCheckMetaData>? Data { get; private set; }

        /// <summary>One for each entry of <see cref="Data"/>.</summary>
        [JsonIgnore] public List<bool>? Results { get; private set; }

        /// <summary>
        /// Both lists are created before anything is read, so after this call neither is null, even
        /// if the answer can't be read.
        /// </summary>
        protected internal override void Complete(JsonElement scriptData)
        {
            (Data, Results) = ([], []);
            try
            {
                foreach (var answer in scriptData.GetProperty("hasPermission").EnumerateArray())
                {
                    var asked = ModelJson.Read<PermissionsCheckMetaData>(answer);
                    // The values have to be strings or null; GetString throws
                    // InvalidOperationException on a number, which ends the whole loop.
                    foreach (var pair in answer.GetProperty("metaData").EnumerateObject())
                        asked.AddMetaData(pair.Name, pair.Value.GetString());
                    // Read before either list grows, so that a failure here can't leave the lists
                    // with different lengths. If the third of four answers has no result, both
                    // lists end with two entries and the fourth isn't read.
                    var result = answer.GetProperty("result").GetBoolean();
                    Data.Add(asked);
                    Results.Add(result);
                }
            }
            catch (Exception failure) when (failure is JsonException or KeyNotFoundException or InvalidOperationException)
            {
                // The entries read so far are kept, so a caller may get fewer results than it
                // asked for and should check the count before using an index.
                Log.Error($"Exception:CheckForPermission: {failure.Message}");
            }
        }
    }
}
