using System;
using System.Collections.Generic;
using System.IO;
using Microsoft.Data.Sqlite;

namespace GameServer.Storage;

/// <summary>
/// The state file. Everything written since the last commit belongs to one transaction, and only one thread uses it.
/// Once committed, state survives the death of the process: the log is in the hands of the operating system.
/// </summary>
internal sealed class Database : IDisposable
{
    private const int Version = 1;

    /// <summary>SQLite's option to leave the log as it is when the connection closes.</summary>
    private const int NoCheckpointOnClose = 1006;

    private const int MillisecondsPerCopy = 10 * 60 * 1000;

    private readonly string _path;
    private readonly SqliteConnection _connection;
    private readonly Dictionary<string, SqliteCommand> _commands = [];
    private long _nextCopy = Environment.TickCount64;

    public Database(string path)
    {
        _path = path;
        _connection = Connect(path);
        try
        {
            Open();
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            Dispose();
            var failure = e as StateFileException ?? StateFileException.From(path, e);
            throw failure.IsDamage ? StateCopy.Rescue(path, failure) : failure;
        }
    }

    /// <summary>Writes of the open transaction.</summary>
    public int Writes { get; private set; }

    /// <summary>Whether nothing was committed since the files were last tidied.</summary>
    public bool IsTidy { get; private set; }

    /// <summary>Changes rows; parameters are $1, $2 and so on.</summary>
    public void Write(string sql, params ReadOnlySpan<object?> parameters)
    {
        Begin();
        Run(sql, parameters);
    }

    /// <summary>Adds a row and returns its number.</summary>
    public long Insert(string sql, params ReadOnlySpan<object?> parameters)
    {
        Begin();
        return Read(sql + " RETURNING rowid", row => row.GetInt64(0), parameters)[0];
    }

    public List<T> Read<T>(string sql, Func<SqliteDataReader, T> row, params ReadOnlySpan<object?> parameters)
    {
        try
        {
            using var reader = Bind(sql, parameters).ExecuteReader();
            var rows = new List<T>();
            while (reader.Read()) rows.Add(row(reader));
            return rows;
        }
        catch (SqliteException e)
        {
            throw StateFileException.From(_path, e);
        }
    }

    public void Commit()
    {
        if (Writes == 0) return;
        Run("COMMIT", []);
        Writes = 0;
        IsTidy = false;
    }

    public void Rollback()
    {
        if (Writes == 0) return;
        Writes = 0;
        // SQLite rolls back by itself after some errors, such as a full disk.
        if (SQLitePCL.raw.sqlite3_get_autocommit(_connection.Handle) == 0) Run("ROLLBACK", []);
    }

    /// <summary>
    /// For moments without calls, since the disk takes some milliseconds: moves the log's entries into the file, so that little is
    /// lost with a damaged log, and renews the copy from time to time.
    /// </summary>
    public void Tidy()
    {
        // If the disk is full, this waits for the next commit.
        IsTidy = true;
        Run("PRAGMA wal_checkpoint", []);
        // Any write starts the log anew. Its file stays as long as it is, so that saving goes on for a while on a full disk.
        Run($"PRAGMA user_version = {Version}", []);
        if (Environment.TickCount64 < _nextCopy) return;
        _nextCopy = Environment.TickCount64 + MillisecondsPerCopy;
        StateCopy.Renew(_path, draft => Run("VACUUM INTO $1", [draft]));
    }

    public void Dispose()
    {
        foreach (var command in _commands.Values) command.Dispose();
        _connection.Dispose();
    }

    private static SqliteConnection Connect(string path) =>
        new(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false, DefaultTimeout = 2 }.ToString());

    private void Open()
    {
        var log = StateCopy.LogOf(_path);
        if (!File.Exists(_path) && (File.Exists(log) || File.Exists(StateCopy.PathOf(_path)))) throw StateFileException.Damaged(_path, "missing");
        if (!File.Exists(_path)) Create(_path);
        // SQLite would take an empty file for a new database, and delete its log.
        if (new FileInfo(_path).Length == 0) throw StateFileException.Damaged(_path, "empty");
        StateCopy.KeepPrivate(_path);
        // A new log inherits the file's permissions.
        StateCopy.KeepPrivate(log);

        _connection.Open();
        // Until all is checked, the files stay as they are.
        LeaveLogOnClose(true);
        // An exclusive lock keeps a second server from writing to the same file.
        Run("PRAGMA locking_mode = EXCLUSIVE", []);
        var version = Read("PRAGMA user_version", row => row.GetInt64(0))[0];
        if (version == 0) throw StateFileException.Damaged(_path, "empty");
        if (version > Version) throw new StateFileException($"The saved game {_path} was written by a newer version. Update the game to play it.");
        if (!IsSound()) throw StateFileException.Damaged(_path, "damaged");
        LeaveLogOnClose(false);
        Run("PRAGMA journal_mode = WAL", []);
        Run("PRAGMA synchronous = NORMAL", []);
    }

    private bool IsSound() => Read("PRAGMA quick_check(1)", row => row.GetString(0))[0] == "ok"
        && Read("SELECT 1 FROM documents WHERE NOT json_valid(CAST(json AS TEXT)) LIMIT 1", row => row.GetInt64(0)).Count == 0;

    private void LeaveLogOnClose(bool leave) => SQLitePCL.raw.sqlite3_db_config(_connection.Handle, NoCheckpointOnClose, leave ? 1 : 0, out _);

    private void Begin()
    {
        if (Writes == 0) Run("BEGIN IMMEDIATE", []);
        Writes++;
    }

    /// <summary>The file gets its name only when it is complete, so an empty one always means that something was lost.</summary>
    private static void Create(string path)
    {
        var folder = Path.GetDirectoryName(Path.GetFullPath(path))!;
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(folder);
        else Directory.CreateDirectory(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        var draft = path + ".new";
        File.Delete(draft);
        CreateTables(draft);
        File.Move(draft, path);
    }

    private static void CreateTables(string path)
    {
        using var connection = Connect(path);
        connection.Open();
        using var command = connection.CreateCommand();
        // It returns a row. In one command with the rest, it would hide the errors of what follows, such as a full disk.
        command.CommandText = "PRAGMA journal_mode = OFF";
        command.ExecuteNonQuery();
        command.CommandText = $"""
            BEGIN;
            CREATE TABLE settings (name TEXT PRIMARY KEY, value BLOB NOT NULL) WITHOUT ROWID;
            CREATE TABLE players (id TEXT PRIMARY KEY, name TEXT NOT NULL, created_at INTEGER NOT NULL, banned INTEGER NOT NULL DEFAULT 0,
                google_id TEXT UNIQUE, game_center_id TEXT UNIQUE) WITHOUT ROWID;
            CREATE TABLE devices (id TEXT PRIMARY KEY, player TEXT NOT NULL) WITHOUT ROWID;
            CREATE INDEX devices_of_player ON devices (player);
            CREATE TABLE sessions (id TEXT PRIMARY KEY, player TEXT NOT NULL, device TEXT NOT NULL, version TEXT NOT NULL,
                test_group TEXT NOT NULL, expires_at INTEGER NOT NULL) WITHOUT ROWID;
            CREATE TABLE documents (player TEXT NOT NULL, name TEXT NOT NULL, json BLOB NOT NULL);
            CREATE UNIQUE INDEX documents_of_player ON documents (player, name);
            CREATE TABLE replies (player TEXT NOT NULL, place INTEGER NOT NULL, request TEXT NOT NULL, procedure TEXT NOT NULL, reply BLOB NOT NULL);
            CREATE INDEX replies_of_player ON replies (player);
            PRAGMA user_version = {Version};
            COMMIT;
            """;
        command.ExecuteNonQuery();
    }

    private void Run(string sql, ReadOnlySpan<object?> parameters)
    {
        try
        {
            Bind(sql, parameters).ExecuteNonQuery();
        }
        catch (SqliteException e)
        {
            throw StateFileException.From(_path, e);
        }
    }

    private SqliteCommand Bind(string sql, ReadOnlySpan<object?> parameters)
    {
        if (!_commands.TryGetValue(sql, out var command))
        {
            command = _connection.CreateCommand();
            command.CommandText = sql;
            for (var i = 1; i <= parameters.Length; i++) command.Parameters.Add(new SqliteParameter { ParameterName = $"${i}" });
            _commands.Add(sql, command);
        }
        for (var i = 0; i < parameters.Length; i++) command.Parameters[i].Value = parameters[i] ?? DBNull.Value;
        return command;
    }
}
