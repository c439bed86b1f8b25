using System;
using System.Collections.Generic;

namespace Engine.Models;

/// <summary>
/// A colour as a recipe writes it: a value, or the name of a paint. Of several, such as "#2E4C6D|#F0DFA8", each copy
/// gets one by chance.
/// </summary>
internal readonly record struct Paint(string Text)
{
    public static bool TryParse(string text, out Paint paint)
    {
        paint = new Paint(text);
        return text.Length > 0;
    }
}

/// <summary>Named colours, written as "wall #D9A06B, trim #F2E7D5".</summary>
internal sealed class Paints
{
    public static readonly Paints None = new([]);

    private readonly Dictionary<string, Paint> _paints;

    private Paints(Dictionary<string, Paint> paints) => _paints = paints;

    public static bool TryParse(string text, out Paints paints)
    {
        var found = new Dictionary<string, Paint>();
        paints = new Paints(found);
        foreach (var entry in text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            var parts = entry.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (parts.Length != 2 || !found.TryAdd(parts[0], new Paint(parts[1]))) return false;
        }
        return true;
    }

    public bool TryGet(string name, out Paint paint) => _paints.TryGetValue(name, out paint);
}

/// <summary>Finds the colour of a name in a recipe. Colours from where the model is used replace the model's own.</summary>
internal sealed class BuildScope(Paints own, Action<string, object?> report, Paints? over = null, BuildScope? user = null)
{
    private readonly HashSet<string> _asked = [];

    public Action<string, object?> Report => report;

    /// <summary>The chance, from 0 to 1, chooses among several colours.</summary>
    public Color Resolve(Paint paint, float chance, object part)
    {
        if (paint.Text is not { Length: > 0 } text) return Color.White;
        if (text.Contains('|'))
        {
            var choices = text.Split('|');
            text = choices[Math.Min((int)(chance * choices.Length), choices.Length - 1)];
        }
        if (text[0] == '#')
        {
            if (Color.TryParse(text, out var color)) return color;
            report($"\"{text}\" is no colour such as #3B4A6B", part);
            return Color.White;
        }
        if (over is not null && over.TryGet(text, out var given)) return user!.Resolve(given, chance, part);
        if (own.TryGet(text, out var usual) && _asked.Add(text))
        {
            var color = Resolve(usual, chance, part);
            _asked.Remove(text);
            return color;
        }
        if (Palette.TryGet(text, out var common)) return Resolve(common, chance, part);
        report($"there is no paint \"{text}\"", part);
        return Color.White;
    }
}
