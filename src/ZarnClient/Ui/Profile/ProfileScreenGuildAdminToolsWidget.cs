using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>
/// Promotes, demotes and removes the member whose profile is shown. The game service is asked for each member which of it is allowed. The
/// buttons keep their places, so that a hasty hand never presses another one than it means.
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
        if (shown.PlayerId != profile.PlayerId) Offer([]);
        shown = profile;
        waitingForRefresh = true;
        SceneObject.SetActive(CanShow(profile));
        if (!CanShow(profile) || GuildUtilities.GetMemberRank(profile) is not { } rank) return;
        List<(FluidButton Button, PermissionsCheckMetaData Check)> checks = [(kickButton, About(GuildAction.kickMember, "kickee"))];
        if (rank + 1 < MemberRank.Count) checks.Add((promoteButton, Changing(rank + 1)));
        if (rank > MemberRank.member) checks.Add((demoteButton, Changing(rank - 1)));
        var answer = await House.Service.CheckForPermission(profile.Guild!.Hash!, checks.Select(check => check.Check));
        // another member may be shown by now
        if (shown != profile || answer.BaseResponse.HasErrors) return;
        Offer([.. checks.Where((_, asked) => answer.Results![asked]).Select(check => check.Button)]);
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

    /// <summary>Whoever may do nothing about this member sees no button at all.</summary>
    void Offer(FluidButton[] allowed)
    {
        foreach (var button in (FluidButton[])[promoteButton, demoteButton, kickButton])
        {
            button.SceneObject.SetActive(allowed.Length > 0);
            button.Interactable = allowed.Contains(button);
        }
    }

    async void ChangeRank(int change)
    {
        if (waitingForRefresh || GuildUtilities.LocalPlayerGuild?.Hash is not { } guild) return;
        if (GuildUtilities.GetMemberRank(shown) is not { } rank) return;
        var id = shown.PlayerId!;
        // a guild has one leader, so the player gives up his own place
        if (rank + change == MemberRank.leader && !await Ask("$BTN_GUILD_PROMOTE", "$GUILD_HAND_OVER")) return;
        TelemetryGuildRank.SendMessage(id, rank + change, change);
        OnAnswer(await House.WhileHandsAreTied(service => service.ChangeMemberRank(id, guild, rank + change)));
    }

    async void Kick()
    {
        if (waitingForRefresh || GuildUtilities.LocalPlayerGuild?.Hash is not { } guild) return;
        var id = shown.PlayerId!;
        if (!await Ask("$BTN_GUILD_KICK", "$GUILD_KICK_BODY")) return;
        TelemetryGuildKick.SendMessage(id);
        OnAnswer(await House.WhileHandsAreTied(service => service.KickPlayerFromGuild(guild, id)));
    }

    /// <summary>Before what can't be undone.</summary>
    Task<bool> Ask(string action, string question)
    {
        var asked = shown.PlayerId;
        return Menu.Ask(
            action, StringTableComponent.Instance!.LocalizeFormat(question, shown.PlayerName), action,
            asLongAs: () => IsRunning && shown.PlayerId == asked);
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
