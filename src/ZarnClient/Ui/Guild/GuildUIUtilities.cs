/*
 * Turns member ranks and whole numbers into text in the player's language.
 */
using TolmCommon.Client;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Functions that several guild screens use.</summary>
public static class GuildUIUtilities
{
    /// <summary>
    /// The numeric value of MemberRank is the index, so the order must match the enum.
    /// </summary>
    static readonly string[] MemberRankLocKeys =
    [
        "$GUILD_RANK_MEMBER", "$GUILD_RANK_VETERAN", "$GUILD_RANK_OFFICER", "$GUILD_RANK_COLEADER", "$GUILD_RANK_LEADER",
    ];

    public static string GetLocalizedString(MemberRank rank) => StringTableComponent.Instance?.Localize(MemberRankLocKeys[(int)rank]) ?? "";

    public static string Number(int number) => number.ToString("N0", StringTableComponent.CultureInfo);
}
