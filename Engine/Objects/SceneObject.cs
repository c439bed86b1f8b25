using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>A node in a scene's tree. It has a name, a transform and a list of components.</summary>
public sealed class SceneObject : EngineObject
{
    private readonly List<Component> _components = [];
    private bool _activeSelf = true;

    /// <summary>Creates an empty, active object below the parent, or as a root of the active scene.</summary>
    public SceneObject(string name, Transform? parent = null, bool rect = false)
        : this(name, rect)
    {
        if (parent is not null) Transform.SetParent(parent, false);
        else Scenes.Active.Adopt(this);
        Activation.Refresh(this);
    }

    /// <summary>Creates an object outside any scene, for a template or a tree that is still being built.</summary>
    internal SceneObject(string name, bool rect)
    {
        Name = name;
        Transform = rect ? new RectTransform(this) : new Transform(this);
    }

    public Transform Transform { get; }

    /// <summary>The layer, from 0 to 31, decides which cameras, rays and colliders notice the object.</summary>
    public int Layer { get; set; }

    /// <summary>The scene that contains the object. Null for templates.</summary>
    public Scene? Scene => Root.OwnScene;

    public bool ActiveSelf => _activeSelf;

    public bool ActiveInHierarchy { get; internal set; }

    public IReadOnlyList<Component> Components => _components;

    /// <summary>The object's own container. Null unless it has installers or was created through a child container.</summary>
    public Container? Container { get; internal set; }

    /// <summary>Activates or deactivates the object and its children. The hooks run before the call returns.</summary>
    [Callable]
    public void SetActive(bool active)
    {
        if (_activeSelf == active || Gone) return;
        _activeSelf = active;
        Activation.Refresh(this);
        Transform.Parent?.ChildSwitched();
    }

    public T Add<T>() where T : Component => (T)Add(typeof(T));

    public Component Add(Type type)
    {
        var component = AddSilently(type);
        Activation.Refresh(component);
        return component;
    }

    /// <summary>Returns the first component of that class or interface on this object, or null.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
            if (component is T found && !component.Hooks.DestroyQueued && !component.Gone) return found;
        return Transform as T;
    }

    public object? Get(Type type)
    {
        foreach (var component in _components)
            if (type.IsInstanceOfType(component) && !component.Hooks.DestroyQueued && !component.Gone) return component;
        return type.IsInstanceOfType(Transform) ? Transform : null;
    }

    public bool TryGet<T>([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out T? component) where T : class
    {
        component = Get<T>();
        return component is not null;
    }

    public void GetAll<T>(List<T> into) where T : class
    {
        if (Transform is T own) into.Add(own);
        foreach (var component in _components)
            if (component is T found && !component.Hooks.DestroyQueued && !component.Gone) into.Add(found);
    }

    /// <summary>Searches this object, then its ancestors.</summary>
    public T? GetInParents<T>(bool includeSelf = true) where T : class
    {
        for (var at = includeSelf ? Transform : Transform.Parent; at is not null; at = at.Parent)
            if (at.Object.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>Searches this object, then its descendants, including inactive ones. Parents come before their children.</summary>
    public T? GetInChildren<T>() where T : class
    {
        if (Get<T>() is { } own) return own;
        foreach (var child in Transform.Children)
            if (child.Object.GetInChildren<T>() is { } found) return found;
        return null;
    }

    public List<T> GetAllInChildren<T>() where T : class
    {
        var found = new List<T>();
        GetAllInChildren(found);
        return found;
    }

    public void GetAllInChildren<T>(List<T> into) where T : class
    {
        GetAll(into);
        foreach (var child in Transform.Children) child.Object.GetAllInChildren(into);
    }

    /// <summary>Moves the object out of its scene, so that it lives until the program ends.</summary>
    public SceneObject KeepAcrossScenes()
    {
        Transform.SetParent(null);
        Scenes.Keep(this);
        return this;
    }

    /// <summary>Destroys the object and its children at the end of the frame.</summary>
    public void Destroy() => Destruction.Queue(this);

    /// <summary>Returns the first active object with that name in any loaded scene, or null.</summary>
    public static SceneObject? FindByName(string name)
    {
        foreach (var scene in Scenes.All)
            foreach (var root in scene.Roots)
                if (Find(root) is { } found) return found;
        return null;

        SceneObject? Find(SceneObject at)
        {
            if (!at.ActiveInHierarchy) return null;
            if (at.Name == name) return at;
            foreach (var child in at.Transform.Children)
                if (Find(child.Object) is { } found) return found;
            return null;
        }
    }

    internal Scene? OwnScene;

    /// <summary>While an object is being built its whole tree counts as inactive.</summary>
    internal bool Held;

    /// <summary>True if its installer found nothing to show or it is being destroyed. It then stays inactive, even after SetActive(true).</summary>
    internal bool Barred;

    internal bool DestroyQueued;

    internal SceneObject Root
    {
        get
        {
            var at = Transform;
            while (at.Parent is { } parent) at = parent;
            return at.Object;
        }
    }

    internal bool ShouldBeActive =>
        _activeSelf && !Held && !Barred && !Gone && (Transform.Parent is { } parent ? parent.Object.ActiveInHierarchy : OwnScene is { Live: true });

    /// <summary>Adds a component without calling its hooks, for a tree that is still being built.</summary>
    internal Component AddSilently(Type type)
    {
        var component = (Component)Activator.CreateInstance(type, true)!;
        Attach(component);
        return component;
    }

    internal void Attach(Component component)
    {
        component.Object = this;
        _components.Add(component);
    }

    internal void Detach(Component component) => _components.Remove(component);

    internal void SetActiveSilently(bool active) => _activeSelf = active;
}
