using System;
using System.Collections.Generic;
using System.Linq;

namespace Corvane.Breadcrumbs;

/// <summary>
/// Badges under paths such as "Inventory.Resources.Iron"; each node above counts the active badges below it.
/// A key names one node in the whole tree, the first that was made with it, so a path may start anywhere: "Resources.Iron".
/// </summary>
public class BreadcrumbSystem
{
    private readonly Dictionary<string, BreadcrumbNode> _nodes = [];
    private readonly HashSet<string> _roots = [];
    private readonly List<BreadcrumbNode> _cachedNodes = [];

    public BreadcrumbSystem()
    {
    }

    public BreadcrumbSystem(List<string> activeLeafPaths)
    {
        foreach (var path in activeLeafPaths) Increment(path);
    }

    public event Action? OnLeafValueChanged;

    /// <summary>Switches a badge on and makes its path when there is none. A path through or onto something else does nothing.</summary>
    public void Increment(string? path)
    {
        if (GetOrCreateLeaf(path) is not { Value: 0 } leaf) return;
        leaf.Increment();
        OnLeafValueChanged?.Invoke();
    }

    public void Decrement(string? path)
    {
        if (GetOrCreateLeaf(path) is { } leaf) Disable(leaf);
    }

    /// <summary>Switches off the badge at the path, or all below it.</summary>
    public void DisableUnder(string? path)
    {
        foreach (var leaf in Find(GetKeys(path))?.GetLeaves().ToArray() ?? []) Disable(leaf);
    }

    public int GetValue(string? path) => Find(GetKeys(path))?.Value ?? 0;

    /// <summary>Whole paths, in the order in which the badges were made.</summary>
    public List<string> GetActiveLeafPaths() =>
        _cachedNodes.Where(node => node is { IsLeaf: true, Value: > 0 }).Select(node => node.GetPathUp()).ToList();

    private void Disable(BreadcrumbNode leaf)
    {
        if (leaf.Value < 1) return;
        leaf.Decrement();
        OnLeafValueChanged?.Invoke();
    }

    private BreadcrumbNode? GetOrCreateLeaf(string? path)
    {
        var keys = GetKeys(path);
        if (Find(keys) is not { } node)
        {
            if (!CanCreate(keys)) return null;
            Create(keys);
            node = Find(keys);
        }
        return node is { IsLeaf: true } ? node : null;
    }

    /// <summary>None for a path that can't name a node: one with an empty key, or with a key twice.</summary>
    private static string[] GetKeys(string? path)
    {
        if (string.IsNullOrEmpty(path)) return [];
        var keys = path.Split('.');
        return keys.Contains("") || keys.Distinct().Count() < keys.Length ? [] : keys;
    }

    private BreadcrumbNode? Find(string[] keys)
    {
        if (keys.Length == 0 || (keys.Length == 1 && !_roots.Contains(keys[0]))) return null;
        if (!_nodes.TryGetValue(keys[0], out var node)) return null;
        foreach (var key in keys.Skip(1))
        {
            if (!_nodes.TryGetValue(key, out var child) || child.Parent != node) return null;
            node = child;
        }
        return node;
    }

    /// <summary>Refuses to hang anything below a badge.</summary>
    private bool CanCreate(string[] keys)
    {
        BreadcrumbNode? parent = null;
        foreach (var key in keys.SkipLast(1))
        {
            if (!_nodes.TryGetValue(key, out var node) || (parent is not null && node.Parent != parent)) return true;
            if (node.IsLeaf) return false;
            parent = node;
        }
        return keys.Length > 0;
    }

    /// <summary>Goes on from the last node that exists.</summary>
    private void Create(string[] keys)
    {
        var known = keys.Length == 1 ? 0 : keys.TakeWhile(_nodes.ContainsKey).Count();
        if (known == keys.Length) return;
        var parent = known == 0 ? null : _nodes[keys[known - 1]];
        foreach (var key in keys.Skip(known))
        {
            if (parent is null) _roots.Add(key);
            parent = new BreadcrumbNode(key, parent);
            _nodes.TryAdd(key, parent);
            _cachedNodes.Add(parent);
        }
    }
}
