/*
 * Keeps the token secret and the clock's state as named rows of the settings table, written in the
 * database's open transaction.
 */
using System;
using System.Linq;
using System.Security.Cryptography;
using GameServer.Core;

namespace GameServer.Storage;

/// <summary>What belongs to the state file as a whole.</summary>
internal sealed class FileSettings(Database database)
{
    /// <summary>Signs the tokens of this file's players.</summary>
    public byte[] Secret()
    {
        // Only a file without a secret gets a new one, since replacing it would invalidate the
        // tokens signed before.
        if (Read("secret", row => (byte[])row) is { } known) return known;
        var secret = RandomNumberGenerator.GetBytes(32);
        Write("secret", secret);
        return secret;
    }

    /// <summary>
    /// If a row is missing, Read returns 0, so the clock gets tick 0 and no lead.
    /// </summary>
    public void RestoreTime(Clock clock) =>
        clock.GoOnFrom((new DateTime(Read("time", row => (long)row), DateTimeKind.Utc), new TimeSpan(Read("time_lead", row => (long)row))));

    /// <summary>
    /// One statement stores both values, so that they always belong together.
    /// </summary>
    public void SaveTime(Clock clock) => database.Write("INSERT OR REPLACE INTO settings (name, value) VALUES ('time', $1), ('time_lead', $2)",
        clock.State.Latest.Ticks, clock.State.Lead.Ticks);

    private T? Read<T>(string name, Func<object, T> convert) =>
        database.Read("SELECT value FROM settings WHERE name = $1", row => convert(row[0]), name).FirstOrDefault();

    private void Write(string name, object value) => database.Write("INSERT OR REPLACE INTO settings (name, value) VALUES ($1, $2)", name, value);
}
