/*
 * Looks up a profile by id: the player's own as it stands in memory, a rival's through ProfileOf,
 * and a refusal if neither matches.
 */
using ZarnCore.Backend.Model;

namespace HouseServer;

static class OtherPlayers
{
    [Answers("GetAnyPlayerProfile")]
    public static void GetAnyPlayerProfile(Visit visit, Fields request)
    {
        var id = request.Text("id");
        visit.Answer["anyPlayerProfile"] = id == visit.Profile.PlayerId ? visit.Profile
            : visit.Rivals.Named(id, visit.Now) is { } rival ? ProfileOf(visit, rival)
            : throw new Refusal("PLAYER_NOT_FOUND", $"there is no player {id}");
    }

    /// <summary>
    /// Guild and invitation are filled in for this visit; without an invitation the list is empty,
    /// not null.
    /// </summary>
    public static PlayerProfile ProfileOf(Visit visit, Rival rival)
    {
        var profile = visit.Rivals.Profile(rival, visit.Now);
        profile.Guild = AllGuilds.GuildOf(visit, rival);
        profile.GuildInvites = LeadGuild.InvitationTo(visit, rival.Id) is { } invite ? [invite] : [];
        return profile;
    }
}
