using System;
using System.Collections.Generic;

namespace Corvane.Breadcrumbs;

/// <summary>A badge when nothing hangs below it, else the number of active badges that do.</summary>
internal sealed class BreadcrumbNode
{
    private readonly List<BreadcrumbNode> _nodes = [];

    public BreadcrumbNode(string key, BreadcrumbNode? parent)
    {
        Key = key;
        Parent = parent;
        parent?._nodes.Add(this);
    }

    public string Key { get; }
    public BreadcrumbNode? Parent { get; }
    public int Value { get; private set; }
    public bool IsLeaf => _nodes.Count == 0;

    /// <summary>Counts in all nodes above, too.</summary>
    public void Increment()
    {
        for (var node = this; node is not null; node = node.Parent) node.Value++;
    }

    public void Decrement()
    {
        for (var node = this; node is not null; node = node.Parent) node.Value = Math.Max(node.Value - 1, 0);
    }

    /// <summary>The badges below, or the node itself when it is one.</summary>
    public IEnumerable<BreadcrumbNode> GetLeaves()
    {
        if (IsLeaf) yield return this;
        foreach (var node in _nodes)
            foreach (var leaf in node.GetLeaves()) yield return leaf;
    }

    /// <summary>The whole path from the root.</summary>
    public string GetPathUp() => Parent is null ? Key : $"{Parent.GetPathUp()}.{Key}";
}
