/*
 * Keeps the loaded member profiles and draws them as ranked rows. Show asks the service for the
 * guild's members, ShowMembers stores the answer, and SortAndPopulateEntries draws from the stored
 * profiles. NextSortingMode draws again from the same profiles without a request. Init must run
 * before the sorting button does anything.
 */
using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Lists the members of the player's guild. The player chooses how they are sorted.</summary>
public sealed class GuildMemberListContentScreen : Component
{
    /// <summary>
    /// The hall shows for 1 to 6 members. With none, or with 7, it is hidden.
    /// </summary>
    const int MostAboveHall = 6;

    /// <summary>
    /// A name and the value it sorts by stay together in one entry, so entries can be added or
    /// moved without other changes. Missing stats count as 0.
    /// </summary>
    static readonly (string Name, Func<PlayerProfile, int> Value)[] Orders =
    [
        ("$TEXT_GUILD_SORT_MEDALS", member => member.Medals),
        ("$TEXT_GUILD_SORT_ATTACK_WINS", member => member.Stats?.RaidsWon ?? 0),
        ("$TEXT_GUILD_SORT_DEFENSE_WINS", member => member.Stats?.DefenseWon ?? 0),
        ("$TEXT_GUILD_SORT_LEVEL", member => member.Level),
        ("$TEXT_GUILD_SORT_GUILD_VAULT_DONATIONS", GuildUtilities.TotalPointsDonated),
    ];

    public required FluidButton sortingButton;
    public required FluidText memberCount;

    /// <summary>The controls beside the tabs that belong to this list.</summary>
    public required SceneObject tools;

    /// <summary>Below the list. Larger guilds have no room for it.</summary>
    public required SceneObject hall;

    public required LongRows<GuildMemberListItem> rows;

    int order;
    IReadOnlyList<PlayerProfile> profiles = [];

    public void Init() => sortingButton.Clicked.Add(NextSortingMode);

    public void Show()
    {
        SceneObject.SetActive(true);
        tools.SetActive(true);
        if (GuildUtilities.LocalPlayerGuild?.Hash is { } guild) AskForMembers(guild);
    }

    /// <summary>Whoever sees the list already can go on meanwhile.</summary>
    async void AskForMembers(string guild)
    {
        var answer = await (profiles.Count > 0
            ? House.Service.GetGuildMemberList(guild)
            : House.WhileHandsAreTied(service => service.GetGuildMemberList(guild)));
        // The screen may have stopped during the wait. After an error the profiles loaded before
        // stay in place.
        if (!answer.BaseResponse.HasErrors && IsRunning) ShowMembers(answer.MemberList);
    }

    public void Hide()
    {
        SceneObject.SetActive(false);
        tools.SetActive(false);
    }

    public void ShowMembers(IReadOnlyList<PlayerProfile> members)
    {
        profiles = members;
        SortAndPopulateEntries(stays: true);
    }

    public void NextSortingMode()
    {
        // With five entries, 4 wraps round to 0.
        order = (order + 1) % Orders.Length;
        SortAndPopulateEntries();
    }

    void SortAndPopulateEntries(bool stays = false)
    {
        sortingButton.SetText(Orders[order].Name);
        hall.SetActive(profiles.Count is > 0 and <= MostAboveHall);
        memberCount.Text = $"{profiles.Count}/{GuildUtilities.MaxGuildMemberCount}";
        // Equal values are ranked by medals: with 10 wins each, the member with 500 medals comes
        // before the one with 300. Index comes after the sorting, so Index + 1 is the place shown,
        // and tied members still get different places.
        var members = profiles.OrderByDescending(Orders[order].Value).ThenByDescending(member => member.Medals).Index().ToArray();
        rows.Show(members, (row, member) => row.SetData(member.Item, member.Index + 1, GuildUtilities.LocalPlayerGuild), stays);
    }
}
