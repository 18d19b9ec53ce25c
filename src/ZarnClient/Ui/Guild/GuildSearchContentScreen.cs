/*
 * Searches for guilds and shows the results after the player's invitations. SearchGuilds builds a
 * query from the controls and passes the answer to ShowGuilds, which puts both into one list for
 * Show. Invitations appear at once, and AskForGuild and AskForSender fill in the same FoundGuild
 * objects later and refresh the rows. Remove takes out entries that are declined or whose guild
 * can't be loaded. GuildChoices supplies popup texts, whose order SearchGuilds relies on.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Lists guilds that the player can join, starting with those that have invited him.</summary>
public sealed class GuildSearchContentScreen : Component
{
    /// <summary>
    /// The values index InviteOptionStrings, so both must keep the same order. Count is the number
    /// of options.
    /// </summary>
    enum InviteOption { Any, Open, Private, Auto, Count }

    static readonly string[] InviteOptionStrings = ["$GUILD_STATE_ANY", "$GUILD_STATE_OPEN", "$GUILD_STATE_PRIVATE", "$GUILD_STATE_AUTO"];

    /// <summary>The maximum number of guilds in a search.</summary>
    public required int maxGuildMemberSearch;

    public required FluidInputField queryInputField;
    public required FluidButton advancedButton, searchButton, inviteOptionButton;
    public required SceneObject advancedOptions, nothingFound;
    public required FluidPopupList regionPopup, medalsPopup;
    public required FluidTwoPointSlider memberRangeSlider;
    public required LongRows<GuildSearchItem> rows;

    InviteOption currentInviteOption;
    /// <summary>
    /// The list now in the rows. Remove changes it and shows it again.
    /// </summary>
    List<FoundGuild> found = [];

    static List<GuildInvite> Invites => LocalPlayer.LocalProfile.GuildInvites ?? [];

    public void Init()
    {
        // Counted separately, two clicks would open the options and close them again.
        advancedButton.TakesDoubleClickAsOne = true;
        advancedButton.Clicked.Add(() => advancedOptions.SetActive(!advancedOptions.ActiveSelf));
        searchButton.Clicked.Add(SearchGuilds);
        queryInputField.Submitted.Add(_ => SearchGuilds());
        // Goes round from Auto to Any: (3 + 1) % 4 is 0.
        inviteOptionButton.Clicked.Add(() => ShowInviteOption((InviteOption)(((int)currentInviteOption + 1) % (int)InviteOption.Count)));
        ShowInviteOption(InviteOption.Any);
        // The entry for any region comes first, so row n of the table stands at n + 1.
        // SearchGuilds takes the 1 off again.
        regionPopup.SetListData([Localized("$TEXT_GUILD_ANY"), .. GuildChoices.Regions]);
        medalsPopup.SetListData(GuildChoices.Medals);
        GuildInvitationDeclined.AddListener(this, Remove);
    }

    public void Deinit() => Listening.End(this);

    public void Show()
    {
        SceneObject.SetActive(true);
        SearchGuilds();
    }

    public void Hide() => SceneObject.SetActive(false);

    /// <returns>Whether there was anything to close.</returns>
    public bool OnBackButtonPressed()
    {
        // One press closes one layer, a popup before the options.
        if (FluidPopupList.HideAny()) return true;
        // Options that are switched on inside a hidden screen don't count as open.
        var wasOpen = advancedOptions.ActiveInHierarchy;
        advancedOptions.SetActive(false);
        return wasOpen;
    }

    /// <summary>Leaves out guilds that have invited the player, because they are already listed.</summary>
    public void ShowGuilds(IReadOnlyList<Guild> guilds)
    {
        // An array and not a lazy query: the objects in the list must be the ones that AskForGuild
        // and AskForSender fill in, and a query would create new ones on each pass.
        FoundGuild[] invitations = [.. Invites.Select(invite => new FoundGuild { Invite = invite })];
        Show(
        [
            .. invitations,
            .. from guild in guilds
               where !Invites.Exists(invite => invite.GuildId == guild.Hash)
               select new FoundGuild { Guild = guild },
        ]);
        // in the gallery there is nobody who answers
        if (BackendManager.Instance is null) return;
        foreach (var invitation in invitations)
        {
            AskForGuild(invitation, invitation.Invite!.GuildId ?? "");
            AskForSender(invitation, invitation.Invite.SenderId ?? "");
        }
    }

    public void Show(List<FoundGuild> guilds)
    {
        found = guilds;
        rows.Show(found, (row, guild) => row.SetData(guild));
        nothingFound.SetActive(found.Count == 0);
    }

    async void AskForGuild(FoundGuild invitation, string guild)
    {
        var answer = await House.Service.GetDetailedGuildInfo(guild);
        var isThere = House.Agrees(answer);
        // The screen may have gone during the request.
        if (IsDestroyed) return;
        invitation.Guild = answer.Guild;
        // An invitation whose guild can't be loaded leaves the list. A failed request in
        // AskForSender only leaves the sender's name unset.
        if (isThere) rows.Refresh();
        else Remove(invitation);
    }

    async void AskForSender(FoundGuild invitation, string sender)
    {
        var answer = await House.Service.GetAnyPlayerProfile(sender);
        if (!House.Agrees(answer) || IsDestroyed) return;
        invitation.Sender = answer.PlayerProfile?.PlayerName;
        rows.Refresh();
    }

    async void SearchGuilds()
    {
        // The old results go before the request, so that nobody takes them for the answer to the
        // new query.
        rows.Clear();
        nothingFound.SetActive(false);
        advancedOptions.SetActive(false);
        // Any sends no join method, and Open, which is option 1, becomes index 0. Region index 0
        // sends -1, and index 3 sends the Id of row 2. The medals index needs no shift, because
        // its popup has no extra entry.
        var query = new GuildSearchQuery
        {
            JoinMethod = currentInviteOption == InviteOption.Any ? null : GuildUtilities.GetJoinMethodName((int)currentInviteOption - 1),
            MedalRequirement = Constants.GuildMedalRequirements[medalsPopup.SelectedIndex],
            RegionId = regionPopup.SelectedIndex == 0 ? -1 : Tables.Regions.Rows[regionPopup.SelectedIndex - 1].Id,
            Query = queryInputField.Text,
            MinMembers = (int)memberRangeSlider.SliderRangeMinValue,
            MaxMembers = (int)memberRangeSlider.SliderRangeMaxValue,
            Limit = maxGuildMemberSearch,
        };
        var answer = await House.WhileHandsAreTied(service => service.SearchGuilds(query));
        ShowGuilds(answer.Guilds);
    }

    void ShowInviteOption(InviteOption option)
    {
        currentInviteOption = option;
        inviteOptionButton.SetText(InviteOptionStrings[(int)option]);
    }

    void Remove(FoundGuild guild)
    {
        // Does nothing if the list no longer holds the guild, as when a new search has replaced
        // the list before an answer came.
        if (found.Remove(guild)) Show(found);
    }

    /// <summary>
    /// Gives the key itself when there is no string table.
    /// </summary>
    static string Localized(string key) => StringTableComponent.Instance?.Localize(key) ?? key;
}

/// <summary>The values that guilds can choose in their settings.</summary>
static class GuildChoices
{
    /// <summary>
    /// Keeps the order of Constants.GuildMedalRequirements, because SearchGuilds uses the selected
    /// index on that list. A requirement of 0 is shown as a word instead of a number.
    /// </summary>
    public static IReadOnlyList<string> Medals =>
    [
        .. Constants.GuildMedalRequirements.Select(medals =>
            medals == 0 ? StringTableComponent.Instance?.Localize("$TEXT_GUILD_NONE") ?? "" : GuildUIUtilities.Number(medals)),
    ];

    /// <summary>
    /// Keeps the order of the table, because SearchGuilds finds the row by its index. Without a
    /// string table the region's raw name is shown.
    /// </summary>
    public static IReadOnlyList<string> Regions =>
        [.. Tables.Regions.Rows.Select(region => StringTableComponent.Instance?.SafeLocalize(region.Name) ?? region.Name)];
}
