/*
 * Models the kingdom map's event log with one flat record for all kinds of event. EventType has to
 * be read first, since it tells which fields matter; fields that weren't set keep their defaults,
 * null for texts and 0 for plain numbers.
 */
namespace ZarnCore.Backend.Model;

/// <summary>The first word of a name tells whom the event concerns: the player, his guild or all players on the map.</summary>
public enum KingdomEventType
{
    /// <summary>
    /// Has no such first word. As the value 0 it is also the type of an entry for which none was
    /// set.
    /// </summary>
    LIVEOPS,
    self_DefenseBattleReportFortress,
    self_RaidPartyInboundToFortress,
    self_PlayerFortressInBoundary,
    self_PlayerCardInBoundary,
    self_PlayerBoundaryInBoundary,
    self_RaidPartyInboundToCard,
    self_DefenseBattleReportCard,
    self_KingdomGamesRankIncrease,
    guild_RaidPartyInboundToTeammateFortress,
    guild_DefenseBattleReportTeammateFortress,
    guild_RaidPartyInboundToTeammateCard,
    guild_DefenseBattleReportTeammateCard,
    guild_KingdomGamesRankIncrease,
    map_BattleReport,
    map_NewTopPlayer,
    map_NewTopGuild,
    map_NewGuild,
    map_GuildDisbanded,
}

/// <summary>
/// A tie is the value 0, so BattleResults shows one even for events without a battle.
/// </summary>
public enum KingdomBattleResults { tie, attackerWin, defenderWin }

/// <summary>An entry of the kingdom map's event log.</summary>
public sealed class KingdomEventTicker
{
    public KingdomEventType EventType { get; set; }
    /// <summary>
    /// Null means that no time was set, which stays distinct from 0.
    /// </summary>
    public long? CreatedTs { get; set; }
    public int NewRank { get; set; }
    public string? AttackerId { get; set; }
    public string? AttackerName { get; set; }
    public string? AttackerGuildName { get; set; }
    public string? DefenderPlayerName { get; set; }
    public string? GuildName { get; set; }
    public string? RaidPartyId { get; set; }
    public string? PlayerId { get; set; }
    public string? PlayerName { get; set; }
    public string? Message { get; set; }
    public int CardId { get; set; }
    public int X { get; set; }
    public int Y { get; set; }
    public KingdomBattleResults BattleResults { get; set; }
}
