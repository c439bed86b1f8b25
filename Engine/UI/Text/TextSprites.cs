using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>The sheets of sprites that texts may show, by name.</summary>
public static class TextSprites
{
    private static readonly Dictionary<string, Dictionary<string, Sprite>> Sheets = new(StringComparer.OrdinalIgnoreCase);
    private static readonly HashSet<string> Missed = new(StringComparer.OrdinalIgnoreCase);

    public static void Add(string sheet, Sprite sprite)
    {
        if (!Sheets.TryGetValue(sheet, out var sprites)) Sheets.Add(sheet, sprites = new Dictionary<string, Sprite>(StringComparer.OrdinalIgnoreCase));
        sprites[sprite.Name] = sprite;
    }

    internal static Sprite? Find(string sheet, string name)
    {
        // A sprite's name begins with that of its sheet.
        if (sheet.Length == 0 && name.LastIndexOf('_') is > 0 and var cut) sheet = name[..cut];
        if (name.Length == 0) name = sheet;
        if (Sheets.TryGetValue(sheet, out var sprites) && sprites.TryGetValue(name, out var sprite)) return sprite;
        if (Missed.Add($"{sheet}/{name}")) Log.Warning($"a text asks for the sprite \"{name}\" of the sheet \"{sheet}\", which is unknown");
        return null;
    }

    internal static void Clear()
    {
        Sheets.Clear();
        Missed.Clear();
    }
}
