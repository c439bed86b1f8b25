using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>The objects of one file by name, for texts such as "#Door", "#Door/Handle", "#./Handle" and "#../Lamp".</summary>
internal sealed class Scope(ContentFile file)
{
    private readonly Dictionary<string, SceneObject?> _byName = new(StringComparer.Ordinal);

    public ContentFile File => file;

    /// <summary>If a name is used twice, it can't be referred to.</summary>
    public void Add(SceneObject item) => _byName[item.Name] = _byName.ContainsKey(item.Name) ? null : item;

    public SceneObject? Find(string path, SceneObject? self, out string problem)
    {
        var parts = path.Split('/');
        SceneObject? at;
        problem = "";
        if (parts[0] is "." or "..") at = parts[0] == "." ? self : self?.Transform.Parent?.Object;
        else if (_byName.TryGetValue(parts[0], out at) && at is null)
        {
            problem = $"several objects are named \"{parts[0]}\": write a path such as #Parent/{parts[0]}";
            return null;
        }
        if (at is null) problem = $"no object is named \"{parts[0]}\" in this file{Hint(parts[0])}";
        for (var i = 1; at is not null && i < parts.Length; i++)
            at = parts[i] == ".." ? at.Transform.Parent?.Object : FindBelow(at, parts[i], out problem);
        if (at is null && problem.Length == 0) problem = $"\"{path}\" leads above the root";
        return at;
    }

    /// <summary>The object may lie inside a copy, where only a path finds it.</summary>
    private string Hint(string name)
    {
        // The last that holds it stands nearest.
        SceneObject? holder = null;
        foreach (var item in _byName.Values)
            if (item is not null && FindBelow(item, name, out _) is not null) holder = item;
        return holder is null ? Mistakes.Hint(name, _byName.Keys) : $"; did you mean \"{holder.Name}/{name}\"?";
    }

    /// <summary>Follows a path such as "Body/Text" downwards. Without a path it is the object itself.</summary>
    public static SceneObject? FindPath(SceneObject top, string? path, out string problem)
    {
        problem = "";
        foreach (var name in path?.Split('/') ?? [])
        {
            if (FindBelow(top, name, out problem) is not { } next) return null;
            top = next;
        }
        return top;
    }

    /// <summary>The nearest object of that name below another, level by level.</summary>
    public static SceneObject? FindBelow(SceneObject top, string name, out string problem)
    {
        problem = "";
        var level = new List<SceneObject> { top };
        while (level.Count > 0)
        {
            var next = new List<SceneObject>();
            SceneObject? found = null;
            foreach (var item in level)
            {
                foreach (var child in item.Transform.Children)
                {
                    next.Add(child.Object);
                    if (child.Object.Name != name) continue;
                    if (found is not null)
                    {
                        problem = $"several objects below \"{top.Name}\" are named \"{name}\"";
                        return null;
                    }
                    found = child.Object;
                }
            }
            if (found is not null) return found;
            level = next;
        }
        problem = $"nothing below \"{top.Name}\" is named \"{name}\"";
        return null;
    }
}
