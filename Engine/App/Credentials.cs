using System;
using System.IO;
using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>
/// Protects the few texts that must not be read from the preferences, such as tokens. The key belongs to this installation
/// and lies in a file of its own that only the player's account can read.
/// </summary>
public static class Credentials
{
    private const string FileName = "installation.key";
    private const string Mark = "protected:";
    private static byte[] _key = RandomNumberGenerator.GetBytes(32);
    private static string? _file;

    /// <summary>Tells this installation from all others, and says nothing else about it.</summary>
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

    /// <summary>A text that was never protected comes back as it is; one that can't be read any more is empty.</summary>
    public static string Reveal(string text)
    {
        if (!text.StartsWith(Mark, StringComparison.Ordinal)) return text;
        try
        {
            var sealedText = Convert.FromBase64String(text[Mark.Length..]);
            Split(sealedText, out var nonce, out var tag, out var cipher);
            var plain = new byte[cipher.Length];
            using var aes = new AesGcm(_key, AesGcm.TagByteSizes.MaxSize);
            aes.Decrypt(nonce, cipher, tag, plain);
            return Encoding.UTF8.GetString(plain);
        }
        catch (Exception failure) when (failure is FormatException or CryptographicException or ArgumentOutOfRangeException)
        {
            Log.Warning("A protected text of another installation was found, and ignored");
            return "";
        }
    }

    /// <summary>From its next start on the program is a new installation, which can read nothing that this one protected.</summary>
    public static void Forget()
    {
        if (_file is not null) File.Delete(_file);
    }

    /// <summary>Without a folder the key lasts as long as the program.</summary>
    internal static void Open(string? folder)
    {
        _key = RandomNumberGenerator.GetBytes(32);
        _file = folder is null ? null : Path.Combine(folder, FileName);
        if (_file is not { } file) return;
        try
        {
            if (File.Exists(file) && File.ReadAllBytes(file) is { Length: 32 } key) _key = key;
            else Write(file);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{file} can't be used, so nobody stays signed in: {failure.Message}");
        }
    }

    private static void Write(string file)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using var stream = new FileStream(file, options);
        stream.Write(_key);
    }

    private static void Split(Span<byte> text, out Span<byte> nonce, out Span<byte> tag, out Span<byte> cipher)
    {
        nonce = text[..AesGcm.NonceByteSizes.MaxSize];
        tag = text.Slice(nonce.Length, AesGcm.TagByteSizes.MaxSize);
        cipher = text[(nonce.Length + tag.Length)..];
    }
}
