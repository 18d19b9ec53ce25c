using System.Text.Json;
using System.Text.Json.Serialization;
using TolmCommon.Core;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

public partial interface IBackendCommunicator
{
    private static string? LocalGuildHash => LocalPlayer.Instance?.Profile?.Guild?.Hash;

    void CreateGuild(Guild options, List<Reward> expectedCurrencyCosts, Action<GetGuildResponse> onComplete) =>
        Ask("CreateGuild", new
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
        }, onComplete);

    void JoinGuild(string guildHash, Action<GetGuildResponse>? onComplete) => Ask("JoinGuild", new { guildHash }, onComplete);

    /// <summary>A leader has to name the member who replaces him.</summary>
    void LeaveGuild(string? newLeader, Action<GetGuildResponse> onComplete) =>
        AskGuild("LeaveGuild", new { guildHash = LocalGuildHash, newLeaderPlayerId = newLeader }, onComplete);

    /// <summary>Changes only the values that are set; -1 leaves a number unchanged.</summary>
    void UpdateGuild(Guild options, Action<GetGuildResponse> onComplete) =>
        AskGuild("UpdateGuild", new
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
        }, onComplete);

    void GetMyGuildInfo(string guildHash, Action<GetGuildResponse> onComplete) =>
        AskGuild("GetMyGuildInfo", new { data = new { guildId = guildHash } }, onComplete);

    void GetDetailedGuildInfo(string guildHash, Action<GetGuildResponse> onComplete) =>
        Ask<OtherGuildAnswer>("GetDetailedGuildInfo", new { guildHash }, onComplete);

    void GetGuildMemberList(string guildHash, Action<GetMemberListResponse> onComplete) =>
        Ask("GetGuildMemberList", new { guildHash }, onComplete);

    void DonateToGuildVault(string guildHash, int cardId, int count, Action<GetGuildResponse> onComplete) =>
        AskGuild(
            "DonateGuildVault", new { data = new { guildId = guildHash, cardsToDonate = new[] { new { cardId, count } } } }, onComplete);

    void RequestInviteToGuild(string guildHash, Action<BaseResponseData> onComplete) =>
        Ask<BasicResponse>("RequestInviteToGuild", new { guildHash }, answer => onComplete(answer.BaseResponse));

    void ApproveInvite(string inviteePlayerId, string guildId, bool approved, Action<BasicResponse> onComplete) =>
        AskGuild<GetGuildResponse>("ApproveGuildInvite", new { data = new { inviteePlayerId, guildId, approved } },
            answer => onComplete(new() { BaseResponse = answer.BaseResponse }));

    void KickPlayerFromGuild(string guildHash, string playerId, Action<GetGuildResponse> onComplete) =>
        AskGuild("KickGuildMember", new { data = new { kickeePlayerId = playerId, guildHash } }, onComplete);

    void SearchGuilds(GuildSearchQuery options, Action<SearchGuildsResponse> onComplete) =>
        Ask("SearchGuilds", new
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
        }, onComplete);

    void InviteToGuild(string playerId, Action<BasicResponse> onComplete) =>
        AskGuild("InviteToGuild", new { data = new { receiverId = playerId, guildId = LocalGuildHash } }, onComplete);

    void RescindInvitationToGuild(string playerId, Action<BasicResponse> onComplete) =>
        AskGuild("RescindGuildInvite", new { data = new { receiverId = playerId, guildId = LocalGuildHash } }, onComplete);

    void DeclineGuildInvitation(string guildHash, Action<BasicResponse> onComplete) =>
        AskGuild<BasicResponse>("DeclineGuildInvite", new { data = new { guildId = guildHash } }, answer =>
        {
            var invites = LocalPlayer.Instance?.Profile?.GuildInvites;
            if (!answer.BaseResponse.HasErrors && invites?.FindIndex(invite => invite.GuildId == guildHash) is >= 0 and var index)
                invites.RemoveAt(index);
            onComplete(answer);
        });

    void ChangeMemberRank(string actingOnId, string guildId, MemberRank newRank, Action<ChangeMemberRankResponse> onComplete) =>
        AskGuild("ChangeMemberRank", new { data = new { actingOnId, guildId, newRank = $"{newRank}" } }, onComplete);

    /// <summary>Asks which actions the player's rank allows. The answers are in the order of the questions.</summary>
    void CheckForPermission(string hash, IEnumerable<PermissionsCheckMetaData> data, Action<CheckForPermissionResponse> onComplete) =>
        AskGuild(
            "CheckForPermission",
            new
            {
                data = new
                {
                    hash,
                    actions = data.Select(asked =>
                        new { action = $"{asked.Action}", metaData = asked.MetaData.DistinctBy(pair => pair.Key).ToDictionary() }),
                },
            },
            onComplete);

    /// <summary>Sends a request about a guild, and forgets the local guild if the service doesn't know it any more.</summary>
    private void AskGuild<T>(string eventKey, object attributes, Action<T> onComplete) where T : BackendResponse, new() =>
        Ask<T>(eventKey, attributes, answer =>
        {
            LocalGuild.HandleCommonGuildErrors(answer.BaseResponse);
            onComplete(answer);
        });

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
        [JsonIgnore] public Guild? Guild { get; protected set; }

        protected internal override void Complete(JsonElement scriptData) => Guild = LocalGuild.UpdateLocalPlayerGuild(scriptData);
    }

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

        protected internal override void Complete(JsonElement scriptData)
        {
            (Data, Results) = ([], []);
            try
            {
                foreach (var answer in scriptData.GetProperty("hasPermission").EnumerateArray())
                {
                    var asked = ModelJson.Read<PermissionsCheckMetaData>(answer);
                    foreach (var pair in answer.GetProperty("metaData").EnumerateObject())
                        asked.AddMetaData(pair.Name, pair.Value.GetString());
                    var result = answer.GetProperty("result").GetBoolean();
                    Data.Add(asked);
                    Results.Add(result);
                }
            }
            catch (Exception failure) when (failure is JsonException or KeyNotFoundException or InvalidOperationException)
            {
                Log.Error($"Exception:CheckForPermission: {failure.Message}");
            }
        }
    }
}
