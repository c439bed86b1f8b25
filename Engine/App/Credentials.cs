using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>
/// Encrypts secrets, such as tokens, before they are stored in the preferences. The key belongs to this installation. It is
/// in a file of its own that only the player's user account can read.
/// </summary>
public static class Credentials
{
    private const string FileName = "installation.key";
    private const string Mark = "protected:";
    private static byte[] _key = RandomNumberGenerator.GetBytes(32);
    private static string? _file;

    /// <summary>A random id of this installation.</summary>
    public static string InstallationId => new Guid(HMACSHA256.HashData(_key, "installation"u8).AsSpan(0, 16)).ToString();

    public static string Protect(string text)
    {
        var plain = Encoding.UTF8.GetBytes(text);
        var sealedText = new byte[AesGcm.NonceByteSizes.MaxSize + AesGcm.TagByteSizes.MaxSize + plain.Length];
        Split(sealedText, out var nonce, out var tag, out var cipher);
        RandomNumberGenerator.Fill(nonce);
        using var aes = new AesGcm(_key, AesGcm.TagByteSizes.MaxSize);
        aes.Encrypt(nonce, plain, cipher, tag);
        return Mark + Convert.ToBase64String(sealedText);
    }

    /// <summary>
    /// Decrypts a text. One that was never encrypted is returned unchanged, and for one that can't be decrypted any more the
    /// result is empty.
    /// </summary>
    public static string Reveal(string text)
    {
        if (!text.StartsWith(Mark, StringComparison.Ordinal)) return text;
        if (Decrypt(text, _key) is { } plain) return plain;
        Log.Warning("A protected text of another installation was found, and ignored");
        return "";
    }

    /// <summary>Deletes the key. From its next start on, the program is a new installation, which can't read what this one has encrypted.</summary>
    public static void Forget()
    {
        if (_file is not null)
        {
            File.Delete(CopyOf(_file));
            File.Delete(_file);
        }
        // From here on, nothing that is encrypted with the old key may be saved, because the next start won't have that key.
        Preferences.Open(null);
    }

    /// <summary>
    /// Loads the key, or creates it on the first start. Accounts depend on the key, so it has a copy, and one that is lost together
    /// with its copy is never replaced: the exception tells the player what to do. Without a folder the key lasts as long as the program.
    /// </summary>
    internal static void Open(string? folder)
    {
        _key = RandomNumberGenerator.GetBytes(32);
        _file = folder is null ? null : Path.Combine(folder, FileName);
        if (_file is not { } file) return;
        var stored = Preferences.Texts.Where(text => text.StartsWith(Mark, StringComparison.Ordinal)).ToList();
        try
        {
            var copy = CopyOf(file);
            var keys = Array.ConvertAll([file, copy], one => File.Exists(one) ? File.ReadAllBytes(one) : null);
            if (stored.Count == 0 && keys is [null, null]) Write(file);
            else _key = Array.Find(keys, key => Fits(key, stored)) ?? throw Lost(file, keys[0] is null ? "missing" : "damaged");
            if (_key == keys[1]) Restore(file);
            else if (!Fits(keys[1], stored)) Restore(copy);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            throw new IOException($"The key {file} cannot be read or written. Check that the disk has free space and that you may write there.", failure);
        }
    }

    private static string CopyOf(string file) => file + ".copy";

    /// <summary>Writes the file or the copy anew from the other. One is enough to start with, even if the disk is full.</summary>
    private static void Restore(string file)
    {
        try
        {
            Write(file);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{file} can't be written: {failure.Message}");
        }
    }

    private static bool Fits(byte[]? key, List<string> stored) =>
        key is { Length: 32 } && (stored.Count == 0 || stored.Exists(text => Decrypt(text, key) is not null));

    private static InvalidDataException Lost(string file, string how) =>
        new($"The key to your saved game, {file}, is {how}. Restore it from a backup, or move its folder away. Then only your settings start anew.");

    private static void Write(string file)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        // A write that fails halfway must not leave a damaged key behind.
        var draft = file + ".new";
        using (var stream = new FileStream(draft, options))
        {
            stream.Write(_key);
            stream.Flush(flushToDisk: true);
        }
        File.Move(draft, file, overwrite: true);
    }

    private static string? Decrypt(string text, byte[] key)
    {
        try
        {
            var sealedText = Convert.FromBase64String(text[Mark.Length..]);
            Split(sealedText, out var nonce, out var tag, out var cipher);
            var plain = new byte[cipher.Length];
            using var aes = new AesGcm(key, AesGcm.TagByteSizes.MaxSize);
            aes.Decrypt(nonce, cipher, tag, plain);
            return Encoding.UTF8.GetString(plain);
        }
        catch (Exception failure) when (failure is FormatException or CryptographicException or ArgumentOutOfRangeException)
        {
            return null;
        }
    }

    private static void Split(Span<byte> text, out Span<byte> nonce, out Span<byte> tag, out Span<byte> cipher)
    {
        nonce = text[..AesGcm.NonceByteSizes.MaxSize];
        tag = text.Slice(nonce.Length, AesGcm.TagByteSizes.MaxSize);
        cipher = text[(nonce.Length + tag.Length)..];
    }
}
