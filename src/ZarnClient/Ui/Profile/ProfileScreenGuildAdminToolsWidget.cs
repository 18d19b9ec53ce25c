using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnClient.UI;

/// <summary>
/// Promotes, demotes and removes the member whose profile is shown. The game service is asked for each member which of it is allowed.
/// </summary>
public sealed class ProfileScreenGuildAdminToolsWidget : Component
{
    public required FluidButton promoteButton, demoteButton, kickButton;

    PlayerProfile shown = new();
    bool waitingForRefresh;

    public static bool CanShow(PlayerProfile profile) =>
        GameFeatures.Instance?.IsFeatureEnabled("guilds") == true
        && profile.PlayerId != LocalPlayer.LocalProfile.PlayerId
        && profile.Guild?.Hash is { } guild && guild == GuildUtilities.LocalPlayerGuild?.Hash;

    public async void SetData(PlayerProfile profile)
    {
        shown = profile;
        waitingForRefresh = true;
        SceneObject.SetActive(CanShow(profile));
        foreach (var button in (FluidButton[])[promoteButton, demoteButton, kickButton]) button.SceneObject.SetActive(false);
        if (!CanShow(profile) || GuildUtilities.GetMemberRank(profile) is not { } rank) return;
        List<(FluidButton Button, PermissionsCheckMetaData Check)> checks = [];
        if (rank + 1 < MemberRank.Count) checks.Add((promoteButton, Changing(rank + 1)));
        if (rank > MemberRank.member) checks.Add((demoteButton, Changing(rank - 1)));
        checks.Add((kickButton, About(GuildAction.kickMember, "kickee")));
        var answer = await House.Service.CheckForPermission(profile.Guild!.Hash!, checks.Select(check => check.Check));
        // another member may be shown by now
        if (shown != profile || answer.BaseResponse.HasErrors) return;
        for (var i = 0; i < answer.Results!.Count; i++) checks[i].Button.SceneObject.SetActive(answer.Results[i]);
        waitingForRefresh = false;

        PermissionsCheckMetaData Changing(MemberRank to)
        {
            var check = About(GuildAction.changeMemberRank, "actingOnId");
            check.AddMetaData("newRank", $"{to}");
            return check;
        }

        PermissionsCheckMetaData About(GuildAction action, string role)
        {
            var check = new PermissionsCheckMetaData(action);
            check.AddMetaData(role, profile.PlayerId);
            return check;
        }
    }

    protected override void OnEnable()
    {
        promoteButton.Clicked.Add(this, () => ChangeRank(1));
        demoteButton.Clicked.Add(this, () => ChangeRank(-1));
        kickButton.Clicked.Add(this, Kick);
    }

    async void ChangeRank(int change)
    {
        if (waitingForRefresh || GuildUtilities.LocalPlayerGuild?.Hash is not { } guild) return;
        if (GuildUtilities.GetMemberRank(shown) is not { } rank) return;
        TelemetryGuildRank.SendMessage(shown.PlayerId!, rank + change, change);
        OnAnswer(await House.WhileHandsAreTied(
            service => service.ChangeMemberRank(shown.PlayerId!, guild, rank + change)));
    }

    async void Kick()
    {
        if (waitingForRefresh || GuildUtilities.LocalPlayerGuild?.Hash is not { } guild) return;
        TelemetryGuildKick.SendMessage(shown.PlayerId!);
        OnAnswer(await House.WhileHandsAreTied(service => service.KickPlayerFromGuild(guild, shown.PlayerId!)));
    }

    /// <summary>
    /// After a success, the news of the guild shows the member anew. After a refusal his rank was out of date, so he is requested again.
    /// </summary>
    void OnAnswer(BackendResponse answer)
    {
        waitingForRefresh = true;
        if (!answer.BaseResponse.HasErrors || answer.BaseResponse.ErrorsHandled) return;
        answer.BaseResponse.ErrorsHandled = true;
        RequeryPlayerProfileScreen.SendMessage();
    }
}
