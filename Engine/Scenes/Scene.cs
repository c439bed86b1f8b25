using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>A set of root objects that came together and goes together.</summary>
public sealed class Scene
{
    private readonly List<SceneObject> _roots = [];

    internal Scene(string name, string? parentContext = null)
    {
        Name = name;
        ParentContext = parentContext;
    }

    public string Name { get; }

    /// <summary>The scene whose services this one builds on.</summary>
    public string? ParentContext { get; }

    public bool Loaded { get; internal set; }

    public IReadOnlyList<SceneObject> Roots => _roots;

    public override string ToString() => Name;

    /// <summary>False while the scene is being built and injected: none of its hooks runs before.</summary>
    internal bool Live;

    /// <summary>What the container made for the scene.</summary>
    internal IComposition? Composition;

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

/// <summary>The three calls by which objects reach their services.</summary>
public interface IComposer
{
    /// <summary>Runs installers and injects every component. No hook of the scene has run yet.</summary>
    IComposition? Compose(Scene scene);
}

/// <summary>The services of one scene or object tree.</summary>
public interface IComposition
{
    /// <summary>After the enable hooks, before the start hooks.</summary>
    void Initialise();

    /// <summary>Each frame, after the update hooks.</summary>
    void Tick();

    /// <summary>After the destroy hooks.</summary>
    void Dispose();
}
