/*
 * Wraps one SQLite connection for the whole service. The constructor opens the file, locks it,
 * checks it, copies it and migrates it, in that order, and turns expected failures into a
 * StartObstacleException that names the obstacle and, for a damaged file, offers remedies.
 * Afterwards Execute, Value, Insert and Rows all go through Prepare, which keeps one command for
 * each SQL text and attaches the transaction that Begin started last.
 */
using Microsoft.Data.Sqlite;
using TolmCommon.Core;
using static SQLitePCL.raw;

namespace HouseServer;

/// <summary>
/// The service's data in one SQLite file. A committed transaction survives a crash at any moment. Old tables are migrated when the file is
/// opened, after a copy of the file was made.
/// </summary>
sealed class Database : IDisposable
{
    /// <summary>Migrations are only ever added at the end.</summary>
    static readonly string[] Migrations =
    [
        """
        CREATE TABLE meta(key TEXT PRIMARY KEY, value) WITHOUT ROWID;
        CREATE TABLE player(id INTEGER PRIMARY KEY, device TEXT NOT NULL UNIQUE, profile TEXT NOT NULL, notes TEXT NOT NULL,
            CHECK (min(json_extract(profile, '$.crowns'), json_extract(profile, '$.gold'), json_extract(profile, '$.crystals'),
                       json_extract(profile, '$.stone'), json_extract(profile, '$.pEP')) >= 0));
        CREATE TABLE ledger(id INTEGER PRIMARY KEY, player INTEGER NOT NULL, at INTEGER NOT NULL, cause TEXT NOT NULL,
            currency INTEGER NOT NULL, amount INTEGER NOT NULL);
        CREATE TABLE battle(id INTEGER PRIMARY KEY, player INTEGER NOT NULL, kind TEXT NOT NULL, state TEXT NOT NULL,
            started INTEGER NOT NULL, completed INTEGER, seed INTEGER NOT NULL, attacker TEXT NOT NULL, defender TEXT NOT NULL,
            summary TEXT, answer TEXT);
        CREATE INDEX battle_by_player ON battle(player, completed);
        CREATE TABLE recording(battle INTEGER PRIMARY KEY REFERENCES battle(id) ON DELETE CASCADE, data TEXT NOT NULL);
        """,
        """
        CREATE TABLE guild(hash TEXT PRIMARY KEY, data TEXT NOT NULL) WITHOUT ROWID;
        CREATE TABLE guild_message(id INTEGER PRIMARY KEY, guild TEXT NOT NULL, at INTEGER NOT NULL, message TEXT NOT NULL);
        CREATE INDEX guild_message_by_time ON guild_message(guild, at);
        """,
        """
        CREATE TABLE map_place(player INTEGER NOT NULL, hex INTEGER NOT NULL, damage INTEGER NOT NULL DEFAULT 0,
            at INTEGER NOT NULL DEFAULT 0, shield INTEGER NOT NULL DEFAULT 0, defeated INTEGER NOT NULL DEFAULT 0,
            PRIMARY KEY(player, hex)) WITHOUT ROWID;
        CREATE TABLE map_event(id INTEGER PRIMARY KEY, player INTEGER NOT NULL, at INTEGER NOT NULL, kind TEXT NOT NULL,
            data TEXT NOT NULL);
        CREATE INDEX map_event_by_player ON map_event(player, id);
        CREATE TABLE season_score(player INTEGER NOT NULL, season INTEGER NOT NULL, event INTEGER NOT NULL, record TEXT NOT NULL,
            PRIMARY KEY(player, event, season)) WITHOUT ROWID;
        """,
        "CREATE TABLE account(code TEXT PRIMARY KEY, player INTEGER NOT NULL) WITHOUT ROWID;",
        """
        CREATE TABLE map_message(id INTEGER PRIMARY KEY, at INTEGER NOT NULL, message TEXT NOT NULL);
        CREATE INDEX map_message_by_time ON map_message(at);
        CREATE TABLE said(line TEXT PRIMARY KEY, at INTEGER NOT NULL) WITHOUT ROWID;
        """,
    ];

    /// <summary>
    /// Counted in seconds by the library: a statement that meets another process's lock is retried
    /// for about this long before SQLITE_BUSY reaches the constructor.
    /// </summary>
    const int SecondsForOthersToClose = 1;

    readonly SqliteConnection connection;
    /// <summary>
    /// Keyed by the exact SQL text and kept until Dispose, so pass changing values as parameters
    /// instead of writing them into the text, which would add a command for each value.
    /// </summary>
    readonly Dictionary<string, SqliteCommand> prepared = [];
    /// <summary>
    /// Still refers to the last transaction after that has ended; Prepare tells the two states
    /// apart.
    /// </summary>
    SqliteTransaction? transaction;

    public Database(string path)
    {
        // Without pooling, disposing the connection really closes the file, which the remedies
        // need before they can move it.
        connection = new(new SqliteConnectionStringBuilder
        {
            DataSource = path,
            Pooling = false,
            ForeignKeys = true,
            DefaultTimeout = SecondsForOthersToClose,
        }.ToString());
        try
        {
            Open(path);
        }
        catch (Exception failure)
        {
            // The file has to be closed before the exception leaves, because a remedy may rename
            // it.
            Dispose();
            // A StartObstacleException from Open passes through unchanged, as it already says what
            // is wrong.
            if (failure is not (SqliteException or UnauthorizedAccessException)) throw;
            // The null case is an UnauthorizedAccessException, which carries no SQLite code, for
            // example when the directory may not be created.
            throw (failure as SqliteException)?.SqliteErrorCode switch
            {
                SQLITE_BUSY => new StartObstacleException("$START_MSG_IN_USE", path, failure),
                SQLITE_CORRUPT or SQLITE_NOTADB => Damaged(path, failure),
                null or SQLITE_PERM or SQLITE_READONLY or SQLITE_IOERR or SQLITE_CANTOPEN =>
                    new StartObstacleException("$START_MSG_CANT_WRITE", Path.GetDirectoryName(path)!, failure),
                _ => new IOException($"{path} can't be opened: {failure.Message}", failure),
            };
        }
    }

    /// <summary>Disposing the transaction without a commit undoes its changes.</summary>
    public SqliteTransaction Begin() => transaction = connection.BeginTransaction();

    /// <summary>
    /// Runs all statements in the text, which the migrations with several CREATE statements rely
    /// on.
    /// </summary>
    public void Execute(string sql, params ReadOnlySpan<object?> values) => Prepare(sql, values).ExecuteNonQuery();

    /// <summary>
    /// SQLite hands back integers as long, so ask for long and not int: a boxed long is no int, and
    /// the result would be 0. NULL and a missing row both give the default.
    /// </summary>
    public T? Value<T>(string sql, params ReadOnlySpan<object?> values) =>
        Prepare(sql, values).ExecuteScalar() is T value ? value : default;

    /// <summary>
    /// The table needs a column named id, and the statement has to insert a row; with none inserted
    /// there is no id to unbox and the call throws.
    /// </summary>
    public long Insert(string sql, params ReadOnlySpan<object?> values) => (long)Prepare(sql + " RETURNING id", values).ExecuteScalar()!;

    /// <summary>
    /// All rows are read before it returns, so the reader is closed and the command free again. The
    /// read function must not run the same SQL text, whose command is still busy.
    /// </summary>
    public List<T> Rows<T>(string sql, Func<SqliteDataReader, T> read, params ReadOnlySpan<object?> values)
    {
        using var reader = Prepare(sql, values).ExecuteReader();
        var rows = new List<T>();
        while (reader.Read()) rows.Add(read(reader));
        return rows;
    }

    public void Dispose()
    {
        foreach (var command in prepared.Values) command.Dispose();
        connection.Dispose();
    }

    /// <summary>The values replace the question marks of the statement.</summary>
    SqliteCommand Prepare(string sql, ReadOnlySpan<object?> values)
    {
        // Parameters are created at the first use of a text, named ?1, ?2 and so on. Later calls
        // with that text have to pass the same number of values.
        if (!prepared.TryGetValue(sql, out var command))
        {
            prepared[sql] = command = connection.CreateCommand();
            command.CommandText = sql;
            for (var i = 0; i < values.Length; i++) command.Parameters.Add(new() { ParameterName = $"?{i + 1}" });
        }
        // The library clears a transaction's Connection once it is committed, rolled back or
        // disposed, and refuses commands that carry any transaction but the pending one. A cached
        // command therefore gets it set anew each time.
        command.Transaction = transaction?.Connection is null ? null : transaction;
        for (var i = 0; i < values.Length; i++) command.Parameters[i].Value = values[i] ?? DBNull.Value;
        return command;
    }

    /// <summary>
    /// The order matters: the check comes before the copy, so that a damaged file can't replace a
    /// good copy, and the copy comes before the migration.
    /// </summary>
    void Open(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        connection.Open();
        // no second game may use the file
        Execute("PRAGMA locking_mode = EXCLUSIVE");
        Execute("PRAGMA journal_mode = WAL");
        // In WAL mode only FULL syncs the log at each commit; with NORMAL the last commits could
        // be lost in a power cut.
        Execute("PRAGMA synchronous = FULL");
        if (Value<string>("PRAGMA quick_check(1)") is not "ok" and var fault) throw Damaged(path, new InvalidDataException(fault));
        // Version 0 means that no migration ever ran, so the file is new or empty. If a copy lies
        // beside it there was data once, and the empty file is reported as damaged instead of
        // being filled with new tables.
        if (Value<long>("PRAGMA user_version") > 0) KeepCopy(CopyOf(path));
        else if (File.Exists(CopyOf(path))) throw Damaged(path, new InvalidDataException("it is empty"));
        Migrate(path);
    }

    static string CopyOf(string path) => path + ".copy";

    /// <summary>The damaged file is only ever put aside.</summary>
    static StartObstacleException Damaged(string path, Exception cause)
    {
        return File.Exists(CopyOf(path))
            ? new("$START_MSG_DAMAGED_HOUSE", path, cause) { Remedies = [new("$START_BTN_USE_COPY", UseCopy)] }
            : new("$START_MSG_DAMAGED_HOUSE_WITHOUT_COPY", path, cause) { Remedies = [new("$START_BTN_BEGIN_ANEW", PutAside)] };

        void UseCopy()
        {
            // Has to come first, since the move below doesn't overwrite and fails while the old
            // file is in place.
            PutAside();
            File.Move(CopyOf(path), path);
        }

        void PutAside()
        {
            // The log belongs to its database and moves with it; left behind, it would lie beside
            // the restored copy. For "a.db" the parts become "a.db.damaged" and
            // "a.db.damaged-wal", so SQLite still finds them as a pair.
            foreach (var part in (string[])["", "-wal"])
                if (File.Exists(path + part)) File.Move(path + part, $"{path}.damaged{part}", overwrite: true);
        }
    }

    void Migrate(string path)
    {
        // The version is the number of migrations already applied, and so the index of the next
        // one. A file at 3 of 5 is copied to "<path>.3", then runs Migrations[3] and Migrations[4]
        // and ends at 5.
        var version = (int)Value<long>("PRAGMA user_version");
        if (version > Migrations.Length) throw new StartObstacleException("$START_MSG_NEWER_HOUSE", path);
        if (version > 0 && version < Migrations.Length) KeepCopy($"{path}.{version}");
        for (; version < Migrations.Length; version++)
        {
            // The tables and the version number are committed together, so a crash leaves the file
            // at a whole version and the next start goes on from there.
            using var step = Begin();
            Execute(Migrations[version]);
            Execute($"PRAGMA user_version = {version + 1}");
            step.Commit();
        }
    }

    void KeepCopy(string path)
    {
        var unfinished = path + ".new";
        File.Delete(unfinished);
        // Writes a complete copy, including what is still in the log. SQLite refuses a target that
        // already has content, hence the deletion above, and refuses to run inside a transaction,
        // so call this before Begin. The rename afterwards means that an interrupted copy never
        // takes the place of the last complete one.
        Execute("VACUUM INTO ?1", unfinished);
        File.Move(unfinished, path, overwrite: true);
    }
}
