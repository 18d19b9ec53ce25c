using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Compares two copies of a profile, ignoring when they were made.</summary>
public static class ProfileComparison
{
    /// <summary>The members that differ, with both values.</summary>
    public static IEnumerable<string> Differences(PlayerProfile house, PlayerProfile client)
    {
        var (ours, theirs) = (Members(house), Members(client));
        return from name in ours.Select(member => member.Key).Union(theirs.Select(member => member.Key))
               where !JsonNode.DeepEquals(ours[name], theirs[name])
               let kept = ours[name]?.ToJsonString() ?? "none"
               let believed = theirs[name]?.ToJsonString() ?? "none"
               select $"{name}: {kept} in the house, {believed} with the client";
    }

    /// <summary>A hash that is equal for copies without a difference.</summary>
    public static string Mark(PlayerProfile profile) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(Members(profile).ToJsonString())))[..12];

    /// <summary>
    /// Ignores the cards in decks, which the client replaces by references to the player's collection, and the guild's latest message,
    /// which the client hears of first.
    /// </summary>
    static JsonObject Members(PlayerProfile profile)
    {
        var copy = ModelJson.Read<PlayerProfile>(ModelJson.Write(profile));
        copy.ServerTime = 0;
        if (copy.Guild is { } guild) (guild.DataGenerationTime, guild.LatestWallPostDate) = (0, 0);
        copy.FixupRaidPartyCards();
        return JsonNode.Parse(ModelJson.Write(copy))!.AsObject();
    }
}
