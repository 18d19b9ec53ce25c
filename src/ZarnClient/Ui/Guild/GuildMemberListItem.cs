/*
 * Fills one row from either a full profile or the shorter MemberInfo. Both SetData methods pass
 * the common fields through Show, which also stores the player id, and then set the rest
 * themselves. The press handlers from OnWake read that stored id, so the row can be filled again
 * without adding handlers.
 */
using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>A member of a guild with his results. A press opens his profile.</summary>
public sealed class GuildMemberListItem : Component
{
    public required FluidText rank, playerName, title, level, medals;
    public required FluidImage avatar, leagueBadge;
    public required FluidButton profileButton, row;
    public required SceneObject own;

    /// <summary>Null in lists whose members aren't loaded with their whole profile.</summary>
    public FluidText? attackWins, defenseWins, donationValue;

    public SceneObject? online;

    string playerId = "";

    public void SetData(PlayerProfile member, int position, Guild? guild)
    {
        // Must come first, because it sets playerId, which the rank lookup for the title uses.
        Show(member.PlayerId, member.PlayerName, member.Avatar, position, member.Level, member.Medals, member.LeagueLevel);
        // Where the list has no such text, the right side isn't evaluated either.
        attackWins?.Text = GuildUIUtilities.Number(member.Stats?.RaidsWon ?? 0);
        defenseWins?.Text = GuildUIUtilities.Number(member.Stats?.DefenseWon ?? 0);
        donationValue?.Text = GuildUIUtilities.Number(GuildUtilities.TotalPointsDonated(member));
        online?.SetActive(member.Online);
        // Empty without a guild or when the guild has no rank for this member.
        title.Text = guild?.MemberRanks.TryGetValue(playerId, out var place) == true ? GuildUIUtilities.GetLocalizedString(place) : "";
    }

    public void SetData(MemberInfo member, int position)
    {
        Show(member.PlayerId, member.Name, member.Avatar, position, member.Level, member.Medals, member.LeagueLevel);
        title.Text = GuildUIUtilities.GetLocalizedString(member.Rank);
    }

    protected override void OnWake()
    {
        // The field is read at the press, so the profile opened is that of the member set last.
        foreach (var button in (FluidButton[])[profileButton, row])
            button.Clicked.Add(() => PlayerProfileModalWindow.PushProfileScreen(playerId));
    }

    void Show(string? id, string? name, string? face, int position, int reached, int won, int league)
    {
        playerId = id ?? "";
        playerName.Text = name ?? "";
        rank.Text = $"{position}";
        level.Text = $"{reached}";
        medals.Text = GuildUIUtilities.Number(won);
        (avatar.Sprite, leagueBadge.Sprite) = (CardLooks.Avatar(face ?? ""), LeaguesHelperComponent.GetLeagueBadge(league));
        // Set both ways, so that a row filled again for somebody else loses the mark.
        own.SetActive(id == LocalPlayer.LocalProfile.PlayerId);
    }
}
