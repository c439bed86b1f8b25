using System;
using System.Collections.Generic;
using System.Linq;

namespace Corvane.Breadcrumbs;

/// <summary>A badge when nothing hangs below it, else the number of active badges that do.</summary>
public class BreadcrumbNode(string key)
{
    private readonly List<BreadcrumbNode> _nodes = [];
    private List<BreadcrumbNode> _pathUp = [];

    public string Key => key;
    public int Value { get; private set; }
    public bool IsLeaf => _nodes.Count == 0;
    public IReadOnlyList<BreadcrumbNode> Nodes => _nodes;

    /// <summary>Counts in all nodes above, too.</summary>
    public void Increment() => Count(1);

    public void Decrement() => Count(-1);

    /// <summary>Sets the ancestors of a leaf, root first.</summary>
    public void SetPathUp(IEnumerable<BreadcrumbNode> ancestors) => _pathUp = [.. ancestors];

    /// <summary>The whole path of a leaf, from the root.</summary>
    public string GetPathUp() => string.Join('.', _pathUp.Append(this).Select(node => node.Key));

    /// <summary>The parent of the first node below this one that has the key.</summary>
    public BreadcrumbNode? GetNodeInHierarchy(string? childKey)
    {
        foreach (var node in _nodes)
        {
            if (node.Key == childKey) return this;
            if (node.GetNodeInHierarchy(childKey) is { } parent) return parent;
        }
        return null;
    }

    /// <summary>All nodes below this one, each before its own children.</summary>
    public List<BreadcrumbNode> GetSubtree() => [.. _nodes.SelectMany(node => node.GetSubtree().Prepend(node))];

    internal void Add(BreadcrumbNode child) => _nodes.Add(child);

    private void Count(int change)
    {
        Value = Math.Max(Value + change, 0);
        foreach (var node in _pathUp) node.Value = Math.Max(node.Value + change, 0);
    }
}
