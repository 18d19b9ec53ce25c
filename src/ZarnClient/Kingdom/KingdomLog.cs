/*
 * Makes a line of text from an event on the kingdom map. MessageOf looks up the kind of event in
 * Texts, which holds the end of a text key and a function that picks the values to fill in, and
 * puts the local time before them. Result and Card supply the words for a battle's outcome and for
 * a card.
 */
using TolmCommon.Client;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.Kingdoms;

/// <summary>Puts into words what has happened on the kingdom map.</summary>
public static class KingdomLog
{
    /// <summary>
    /// The values come in the order in which the text receives them, after the time: a report on a
    /// teammate's card passes time, attacker, result, defender and card. A kind that is not listed
    /// here shows the message it brought along.
    /// </summary>
    static readonly Dictionary<KingdomEventType, (string Text, Func<KingdomEventTicker, object?[]> Names)> Texts = new()
    {
        [KingdomEventType.self_DefenseBattleReportFortress] = ("DEFENSEBATTLEREPORTFORTRESS", of => [of.AttackerName, Result(of)]),
        [KingdomEventType.self_RaidPartyInboundToFortress] = ("RAIDPARTYINBOUNDTOFORTRESS", of => [of.AttackerName]),
        [KingdomEventType.self_PlayerFortressInBoundary] = ("PLAYERFORTRESSINBOUNDARY", of => [of.PlayerName]),
        [KingdomEventType.self_PlayerCardInBoundary] = ("PLAYERCARDINBOUNDARY", of => [of.PlayerName, Card(of)]),
        [KingdomEventType.self_PlayerBoundaryInBoundary] = ("PLAYERFORTRESSINBOUNDARY", of => [of.PlayerName]),
        [KingdomEventType.self_RaidPartyInboundToCard] = ("RAIDPARTYINBOUNDTOCARD", of => [of.AttackerName, Card(of)]),
        [KingdomEventType.self_DefenseBattleReportCard] = ("DEFENSEBATTLEREPORTCARD", of => [of.AttackerName, Result(of), Card(of)]),
        [KingdomEventType.self_KingdomGamesRankIncrease] =
            ("KINGDOMGAMESRANKINCREASE", of => [StringTableComponent.AddOrdinal(of.NewRank)]),
        [KingdomEventType.guild_DefenseBattleReportTeammateFortress] =
            ("GUILDDEFENSEBATTLEREPORTFORTRESS", of => [of.AttackerName, Result(of), of.DefenderPlayerName]),
        [KingdomEventType.guild_DefenseBattleReportTeammateCard] =
            ("GUILDDEFENSEBATTLEREPORTCARD", of => [of.AttackerName, Result(of), of.DefenderPlayerName, Card(of)]),
        [KingdomEventType.map_NewTopPlayer] = ("MAPNEWTOPPLAYER", of => [of.PlayerName]),
        [KingdomEventType.map_NewTopGuild] = ("MAPNEWTOPGUILD", of => [of.GuildName]),
        [KingdomEventType.map_NewGuild] = ("MAPNEWGUILD", of => [of.GuildName]),
    };

    /// <summary>Kinds without a text of their own come with their words.</summary>
    public static string MessageOf(KingdomEventTicker told)
    {
        if (!Texts.TryGetValue(told.EventType, out var kind)) return told.Message ?? "";
        // An event without a timestamp is dated as if it were 0.
        var at = BackendManager.ServerTimestampToDateTime(told.CreatedTs ?? 0).ToLocalTime();
        return StringTableComponent.Instance!.LocalizeFormat("$KINGDOMS_MESSAGE_" + kind.Text, [at, .. kind.Names(told)]);
    }

    /// <summary>
    /// Told from the attacker's side: a defence that held reads $TEXT_LOSS, even for the defender.
    /// Whatever is neither kind of win counts as a tie.
    /// </summary>
    static string Result(KingdomEventTicker of) => StringTableComponent.Instance!.Localize(
        of.BattleResults switch
        {
            KingdomBattleResults.attackerWin => "$TEXT_WIN",
            KingdomBattleResults.defenderWin => "$TEXT_LOSS",
            _ => "$TEXT_TIE",
        });

    static string Card(KingdomEventTicker of) => UI.CardLooks.NameOf(of.CardId);
}
