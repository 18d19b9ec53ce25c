using System.Text.Json;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace HouseServer;

enum BattleState { Open, Reported, Void }

/// <summary>A battle with both profiles as they were when it began. Later changes don't affect it.</summary>
sealed record OpenBattle(
    long Id, string Kind, BattleState State, long Started, int Seed, PlayerProfile Attacker, PlayerProfile Defender, string? Answer);

/// <summary>Reads and writes battles with their recordings. Those that nobody can find any more are deleted.</summary>
sealed class StoredBattles(Database database)
{
    /// <summary>How many battles a list shows: the player's own ones, and those in which he was attacked.</summary>
    public const int Listed = 30;

    /// <summary>After this time, in milliseconds, an unreported battle counts as abandoned.</summary>
    const long LongestBattle = 600_000;

    public static string NameOf(long id) => $"b-{id}";

    /// <summary>A player fights one battle at a time: beginning another one cancels a battle that was never reported, at no cost.</summary>
    public long Begin(long player, string kind, long now, int seed, PlayerProfile attacker, PlayerProfile defender)
    {
        database.Execute(
            "UPDATE battle SET state = ?2 WHERE player = ?1 AND state = ?3", player, nameof(BattleState.Void), nameof(BattleState.Open));
        Shorten(player);
        return database.Insert(
            "INSERT INTO battle(player, kind, state, started, seed, attacker, defender) VALUES(?1, ?2, ?3, ?4, ?5, ?6, ?7)",
            player, kind, nameof(BattleState.Open), now, seed, ModelJson.Write(attacker), ModelJson.Write(defender));
    }

    public bool IsFighting(long player, long now) =>
        database.Value<long>(
            "SELECT count(*) FROM battle WHERE player = ?1 AND state = ?2 AND started > ?3",
            player,
            nameof(BattleState.Open),
            now - LongestBattle) > 0;

    public OpenBattle? Find(long player, string name) =>
        name.StartsWith("b-", StringComparison.Ordinal) && long.TryParse(name.AsSpan(2), out var id)
            ? database.Rows(
                    "SELECT id, kind, state, started, seed, attacker, defender, answer FROM battle WHERE id = ?1 AND player = ?2",
                    row => new OpenBattle(
                        row.GetInt64(0),
                        row.GetString(1),
                        Enum.Parse<BattleState>(row.GetString(2)),
                        row.GetInt64(3),
                        row.GetInt32(4),
                        ModelJson.Read<PlayerProfile>(row.GetString(5)),
                        ModelJson.Read<PlayerProfile>(row.GetString(6)),
                        row.IsDBNull(7) ? null : row.GetString(7)),
                    id, player)
                .FirstOrDefault()
            : null;

    public void ChangeAttacker(OpenBattle battle) =>
        database.Execute("UPDATE battle SET attacker = ?2 WHERE id = ?1", battle.Id, ModelJson.Write(battle.Attacker));

    /// <summary>A battle without a summary isn't listed.</summary>
    public void Close(OpenBattle battle, long now, BattleSummary? summary, string answer, string? recording)
    {
        database.Execute("UPDATE battle SET state = ?2, completed = ?3, summary = ?4, answer = ?5 WHERE id = ?1",
            battle.Id, nameof(BattleState.Reported), now, summary is null ? null : ModelJson.Write(summary), answer);
        if (recording is not null) Record(battle.Id, recording);
    }

    public void Keep(long player, SufferedRaid battle, BattleSummary summary)
    {
        var raid = battle.Raid;
        var id = database.Insert(
            "INSERT INTO battle(player, kind, state, started, completed, seed, attacker, defender) VALUES(?1, ?2, ?3, ?4, ?4, ?5, ?6, ?7)",
            player, SufferedRaid.Kind, nameof(BattleState.Reported), raid.At, raid.Seed, ModelJson.Write(raid.Raider),
            ModelJson.Write(raid.Hold));
        Record(id, battle.Recording);
        summary.Id = NameOf(id);
        Change(id, summary);
        Shorten(player);
    }

    public void Record(long battle, string recording) =>
        database.Execute("INSERT OR REPLACE INTO recording VALUES(?1, ?2)", battle, recording);

    /// <summary>Keeps the newest battles of each list and those that stand on a guild's wall, with their recordings.</summary>
    void Shorten(long player) => database.Execute(
        """
        DELETE FROM battle WHERE player = ?1 AND id NOT IN (
            SELECT id FROM (
                SELECT id, row_number() OVER (PARTITION BY summary IS NULL, kind = ?2 ORDER BY id DESC) AS place
                FROM battle WHERE player = ?1)
            WHERE place <= ?3)
        AND NOT EXISTS (SELECT * FROM guild_message WHERE message ->> '$.data.battleId' = 'b-' || battle.id)
        """,
        player, SufferedRaid.Kind, Listed);

    public string? Recording(long battle) => database.Value<string>("SELECT data FROM recording WHERE battle = ?1", battle);

    /// <summary>The battles that the player fought, or those in which he was attacked; newest first.</summary>
    public List<BattleSummary> Summaries(long player, int count, bool defences = false) =>
    [
        .. database.Rows(
            "SELECT summary FROM battle WHERE player = ?1 AND summary IS NOT NULL AND (kind = ?3) = ?4 ORDER BY completed DESC LIMIT ?2",
            row => Read(row.GetString(0)),
            player, count, SufferedRaid.Kind, defences).OfType<BattleSummary>(),
    ];

    /// <summary>Null for a damaged one, so that the player still finds all others.</summary>
    static BattleSummary? Read(string summary)
    {
        try
        {
            var battle = ModelJson.Read<BattleSummary>(summary);
            if (MakesSense(battle)) return battle;
            Log.Warning($"A battle that makes no sense is left out: {summary}");
        }
        catch (JsonException damage)
        {
            Log.Warning($"A damaged battle is left out: {damage.Message}");
        }
        return null;
    }

    static bool MakesSense(BattleSummary battle) =>
        battle is { Attacker.PlayerName: not null, Defender.PlayerName: not null, CompletedTs: > 0 }
        && battle.CompletedTs < BackendManager.ToServerTimestamp(DateTime.MaxValue)
        && (battle.GateKeeper is not { } keeper || Tables.MapPlaces.Find($"{keeper}") is not null);

    public void Change(long battle, BattleSummary summary) =>
        database.Execute("UPDATE battle SET summary = ?2 WHERE id = ?1", battle, ModelJson.Write(summary));
}
