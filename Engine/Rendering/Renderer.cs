using System;

namespace Engine;

/// <summary>The base class for components that draw an object. A camera draws it if the object's layer is in the camera's mask.</summary>
public abstract class Renderer : Component
{
    private Material?[] _materials = [];
    private MaterialValues?[] _values = [];
    private int _seen = -2;

    /// <summary>One shared material for each sub-mesh. An empty slot uses the standard material.</summary>
    [Authored]
    public Material?[] Materials
    {
        get => _materials;
        set
        {
            _materials = value;
            Changed();
        }
    }

    /// <summary>The material of the first slot. If there is only one, it applies to all sub-meshes.</summary>
    [Authored]
    public Material? Material
    {
        get => MaterialOf(0);
        set => Materials = [value];
    }

    [Authored]
    public bool CastShadow { get; set; } = true;

    /// <summary>For fences, railings and the like. Whoever stands behind one can be seen, so he gets no silhouette.</summary>
    [Authored]
    public bool SeeThrough { get; set; }

    /// <summary>The bounding box in world space.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>Whether a camera drew it in this frame or the last one.</summary>
    public bool IsVisible => Time.Frame - _seen <= 1;

    /// <summary>The number of material slots.</summary>
    public virtual int SlotCount => Math.Max(_materials.Length, 1);

    /// <summary>Copies the slot's own values, to be changed and written back.</summary>
    public void GetValues(MaterialValues into, int slot = 0) => into.CopyFrom(ValuesOf(slot));

    /// <summary>Overrides material values for this renderer only. Null or empty values remove the override.</summary>
    public void SetValues(MaterialValues? values, int slot = 0)
    {
        if (values is null or { IsEmpty: true } && ValuesOf(slot) is null) return;
        if (slot >= _values.Length) Array.Resize(ref _values, slot + 1);
        (_values[slot] ??= new MaterialValues()).CopyFrom(values);
        Changed();
    }

    internal Material MaterialOf(int slot) =>
        _materials.Length == 0 ? Material.Standard : _materials[Math.Min(slot, _materials.Length - 1)] ?? Material.Standard;

    internal MaterialValues? ValuesOf(int slot) => slot < _values.Length && _values[slot] is { IsEmpty: false } values ? values : null;

    internal void MarkSeen() => _seen = Time.Frame;

    /// <summary>Called when the mesh, the materials or the overrides change.</summary>
    private protected virtual void Changed() { }
}
