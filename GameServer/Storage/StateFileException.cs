using System;
using System.IO;
using Microsoft.Data.Sqlite;

namespace GameServer.Storage;

/// <summary>The state file can't be used. The message is written for the player: it names the file and says what to do.</summary>
internal sealed class StateFileException(string message, Exception? cause = null) : IOException(message, cause)
{
    private const int Busy = 5, Locked = 6, Corrupt = 11, Full = 13, NotADatabase = 26;

    /// <summary>Whether the file itself can't be read, so that only a copy of it helps.</summary>
    public bool IsDamage { get; private init; }

    public static StateFileException Damaged(string path, string how, Exception? cause = null) =>
        new($"The saved game {path} is {how}. Restore it from a backup, or move its folder away to start a new game.", cause) { IsDamage = true };

    public static StateFileException From(string path, Exception cause) => (cause as SqliteException)?.SqliteErrorCode switch
    {
        Corrupt or NotADatabase => Damaged(path, "damaged", cause),
        Busy or Locked => new($"The saved game {path} cannot be opened because another program uses it. Close that program and try again.", cause),
        Full => new($"The game cannot be saved to {path} because the disk is full. Free some space and try again.", cause),
        _ => new($"The saved game {path} cannot be read or written. Check that the disk has free space and that you may write there.", cause),
    };
}
