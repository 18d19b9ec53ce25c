/*
 * Holds the records behind the rankings of players, guilds, the kingdom games and the gatekeepers.
 * They carry plain data, apart from AsFirstBoss, which rearranges a boss ranking in place. Nothing
 * here sorts entries or checks ranks. When ModelJson reads a record, a missing key leaves the
 * initial value, so numbers stay 0 and lists stay empty.
 */
namespace ZarnCore.Backend.Model;

/// <summary>
/// The numbers matter, because EnumJson writes enumerations as numbers and turns numbers back into
/// members. Zero is Bracket, not None, so a LeaderboardEntry read without a type counts as Bracket.
/// </summary>
public enum LeaderboardType
{
    None = -2,
    Info = -1,
    Bracket = 0,
    League = 1,
    Top = 2,
    TopLastSeason = 3,
    Friends = 4,
    Guild = 5,
}

/// <summary>
/// Numbered by position, from Player = 0 to GuildTop = 3, so a name inserted before the end would
/// shift the numbers after it.
/// </summary>
public enum KingdomGamesLeaderboardType { Player, Guild, PlayerTop, GuildTop }

public sealed class LeaderboardEntry
{
    public string? PlayerId { get; set; }
    /// <summary>
    /// Stays null, not 0, if the data has no title; ModelJson leaves a null out when writing.
    /// </summary>
    public int? Title { get; set; }
    public int Rank { get; set; }
    public int LeagueLevel { get; set; }
    public int Medals { get; set; }
    public int AttackWins { get; set; }
    public int DefenseWins { get; set; }
    public string? PlayerName { get; set; }
    public string? Avatar { get; set; }

    /// <summary>The guild's hash.</summary>
    public string? Guild { get; set; }

    public string? GuildName { get; set; }
    public Banner? GuildBanner { get; set; }
    public LeaderboardType Type { get; set; }
}

public sealed class GuildLeaderboardEntry
{
    public string? Hash { get; set; }
    public int Rank { get; set; }
    public int Medals { get; set; }
    public int MemberCount { get; set; }
    public string? GuildName { get; set; }
    public Banner? Banner { get; set; }
}

/// <summary>An entry of the kingdom games, for a player or a guild.</summary>
public sealed class KingdomMapLeaderboardEntry
{
    public string? PlayerId { get; set; }
    public int Rank { get; set; }
    public int VictoryPoints { get; set; }
    public int MapId { get; set; }
    public string? PlayerName { get; set; }
    public string? Avatar { get; set; }

    /// <summary>The hash of the player's guild.</summary>
    public string? Guild { get; set; }

    public string? GuildName { get; set; }
    public Banner? GuildBanner { get; set; }

    /// <summary>The hash of the guild that the entry is about.</summary>
    public string? Hash { get; set; }
}

public sealed class KingdomGamesPlayerRecord
{
    public string? PlayerId { get; set; }
    public int MapId { get; set; }
    public int SeasonId { get; set; }
    public int StarPoints { get; set; }
    public int GoldPoints { get; set; }
    public int CrystalPoints { get; set; }
    public int TravelPoints { get; set; }
    public int Assaults { get; set; }
    public int Defenses { get; set; }
    public bool VaultRewarded { get; set; }
}

public sealed class BossLeaderboardEntryGuild
{
    public string? Hash { get; set; }
    public int Rank { get; set; }
    public int DamageDone { get; set; }
    public int MapId { get; set; }
    public string? GuildName { get; set; }
    public Banner? Banner { get; set; }
}

public sealed class BossLeaderboardEntryPlayer
{
    public string? PlayerId { get; set; }
    public int Rank { get; set; }
    public int DamageDone { get; set; }
    public int MapId { get; set; }
    public string? PlayerName { get; set; }
    public string? Avatar { get; set; }
}

/// <summary>The players who have done most damage to a gatekeeper.</summary>
public sealed class BossLeaderBoard
{
    /// <summary>
    /// A null in the JSON doesn't replace the empty list, because KeepDefaultForNull skips it for
    /// members that aren't nullable.
    /// </summary>
    public List<BossLeaderboardEntryGuild> GateKeeperThisPlayerGuildNeighbors { get; set; } = [];
    public List<BossLeaderboardEntryPlayer> GateKeeperThisPlayerWithinGuildAll { get; set; } = [];
    public List<BossLeaderboardEntryGuild> GateKeeperTop200Guild { get; set; } = [];
    public List<BossLeaderboardEntryGuild> GateKeeper2ThisPlayerGuildNeighbors { get; set; } = [];
    public List<BossLeaderboardEntryPlayer> GateKeeper2ThisPlayerWithinGuildAll { get; set; } = [];
    public List<BossLeaderboardEntryGuild> GateKeeper2Top200Guild { get; set; } = [];

    /// <summary>Copies the lists of the second boss into the members of the first, so that screens can show both in the same way.</summary>
    internal BossLeaderBoard AsFirstBoss()
    {
        // Only references are copied, so afterwards both members hold the same list and a change
        // through one shows in the other. The first boss's own lists are dropped from this object;
        // whatever needs them must read them before the call.
        GateKeeperThisPlayerGuildNeighbors = GateKeeper2ThisPlayerGuildNeighbors;
        GateKeeperThisPlayerWithinGuildAll = GateKeeper2ThisPlayerWithinGuildAll;
        GateKeeperTop200Guild = GateKeeper2Top200Guild;
        // This is the same object, not a copy, so the caller's instance has changed too.
        return this;
    }
}
