/*
 * Puts the first entries of a leaderboard on a fixed set of places, or hides itself if there are
 * too few. The caller's fill action chooses the PodiumPlace.SetData that suits the entry, and that
 * place remembers whose profile a press opens.
 */
using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The best three players or guilds of a leaderboard.</summary>
public sealed class Podium : Component
{
    /// <summary>The winner's first.</summary>
    public required PodiumPlace[] places;

    /// <summary>
    /// An empty list is shorter than the places, so Show hides the podium and never calls the
    /// action.
    /// </summary>
    public void Hide() => Show<object>([], (_, _) => { });

    public void Show<T>(IReadOnlyList<T> entries, Action<PodiumPlace, T> fill)
    {
        // It is all or nothing: with three places, two entries hide the whole podium. The loop
        // tests ActiveSelf, so it doesn't read past the end of a short list.
        SceneObject.SetActive(entries.Count >= places.Length);
        for (var i = 0; SceneObject.ActiveSelf && i < places.Length; i++) fill(places[i], entries[i]);
    }
}

/// <summary>A player or guild on the podium. A press opens the profile.</summary>
public sealed class PodiumPlace : Component
{
    public required FluidText playerName, medals;
    public required FluidImage avatar;
    public required SceneObject face;
    public required GuildBannerItem banner;
    public required FluidButton button;

    /// <summary>
    /// Each SetData clears the id of the other kind, because OpenProfile prefers the guild and a
    /// leftover hash would open the wrong profile.
    /// </summary>
    string? playerId, guildHash;

    public void SetData(LeaderboardEntry player)
    {
        Show(player.PlayerName, player.Medals, isGuild: false);
        avatar.Sprite = CardLooks.Avatar(player.Avatar ?? "");
        (playerId, guildHash) = (player.PlayerId, null);
        // The player's own place can't be pressed, nor one without an id.
        button.Interactable = playerId is not null && playerId != LocalPlayer.LocalProfile.PlayerId;
    }

    public void SetData(GuildLeaderboardEntry guild)
    {
        Show(guild.GuildName, guild.Medals, isGuild: true);
        banner.SetData(guild.Banner);
        (playerId, guildHash, button.Interactable) = (null, guild.Hash, guild.Hash is not null);
    }

    protected override void OnWake() => button.Clicked.Add(() => LeaderboardItem.OpenProfile(playerId, guildHash));

    void Show(string? name, int count, bool isGuild)
    {
        (playerName.Text, medals.Text) = (name ?? "", count.ToString("N0", StringTableComponent.CultureInfo));
        face.SetActive(!isGuild);
        banner.SceneObject.SetActive(isGuild);
    }
}
