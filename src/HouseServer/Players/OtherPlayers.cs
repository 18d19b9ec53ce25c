/*
 * Looks up a profile by id: the player's own comes straight from his visit, another one from
 * Rivals as of now, and an unknown id is refused.
 */
using HouseServer.Requests;

namespace HouseServer.Players;

static class OtherPlayers
{
    [Answers("GetAnyPlayerProfile", ProfileShape.None, "PLAYER_NOT_FOUND")]
    public static void GetAnyPlayerProfile(Visit visit, Fields request)
    {
        var id = request.Text("id");
        visit.Answer["anyPlayerProfile"] = id == visit.Profile.PlayerId ? visit.Profile
            : visit.Rivals.Named(id, visit.Now) is { } rival ? visit.Rivals.Profile(rival, visit.Now)
            : throw new Refusal("PLAYER_NOT_FOUND", $"nobody is called {id}");
    }
}
