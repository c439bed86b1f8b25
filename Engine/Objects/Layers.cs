using System;

namespace Engine;

/// <summary>The names of the 32 layers. The game names its own ones before it loads content.</summary>
public static class Layers
{
    public const int Count = 32;

    private static readonly string[] Names = Build();

    public static void SetName(int layer, string name) => Names[layer] = name;

    /// <summary>-1 when no layer has the name.</summary>
    public static int Find(string name) => name.Length == 0 ? -1 : Array.IndexOf(Names, name);

    /// <summary>By name or number, as content files write it.</summary>
    public static bool TryFind(string text, out int layer)
    {
        layer = Find(text);
        return layer >= 0 || (int.TryParse(text, out layer) && layer is >= 0 and < Count);
    }

    internal static string[] Known => Array.FindAll(Names, static name => name.Length > 0);

    private static string[] Build()
    {
        var names = new string[Count];
        Array.Fill(names, "");
        names[0] = "Default";
        return names;
    }
}

/// <summary>A set of layers, one bit for each.</summary>
public readonly record struct LayerMask(uint Bits)
{
    public static readonly LayerMask None = new(0);
    public static readonly LayerMask All = new(uint.MaxValue);

    public static LayerMask Of(int layer) => new(1u << layer);

    /// <summary>Names with blanks or commas between them, such as "Ground Obstacles".</summary>
    public static LayerMask Of(string names) =>
        TryParse(names, out var mask, out var unknown) ? mask : throw new ArgumentException($"no layer is called \"{unknown}\"");

    public static bool TryParse(string names, out LayerMask mask) => TryParse(names, out mask, out _);

    public static bool TryParse(string names, out LayerMask mask, out string unknown)
    {
        mask = names == nameof(All) ? All : None;
        unknown = "";
        if (names is nameof(All) or nameof(None)) return true;
        foreach (var name in names.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries))
        {
            if (Layers.TryFind(name, out var layer)) mask |= Of(layer);
            else unknown = name;
        }
        return unknown.Length == 0;
    }

    public bool Has(int layer) => (Bits >> layer & 1) != 0;

    public static implicit operator LayerMask(int bits) => new((uint)bits);

    public static implicit operator int(LayerMask mask) => (int)mask.Bits;

    public static LayerMask operator |(LayerMask a, LayerMask b) => new(a.Bits | b.Bits);

    public static LayerMask operator &(LayerMask a, LayerMask b) => new(a.Bits & b.Bits);

    public static LayerMask operator ~(LayerMask a) => new(~a.Bits);
}
