using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>The names of the 32 layers on which objects lie. The game's content gives them.</summary>
public static class Layers
{
    public const int Count = 32;

    private static readonly string[] Known = new string[Count];

    static Layers() => Reset();

    public static IEnumerable<string> Names => Array.FindAll(Known, static name => name.Length > 0);

    public static string NameOf(int layer) => Known[layer];

    public static void SetName(int layer, string name) => Known[layer] = name;

    /// <summary>By name or number.</summary>
    public static bool TryFind(string name, out int layer)
    {
        layer = name.Length == 0 ? -1 : Array.IndexOf(Known, name);
        return layer >= 0 || (int.TryParse(name, out layer) && layer is >= 0 and < Count);
    }

    internal static void Reset()
    {
        Array.Fill(Known, "");
        Known[0] = "Default";
    }
}

/// <summary>A set of layers: which objects a camera sees, a ray hits or a collider touches.</summary>
public readonly record struct LayerMask(int Value)
{
    public static readonly LayerMask Everything = new(-1);
    public static readonly LayerMask Nothing = new(0);

    public static LayerMask Of(int layer) => new(1 << layer);

    public bool Contains(int layer) => (Value & (1 << layer)) != 0;

    public static implicit operator int(LayerMask mask) => mask.Value;

    public static implicit operator LayerMask(int value) => new(value);

    /// <summary>Reads names with commas between them, "Everything" or "Nothing".</summary>
    public static bool TryParse(string text, out LayerMask mask)
    {
        mask = text == "Everything" ? Everything : Nothing;
        if (text is "Everything" or "Nothing") return true;
        foreach (var part in text.Split(',', StringSplitOptions.TrimEntries))
        {
            if (!Layers.TryFind(part, out var layer)) return false;
            mask = new LayerMask(mask.Value | 1 << layer);
        }
        return true;
    }
}
