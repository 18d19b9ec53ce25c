using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>A row of a leaderboard with a player or guild: the rank, the result and the reward.</summary>
public sealed class LeaderboardItem : Component
{
    const int Places = 3;

    public required FluidText rank, playerName, guildName, wins, medals;
    public required FluidImage place, avatar, change;
    public required SceneObject own, face, winsCount;
    public required GuildBannerItem banner;
    public required SeasonRewardItem reward;

    /// <summary>Opens the profile of the player or guild.</summary>
    public required FluidButton button;

    public bool showsWins = true;

    string? playerId, guildHash;

    /// <param name="prize">Null if the rank wins nothing, or no contest is shown.</param>
    public void SetData(GuildLeaderboardEntry guild, bool isOwn, RankGroupRewardConfig? prize = null)
    {
        SetData(
            new LeaderboardEntry
            {
                Rank = guild.Rank,
                PlayerName = guild.GuildName,
                GuildName = guild.MemberCount > 0
                    ? StringTableComponent.Instance!.LocalizeFormat("$TEXT_SEASON_MEMBERS", guild.MemberCount)
                    : "",
                Medals = guild.Medals,
            },
            isOwn, prize, 0);
        ShowKind(isGuild: true);
        banner.SetData(guild.Banner);
        (guildHash, button.Interactable) = (guild.Hash, guild.Hash is not null);
    }

    /// <param name="prize">Null if the rank wins nothing.</param>
    /// <param name="direction">Whether the player will move up (positive) or down (negative) in the next season.</param>
    /// <param name="season">The one that pays the prize, if its best player wins a face.</param>
    public void SetData(LeaderboardEntry entry, bool isOwn, RankGroupRewardConfig? prize, int direction, Season? season = null)
    {
        rank.Text = entry.Rank.ToString("N0", StringTableComponent.CultureInfo);
        place.SceneObject.SetActive(entry.Rank <= Places);
        if (entry.Rank <= Places) place.Sprite = Sprites.Find($"parts/place-{entry.Rank}");
        avatar.Sprite = CardLooks.Avatar(entry.Avatar ?? "");
        (playerName.Text, guildName.Text) = (entry.PlayerName ?? "", entry.GuildName ?? "");
        guildName.SceneObject.SetActive(guildName.Text.Length > 0);
        (wins.Text, medals.Text) = ($"{entry.AttackWins}", entry.Medals.ToString("N0", StringTableComponent.CultureInfo));
        own.SetActive(isOwn);
        (playerId, guildHash, button.Interactable) = (entry.PlayerId, null, entry.PlayerId is not null && !isOwn);
        ShowKind(isGuild: false);
        reward.SceneObject.SetActive(prize is not null);
        if (prize is not null) reward.SetData(prize, season);
        change.Enabled = direction != 0;
        change.Sprite = Sprites.Find(direction > 0 ? "icons/upgrade" : "icons/down");
    }

    void ShowKind(bool isGuild)
    {
        face.SetActive(!isGuild);
        winsCount.SetActive(!isGuild && showsWins);
        banner.SceneObject.SetActive(isGuild);
    }

    public static void OpenProfile(string? player, string? guild)
    {
        if (guild is not null) GuildInfoModalWindow.Show(guild);
        else PlayerProfileModalWindow.PushProfileScreen(player!);
    }

    protected override void OnWake() => button.Clicked.Add(() => OpenProfile(playerId, guildHash));
}
