using System;
using System.IO;

namespace Desktop;

/// <summary>The folder that one game is kept in. While a program has it open, no second copy can play the same game.</summary>
internal sealed class GameFolder : IDisposable
{
    private const string LockName = "running";
    private const string TemporaryPrefix = "tarnwick-saved-";

    private readonly FileStream _lock;

    public GameFolder(string path)
    {
        try
        {
            Path = Directory.CreateDirectory(path).FullName;
            // The file itself says nothing. The system lets go of it however the program ends.
            _lock = new FileStream(System.IO.Path.Combine(Path, LockName), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            throw new IOException(IsTaken(failure)
                ? "This game is open already. Go on in its window, or close that first."
                : $"The game can't be saved in {path}. Check that you may write there and that the disk has free space.", failure);
        }
    }

    public string Path { get; }

    /// <summary>The usual one, for whoever starts the game without naming a folder.</summary>
    public static string Usual => System.IO.Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), DesktopGame.Title);

    /// <summary>A folder for a game that isn't kept. It deletes those of earlier programs that had no time for it.</summary>
    public static string CreateTemporary()
    {
        foreach (var left in Directory.GetDirectories(System.IO.Path.GetTempPath(), TemporaryPrefix + "*"))
            try
            {
                new GameFolder(left).Dispose();
                Directory.Delete(left, true);
            }
            catch (Exception inUse) when (inUse is IOException or UnauthorizedAccessException)
            {
                // Somebody plays there.
            }
        return Directory.CreateTempSubdirectory(TemporaryPrefix).FullName;
    }

    public void Dispose() => _lock.Dispose();

    /// <summary>A sharing violation of Windows, and the refused lock of Linux and macOS.</summary>
    private static bool IsTaken(Exception failure) => (failure.HResult & 0xFFFF) is 32 or 11 or 35;
}
