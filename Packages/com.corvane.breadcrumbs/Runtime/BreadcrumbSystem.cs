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
    private readonly List<BreadcrumbNode> _nodes = [];
    private readonly List<BreadcrumbNode> _cachedNodes = [];
    private readonly Dictionary<string, BreadcrumbNode> _firstByKey = [];
    private readonly Dictionary<BreadcrumbNode, BreadcrumbNode> _parents = [];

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
        if (!TryUpdateNodeTree(path) || GetLeaf(path) is not { Value: 0 } leaf) return;
        leaf.Increment();
        OnLeafValueChanged?.Invoke();
    }

    public void Decrement(string? path)
    {
        if (TryUpdateNodeTree(path) && GetLeaf(path) is { } leaf) Disable(leaf);
    }

    /// <summary>Switches off the badge at the path, or all below it.</summary>
    public void DisableUnder(string? path)
    {
        if (GetNodeFromPath(path) is not { } top) return;
        foreach (var leaf in top.IsLeaf ? [top] : top.GetSubtree().FindAll(node => node.IsLeaf)) Disable(leaf);
    }

    public int GetValue(string? path) => GetNodeFromPath(path)?.Value ?? 0;

    /// <summary>Whole paths, in the order in which the badges were made.</summary>
    public List<string> GetActiveLeafPaths() => [.. GetLeaves().Where(leaf => leaf.Value > 0).Select(leaf => leaf.GetPathUp())];

    private void Disable(BreadcrumbNode leaf)
    {
        if (leaf.Value < 1) return;
        leaf.Decrement();
        OnLeafValueChanged?.Invoke();
    }

    /// <summary>Returns an empty list for an invalid path: one with an empty key, or with the same key twice.</summary>
    private static string[] GetKeysFromPath(string? path)
    {
        if (string.IsNullOrEmpty(path)) return [];
        var keys = path.Split('.');
        return keys.Contains("") || keys.Distinct().Count() < keys.Length ? [] : keys;
    }

    private BreadcrumbNode? GetNodeWithKey(string key) => _firstByKey.GetValueOrDefault(key);

    private BreadcrumbNode? GetParent(BreadcrumbNode? node) => node is null ? null : _parents.GetValueOrDefault(node);

    private IEnumerable<BreadcrumbNode> GetLeaves() => _cachedNodes.Where(node => node.IsLeaf);

    private BreadcrumbNode? GetLeaf(string? path) => GetNodeFromPath(path) is { IsLeaf: true } leaf ? leaf : null;

    private BreadcrumbNode? GetNodeFromPath(string? path) =>
        GetKeysFromPath(path) is var keys && PathExists(keys) ? GetNodeWithKey(keys[^1]) : null;

    /// <summary>A single key must be that of a root.</summary>
    private bool PathExists(string[] keys)
    {
        if (keys.Length < 2) return keys is [var only] && _nodes.Exists(root => root.Key == only);
        for (var i = 1; i < keys.Length; i++)
            if (GetNodeWithKey(keys[i - 1]) is not { } parent || GetParent(GetNodeWithKey(keys[i])) != parent) return false;
        return true;
    }

    /// <summary>Makes the path where it is missing; false when that is refused.</summary>
    private bool TryUpdateNodeTree(string? path)
    {
        var keys = GetKeysFromPath(path);
        if (PathExists(keys)) return true;
        if (!CanCreatePath(keys)) return false;
        var created = CreatePath(keys);
        UpdateCachedNodes(created);
        SetPathsUpToLeaves(created);
        return true;
    }

    /// <summary>Returns false if the path would add something below a badge.</summary>
    private bool CanCreatePath(string[] keys)
    {
        BreadcrumbNode? parent = null;
        foreach (var key in keys.SkipLast(1))
        {
            if (GetNodeWithKey(key) is not { } node || (parent is not null && GetParent(node) != parent)) return true;
            if (node.IsLeaf) return false;
            parent = node;
        }
        return keys.Length > 0;
    }

    /// <summary>Adds the missing nodes of a path and returns them.</summary>
    private List<BreadcrumbNode> CreatePath(string[] keys)
    {
        var known = keys.Length == 1 ? 0 : keys.TakeWhile(_firstByKey.ContainsKey).Count();
        var parent = known == 0 ? null : GetNodeWithKey(keys[known - 1]);
        var created = keys.Skip(known).Select(key => new BreadcrumbNode(key)).ToList();
        foreach (var node in created)
        {
            if (parent is null) _nodes.Add(node);
            else
            {
                parent.Add(node);
                _parents.Add(node, parent);
            }
            parent = node;
        }
        return created;
    }

    private void UpdateCachedNodes(List<BreadcrumbNode> created)
    {
        _cachedNodes.AddRange(created);
        foreach (var node in created) _firstByKey.TryAdd(node.Key, node);
    }

    private void SetPathsUpToLeaves(List<BreadcrumbNode> created)
    {
        foreach (var leaf in created.Where(node => node.IsLeaf)) leaf.SetPathUp(GetPathUp(leaf).Reverse());
    }

    /// <summary>The parent first, the root last.</summary>
    private IEnumerable<BreadcrumbNode> GetPathUp(BreadcrumbNode node)
    {
        for (var above = GetParent(node); above is not null; above = GetParent(above)) yield return above;
    }
}
