using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>
/// A disk cache for things that are slow to make from content, such as rasterised pictures. The key is a hash of all inputs,
/// so an entry is never outdated, and the folder can be deleted at any time.
/// </summary>
public static class BuildCache
{
    private static readonly Dictionary<string, long> FreeBytes = [];

    public static string Folder { get; set; } = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify) is { Length: > 0 } home
            ? home
            : Path.GetTempPath(),
        "EngineCache");

    /// <summary>Makes a key from everything that the result depends on.</summary>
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

    /// <summary>
    /// Returns the cached values. If the entry is missing or damaged, it is made and stored. If the disk can't be written, it
    /// is only made.
    /// </summary>
    /// <param name="megabytes">When the entries of this kind take more, the least recently used ones are deleted.</param>
    public static T[] Get<T>(string kind, string key, Func<T[]> make, int megabytes = 256) where T : unmanaged
    {
        var folder = Path.Combine(Folder, kind);
        var file = Path.Combine(folder, key[..2], key + ".bin");
        try
        {
            if (Read<T>(file) is { } cached) return cached;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
        }
        var made = make();
        try
        {
            var bytes = MemoryMarshal.AsBytes(made.AsSpan());
            MakeRoom(folder, bytes.Length, (long)megabytes << 20);
            Write(file, bytes);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
        }
        return made;
    }

    private static unsafe T[]? Read<T>(string file) where T : unmanaged
    {
        var info = new FileInfo(file);
        if (!info.Exists || info.Length < sizeof(uint) || info.Length > Array.MaxLength) return null;
        // Many file systems don't record reads, so the write time serves as the time of the last use.
        if (DateTime.UtcNow - info.LastWriteTimeUtc > TimeSpan.FromHours(1)) info.LastWriteTimeUtc = DateTime.UtcNow;
        using var stream = info.OpenRead();
        Span<byte> checksum = stackalloc byte[sizeof(uint)];
        stream.ReadExactly(checksum);
        var values = new T[(info.Length - sizeof(uint)) / sizeof(T)];
        var bytes = MemoryMarshal.AsBytes(values.AsSpan());
        stream.ReadExactly(bytes);
        return Checksum(bytes) == MemoryMarshal.Read<uint>(checksum) ? values : null;
    }

    private static void Write(string file, ReadOnlySpan<byte> bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        // Another program may be writing the same entry. Each writes its own file, and the last one wins.
        var draft = $"{file}.{Guid.NewGuid():N}";
        try
        {
            using (var writer = new BinaryWriter(File.Create(draft)))
            {
                writer.Write(Checksum(bytes));
                writer.Write(bytes);
            }
            File.Move(draft, file, true);
        }
        finally
        {
            File.Delete(draft);
        }
    }

    private static void MakeRoom(string folder, long needed, long limit)
    {
        lock (FreeBytes)
        {
            var free = FreeBytes.GetValueOrDefault(folder);
            // Trimming to three quarters leaves room for many writes before the folder has to be listed again.
            if (free < needed) free = limit - Trim(folder, Math.Min(limit * 3 / 4, limit - needed));
            FreeBytes[folder] = free - needed;
        }
    }

    /// <summary>Deletes the oldest files until the rest fits into the limit, and returns the remaining size.</summary>
    private static long Trim(string folder, long limit)
    {
        var kept = 0L;
        foreach (var file in Directory.CreateDirectory(folder).GetFiles("*", SearchOption.AllDirectories).OrderByDescending(file => file.LastWriteTimeUtc))
        {
            if (kept + file.Length <= limit) kept += file.Length;
            else file.Delete();
        }
        return kept;
    }

    private static uint Checksum(ReadOnlySpan<byte> bytes)
    {
        var sum = ~(uint)bytes.Length;
        foreach (var word in MemoryMarshal.Cast<byte, ulong>(bytes)) sum = BitOperations.Crc32C(sum, word);
        foreach (var rest in bytes[(bytes.Length & ~7)..]) sum = BitOperations.Crc32C(sum, rest);
        return sum;
    }
}
