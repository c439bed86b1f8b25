/*
 * Wraps the engine's preferences in typed reads and writes. A bool is stored as the number 1 or 0
 * and a long as text, so a key has to be read as the type it was written with. The TryGet methods
 * report whether the key exists, and the Set methods and Delete save straight away.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Engine;

namespace Tarnwick.Core.Registries;

/// <summary>What the game remembers on this device. Every change is on disk when the call returns.</summary>
public static class Registry
{
    public static bool Contains(string id) => Preferences.Has(id);

    public static bool TryGet(string id, [NotNullWhen(true)] out string? value)
    {
        value = Contains(id) ? Preferences.GetText(id) : null;
        return value is not null;
    }

    public static bool TryGet(string id, out bool value)
    {
        // Only a stored 1 reads as true. For a missing key the return value is false, and the
        // value handed out means nothing.
        value = Preferences.GetInt(id) == 1;
        return Contains(id);
    }

    public static bool TryGet(string id, out int value)
    {
        value = Preferences.GetInt(id);
        return Contains(id);
    }

    public static bool TryGet(string id, out float value)
    {
        value = Preferences.GetFloat(id);
        return Contains(id);
    }

    /// <summary>
    /// A missing key equals neither true nor false, so this differs from negating the opposite
    /// question.
    /// </summary>
    public static bool Equals(string id, bool value) => Contains(id) && Preferences.GetInt(id) == (value ? 1 : 0);

    /// <summary>
    /// Compares with what the long overload of Set wrote. The key is checked first, because Parse
    /// throws on text that isn't a number.
    /// </summary>
    public static bool Equals(string id, long value) =>
        Contains(id) && long.Parse(Preferences.GetText(id), CultureInfo.InvariantCulture) == value;

    public static void Set(string id, string value)
    {
        Preferences.Set(id, value);
        Preferences.Save();
    }

    public static void Set(string id, bool value) => Set(id, value ? 1 : 0);

    public static void Set(string id, int value)
    {
        Preferences.Set(id, value);
        Preferences.Save();
    }

    public static void Set(string id, float value)
    {
        Preferences.Set(id, value);
        Preferences.Save();
    }

    /// <summary>Kept as text, since the store has no numbers of this size.</summary>
    public static void Set(string id, long value) => Set(id, value.ToString(CultureInfo.InvariantCulture));

    public static void Delete(string id)
    {
        Preferences.Delete(id);
        Preferences.Save();
    }
}
