using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>The position, rotation and scale of an object, and its children.</summary>
public class Transform : Component
{
    private readonly List<Transform> _children = [];
    private Vector3 _localPosition;
    private Quaternion _localRotation = Quaternion.Identity;
    private Vector3 _localScale = Vector3.One;
    private Matrix4x4 _toWorld = Matrix4x4.Identity;
    private Quaternion _rotation = Quaternion.Identity;
    private bool _stale = true;

    internal Transform(SceneObject item) => Object = item;

    public Transform? Parent { get; private set; }

    public IReadOnlyList<Transform> Children => _children;

    /// <summary>Increases whenever this transform or one of its parents changes.</summary>
    public int Version { get; private set; }

    [Authored(Name = "position")]
    public virtual Vector3 LocalPosition
    {
        get => _localPosition;
        set
        {
            if (_localPosition == value) return;
            _localPosition = value;
            Invalidate();
            PoseChanged();
        }
    }

    public Quaternion LocalRotation
    {
        get => _localRotation;
        set
        {
            if (_localRotation == value) return;
            _localRotation = value;
            Invalidate();
            PoseChanged();
        }
    }

    /// <summary>The local rotation as pitch, heading and roll in degrees.</summary>
    [Authored(Name = "euler")]
    public Vector3 LocalEuler
    {
        get => Rotations.ToEuler(_localRotation);
        set => LocalRotation = Rotations.FromEuler(value);
    }

    [Authored(Name = "scale")]
    public Vector3 LocalScale
    {
        get => _localScale;
        set
        {
            if (_localScale == value) return;
            _localScale = value;
            Invalidate();
            PoseChanged();
        }
    }

    public Vector3 Position
    {
        get => ToWorld.Translation;
        set => LocalPosition = Parent is null ? value : Parent.ToLocalPoint(value);
    }

    public Quaternion Rotation
    {
        get
        {
            Settle();
            return _rotation;
        }
        set => LocalRotation = Parent is null ? value : Quaternion.Normalize(Quaternion.Inverse(Parent.Rotation) * value);
    }

    public Vector3 Euler
    {
        get => Rotations.ToEuler(Rotation);
        set => Rotation = Rotations.FromEuler(value);
    }

    /// <summary>The scale in the world, ignoring skew.</summary>
    public Vector3 WorldScale
    {
        get
        {
            var m = ToWorld;
            return new Vector3(
                new Vector3(m.M11, m.M12, m.M13).Length(),
                new Vector3(m.M21, m.M22, m.M23).Length(),
                new Vector3(m.M31, m.M32, m.M33).Length());
        }
    }

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Matrix4x4 ToWorld
    {
        get
        {
            Settle();
            return _toWorld;
        }
    }

    public void SetPose(Vector3 position, Quaternion rotation)
    {
        Rotation = rotation;
        Position = position;
    }

    public Vector3 ToWorldPoint(Vector3 local) => Vector3.Transform(local, ToWorld);

    public Vector3 ToLocalPoint(Vector3 world) =>
        Matrix4x4.Invert(ToWorld, out var inverse) ? Vector3.Transform(world, inverse) : Vector3.Zero;

    public Vector3 ToWorldDirection(Vector3 local) => Vector3.Transform(local, Rotation);

    public void LookAt(Vector3 target, Vector3? up = null) => Rotation = Rotations.Look(target - Position, up);

    /// <summary>Moves the object to another parent, as its last child. If the parent is null, it becomes a root of its scene.</summary>
    public void SetParent(Transform? parent, bool keepWorld = true)
    {
        if (Gone) return;
        if (parent == Parent && (parent is not null || Object.OwnScene is not null)) return;
        for (var at = parent; at is not null; at = at.Parent)
            if (at == this) throw new InvalidOperationException($"{Object.Name} can't hang below itself");
        var (position, rotation, scale) = (Position, Rotation, WorldScale);
        var scene = Object.Scene ?? Scenes.Active;
        Unlink();
        Parent = parent;
        if (parent is null) scene.Adopt(Object);
        else parent._children.Add(this);
        Invalidate();
        Linked();
        if (keepWorld)
        {
            var above = parent?.WorldScale ?? Vector3.One;
            LocalScale = new Vector3(Ratio(scale.X, above.X), Ratio(scale.Y, above.Y), Ratio(scale.Z, above.Z));
            SetPose(position, rotation);
        }
        Activation.Refresh(Object);
        ParentChanged();

        static float Ratio(float a, float b) => b == 0 ? 0 : a / b;
    }

    public int SiblingIndex
    {
        get => Parent?._children.IndexOf(this) ?? Object.OwnScene?.IndexOf(Object) ?? 0;
        set
        {
            if (Parent is null)
            {
                Object.OwnScene?.Move(Object, value);
                return;
            }
            var siblings = Parent._children;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            Parent.ChildrenChanged();
        }
    }

    /// <summary>Returns the first child with that name, or a descendant by a path such as "Body/Head".</summary>
    public Transform? Find(string path)
    {
        var cut = path.IndexOf('/');
        var name = cut < 0 ? path : path[..cut];
        foreach (var child in _children)
        {
            if (child.Object.Name != name) continue;
            if (cut < 0) return child;
            if (child.Find(path[(cut + 1)..]) is { } found) return found;
        }
        return null;
    }

    /// <summary>Returns the nearest descendant with that name. In a path such as "Chest/Lid", each step can skip levels.</summary>
    public Transform? FindBelow(string path)
    {
        Transform? at = this;
        if (path.Length == 0) return at;
        foreach (var name in path.Split('/')) at = at is null ? null : Nearest(at, name);
        return at;

        static Transform? Nearest(Transform top, string name)
        {
            foreach (var child in top._children)
                if (child.Object.Name == name) return child;
            foreach (var child in top._children)
                if (Nearest(child, name) is { } found) return found;
            return null;
        }
    }

    internal void Unlink()
    {
        var old = Parent;
        Parent = null;
        if (old is not null && old._children.Remove(this)) old.ChildrenChanged();
        Object.OwnScene?.Release(Object);
    }

    /// <summary>Sets the parent of a tree that is still being built, without calling hooks.</summary>
    internal void LinkSilently(Transform parent)
    {
        Parent = parent;
        parent._children.Add(this);
        Invalidate();
        Linked();
    }

    /// <summary>Copies the position, rotation and scale of a template.</summary>
    internal virtual void CopyPose(Transform template) =>
        (_localPosition, _localRotation, _localScale) = (template._localPosition, template._localRotation, template._localScale);

    /// <summary>Called when the parent has changed, before any hook.</summary>
    private protected virtual void Linked() { }

    /// <summary>Called when its own position, rotation or scale has changed.</summary>
    private protected virtual void PoseChanged() { }

    /// <summary>Called when the object has another parent.</summary>
    protected internal virtual void ParentChanged() => Parent?.ChildrenChanged();

    protected internal virtual void ChildrenChanged() { }

    /// <summary>A child was activated or deactivated.</summary>
    internal virtual void ChildSwitched() { }

    protected void Invalidate()
    {
        Version++;
        // Children of an outdated parent are outdated already, but their versions must still increase.
        _stale = true;
        foreach (var child in _children) child.Invalidate();
    }

    private void Settle()
    {
        if (!_stale) return;
        _stale = false;
        var local = Matrix4x4.CreateScale(_localScale) * Matrix4x4.CreateFromQuaternion(_localRotation);
        local.Translation = _localPosition;
        _toWorld = Parent is null ? local : local * Parent.ToWorld;
        _rotation = Parent is null ? _localRotation : Quaternion.Normalize(Parent.Rotation * _localRotation);
    }
}
