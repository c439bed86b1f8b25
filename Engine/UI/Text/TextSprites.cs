using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>
/// The sprites that texts can show, by sheet and name. Those of content files such as Sprites/Icon.xml are found
/// automatically, and code can add others.
/// </summary>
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
        if (!Missed.Contains($"{sheet}/{name}") && Content.TryGet<Sprite>($"Sprites/{sheet}/{name}", out sprite))
        {
            Add(sheet, sprite);
            return sprite;
        }
        if (Missed.Add($"{sheet}/{name}")) Log.Warning($"a text asks for the sprite \"{name}\" of the sheet \"{sheet}\", which is unknown");
        return null;
    }

    internal static void Clear()
    {
        Sheets.Clear();
        Missed.Clear();
    }
}
