using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>Root objects that are loaded and unloaded together.</summary>
public sealed class Scene
{
    private readonly List<SceneObject> _roots = [];

    internal Scene(string name, string? parentContext = null)
    {
        Name = name;
        ParentContext = parentContext;
    }

    public string Name { get; }

    /// <summary>The name of the scene whose services this one can use.</summary>
    public string? ParentContext { get; }

    /// <summary>The scene's services. Null if it has neither installers nor a parent context.</summary>
    public Container? Container { get; internal set; }

    /// <summary>True once all its start hooks have run.</summary>
    public bool Loaded { get; internal set; }

    public IReadOnlyList<SceneObject> Roots => _roots;

    /// <summary>Returns every component of a class or interface, including inactive ones.</summary>
    public List<T> GetAll<T>() where T : class
    {
        var found = new List<T>();
        foreach (var root in _roots) root.GetAllInChildren(found);
        return found;
    }

    public override string ToString() => Name;

    /// <summary>False while the scene is being built and injected. Its hooks run only after that.</summary>
    internal bool Live;

    /// <summary>The reason why its services couldn't start, or null.</summary>
    internal Exception? Failure;

    internal void Adopt(SceneObject root)
    {
        if (root.OwnScene == this) return;
        root.OwnScene?._roots.Remove(root);
        root.OwnScene = this;
        _roots.Add(root);
    }

    internal void Release(SceneObject root)
    {
        if (root.OwnScene != this) return;
        _roots.Remove(root);
        root.OwnScene = null;
    }

    internal int IndexOf(SceneObject root) => _roots.IndexOf(root);

    internal void Move(SceneObject root, int index)
    {
        _roots.Remove(root);
        _roots.Insert(Math.Clamp(index, 0, _roots.Count), root);
    }
}
