using System;
using System.IO;

namespace GameServer.Storage;

/// <summary>A sound copy beside each state file, which takes its place when the file can't be read.</summary>
internal static class StateCopy
{
    public static string PathOf(string stateFile) => stateFile + ".copy";

    /// <summary>What SQLite hasn't moved into the file yet.</summary>
    public static string LogOf(string stateFile) => stateFile + "-wal";

    /// <summary>Renews the copy with what is written to the given path. Until that is complete, the older one stays.</summary>
    public static void Renew(string stateFile, Action<string> write)
    {
        var draft = PathOf(stateFile) + ".new";
        try
        {
            File.Delete(draft);
            write(draft);
            KeepPrivate(draft);
            using (var written = File.OpenWrite(draft)) written.Flush(flushToDisk: true);
            File.Move(draft, PathOf(stateFile), overwrite: true);
        }
        finally
        {
            File.Delete(draft);
        }
    }

    /// <summary>State files hold the secret that signs tokens.</summary>
    public static void KeepPrivate(string file)
    {
        if (!OperatingSystem.IsWindows() && File.Exists(file)) File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite);
    }

    /// <summary>
    /// Puts damaged files aside, so that the next start finds the copy. Nothing is changed before all is kept. Returns what to tell the player.
    /// </summary>
    public static StateFileException Rescue(string stateFile, StateFileException damage)
    {
        var (log, copy) = (LogOf(stateFile), PathOf(stateFile));
        try
        {
            if (!File.Exists(copy)) return damage;
            var kept = Keep(stateFile, log);
            File.Delete(log);
            var time = File.GetLastWriteTime(copy);
            // Moved and not copied, so that a copy that is damaged too is tried only once.
            File.Move(copy, stateFile, overwrite: true);
            return new StateFileException($"The saved game {stateFile} is damaged or missing. What is left of it is kept in {kept}. "
                + $"Start the game again to go on with its copy from {time:yyyy-MM-dd HH:mm}.");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return StateFileException.From(stateFile, e);
        }
    }

    /// <summary>Copies the files into a folder of their own, all or none.</summary>
    private static string Keep(params string[] files)
    {
        var kept = $"{files[0]}.damaged-{DateTime.Now:yyyy-MM-dd-HH-mm-ss}";
        var draft = Directory.CreateDirectory(files[0] + ".damaged").FullName;
        try
        {
            foreach (var file in files)
                if (File.Exists(file)) File.Copy(file, Path.Combine(draft, Path.GetFileName(file)), overwrite: true);
            Directory.Move(draft, kept);
            return kept;
        }
        catch
        {
            Directory.Delete(draft, true);
            throw;
        }
    }
}
