using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>A fault in a content file: where it is and what was expected there.</summary>
public sealed record Mistake(string File, int Line, string Element, string Text)
{
    public override string ToString() => Element.Length > 0 ? $"{File}:{Line}: <{Element}> {Text}" : $"{File}:{Line}: {Text}";
}

/// <summary>Loading never stops at a mistake: each is logged, and all are kept for whoever checks the content.</summary>
public static class Mistakes
{
    private static readonly List<Mistake> Found = [];
    private static readonly HashSet<Mistake> Known = [];

    // Where nested values and assets were written, for checks that run after reading.
    private static readonly ConditionalWeakTable<object, Place> Places = [];

    public static IReadOnlyList<Mistake> All => Found;

    internal static void Add(ContentFile file, XObject at, string text)
    {
        var element = at as XElement ?? at.Parent;
        var name = element?.Name.LocalName ?? "";
        Add(new Mistake(file.ShownPath, LineOf(at), at is XAttribute attribute ? $"{name} {attribute.Name.LocalName}" : name, text));
    }

    internal static void Add(Place? place, string text)
    {
        if (place is null) Log.Error(text);
        else if (place.Element is null) Add(new Mistake(place.File.ShownPath, 0, "", text));
        else Add(place.File, place.Element, text);
    }

    /// <summary>The same fault of a template shows once, however often the template is used.</summary>
    internal static void Add(Mistake mistake)
    {
        if (!Known.Add(mistake)) return;
        Found.Add(mistake);
        Log.Mistake(mistake.ToString());
    }

    internal static void Remember(object thing, ContentFile file, XElement? element)
    {
        if (!thing.GetType().IsValueType) Places.AddOrUpdate(thing, new Place(file, element));
    }

    internal static Place? PlaceOf(object? thing) => thing is not null && Places.TryGetValue(thing, out var place) ? place : null;

    internal static void Clear()
    {
        Found.Clear();
        Known.Clear();
        Places.Clear();
    }

    /// <summary>The nearest of some names, as a hint behind a misspelt one.</summary>
    internal static string Hint(string wrong, IEnumerable<string> names) =>
        Nearest(wrong, names) is { Length: > 0 } name ? $"; did you mean \"{name}\"?" : "";

    /// <summary>The hint, followed by a sentence that tells all the choices.</summary>
    internal static string Hint(string wrong, IEnumerable<string> names, string choices) =>
        Hint(wrong, names) is { Length: > 0 } hint ? $"{hint} {choices}" : $". {choices}";

    internal static string Nearest(string wrong, IEnumerable<string> names)
    {
        var best = "";
        var least = Math.Max(2, wrong.Length / 4) + 1;
        foreach (var name in names)
        {
            if (Math.Abs(name.Length - wrong.Length) >= least) continue;
            var distance = Distance(wrong, name);
            if (distance < least) (best, least) = (name, distance);
        }
        return best;
    }

    private static int LineOf(IXmlLineInfo info) => info.HasLineInfo() ? info.LineNumber : 0;

    private static int Distance(string a, string b)
    {
        var row = new int[b.Length + 1];
        for (var j = 0; j <= b.Length; j++) row[j] = j;
        for (var i = 1; i <= a.Length; i++)
        {
            var corner = row[0];
            row[0] = i;
            for (var j = 1; j <= b.Length; j++)
            {
                var same = char.ToLowerInvariant(a[i - 1]) == char.ToLowerInvariant(b[j - 1]) ? 0 : 1;
                (corner, row[j]) = (row[j], Math.Min(corner + same, Math.Min(row[j], row[j - 1]) + 1));
            }
        }
        return row[b.Length];
    }

    internal sealed record Place(ContentFile File, XElement? Element);
}
