using System;
using System.Collections.Generic;
using System.IO;
using Microsoft.Data.Sqlite;

namespace GameServer.Storage;

/// <summary>
/// The state file. Everything written since the last commit belongs to one transaction, and only one thread uses it.
/// Once committed, state survives the death of the process: the log is in the hands of the operating system.
/// </summary>
sealed class Database : IDisposable
{
    const int Version = 1;

    readonly SqliteConnection _connection;
    readonly Dictionary<string, SqliteCommand> _commands = [];

    public Database(string path)
    {
        CreateFolder(Path.GetDirectoryName(path)!);
        _connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false, DefaultTimeout = 2 }.ToString());
        try
        {
            _connection.Open();
            // An exclusive lock keeps a second server from writing to the same file.
            Execute("PRAGMA locking_mode = EXCLUSIVE");
            Execute("PRAGMA journal_mode = WAL");
            Execute("PRAGMA synchronous = NORMAL");
            CreateTables(path);
        }
        catch (SqliteException e)
        {
            Dispose();
            throw new IOException($"The state file {path} cannot be opened: {e.Message}", e);
        }
    }

    /// <summary>Writes of the open transaction.</summary>
    public int Writes { get; private set; }

    /// <summary>Changes rows; parameters are $1, $2 and so on.</summary>
    public void Write(string sql, params ReadOnlySpan<object?> parameters)
    {
        Begin();
        Bind(sql, parameters).ExecuteNonQuery();
    }

    /// <summary>Adds a row and gives its number.</summary>
    public long Insert(string sql, params ReadOnlySpan<object?> parameters)
    {
        Begin();
        return (long)Bind(sql + " RETURNING rowid", parameters).ExecuteScalar()!;
    }

    public List<T> Read<T>(string sql, Func<SqliteDataReader, T> row, params ReadOnlySpan<object?> parameters)
    {
        using var reader = Bind(sql, parameters).ExecuteReader();
        var rows = new List<T>();
        while (reader.Read()) rows.Add(row(reader));
        return rows;
    }

    public void Commit()
    {
        if (Writes == 0) return;
        Bind("COMMIT", []).ExecuteNonQuery();
        Writes = 0;
    }

    public void Rollback()
    {
        if (Writes == 0) return;
        Writes = 0;
        Execute("ROLLBACK");
    }

    public void Dispose()
    {
        foreach (var command in _commands.Values) command.Dispose();
        _connection.Dispose();
    }

    /// <summary>The file holds the secret that signs tokens, so nobody else may read it.</summary>
    static void CreateFolder(string folder)
    {
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(folder);
        else Directory.CreateDirectory(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }

    void Begin()
    {
        if (Writes == 0) Bind("BEGIN IMMEDIATE", []).ExecuteNonQuery();
        Writes++;
    }

    void CreateTables(string path)
    {
        var version = (long)Bind("PRAGMA user_version", []).ExecuteScalar()!;
        if (version > Version) throw new IOException($"The state file {path} was written by a newer server.");
        if (version == Version) return;
        Execute($"""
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
            """);
    }

    SqliteCommand Bind(string sql, ReadOnlySpan<object?> parameters)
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

    void Execute(string sql)
    {
        using var command = _connection.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }
}
