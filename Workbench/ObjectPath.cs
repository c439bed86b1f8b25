using System;
using System.Linq;
using Engine;

namespace Workbench;

/// <summary>
/// Names an object by the end of its path: "Login/Play". A "*" stands for any objects in between ("Shop/*/Buy"), and
/// "Cell[2]" is the third active child of that name.
/// </summary>
internal static class ObjectPath
{
    public static string Of(Transform at, int depth = int.MaxValue) =>
        at.Parent is null || depth == 1 ? at.Object.Name : $"{Of(at.Parent, depth - 1)}/{at.Object.Name}";

    public static bool Matches(Transform? at, ReadOnlySpan<char> path)
    {
        if (path.IsEmpty) return true;
        if (at is null) return false;
        var cut = path.LastIndexOf('/');
        var name = path[(cut + 1)..];
        var above = path[..Math.Max(cut, 0)];
        return name is "*" ? IsInside(at, above) : HasName(at, name) && Matches(at.Parent, above);
    }

    /// <summary>Whether the object or one of its parents has that path.</summary>
    public static bool IsInside(Transform? at, ReadOnlySpan<char> path) => at is not null && (Matches(at, path) || IsInside(at.Parent, path));

    private static bool HasName(Transform at, ReadOnlySpan<char> name)
    {
        var own = at.Object.Name;
        if (!name.StartsWith(own)) return false;
        if (name.Length == own.Length) return true;
        return name[own.Length..] is ['[', .. var digits, ']'] && int.TryParse(digits, out var index)
            && at.Parent?.Children.Where(child => child.Object.ActiveSelf && child.Object.Name == own).ElementAtOrDefault(index) == at;
    }
}
