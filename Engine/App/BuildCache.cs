using System;
using System.IO;
using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>
/// Keeps what is heavy to make out of content, such as drawn pictures, between runs. What went into a thing is its key,
/// so nothing in here is ever outdated, and the folder can be deleted at any time.
/// </summary>
public static class BuildCache
{
    public static string Folder { get; set; } = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify) is { Length: > 0 } home
            ? home
            : Path.GetTempPath(),
        "EngineCache");

    /// <summary>A key from everything that the result depends on.</summary>
    public static string Key(params ReadOnlySpan<string> parts)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var part in parts)
        {
            hash.AppendData(Encoding.UTF8.GetBytes(part));
            hash.AppendData([0]);
        }
        return Convert.ToHexStringLower(hash.GetHashAndReset().AsSpan(0, 16));
    }

    /// <summary>What was kept under the key; else it is made and kept. A disk that can't be written only costs time.</summary>
    public static byte[] Get(string kind, string key, Func<byte[]> make)
    {
        var folder = Path.Combine(Folder, kind, key[..2]);
        var file = Path.Combine(folder, key);
        try
        {
            if (File.Exists(file)) return File.ReadAllBytes(file);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
        }
        var made = make();
        try
        {
            Directory.CreateDirectory(folder);
            // Another program may write the same thing now: each writes its own file and the last one wins.
            var draft = $"{file}.{Guid.NewGuid():N}";
            File.WriteAllBytes(draft, made);
            File.Move(draft, file, true);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
        }
        return made;
    }
}
