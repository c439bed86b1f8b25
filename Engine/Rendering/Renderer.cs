using System;

namespace Engine;

/// <summary>What makes an object visible. Cameras see it if its object's layer is in their mask.</summary>
public abstract class Renderer : Component
{
    private Material?[] _materials = [];
    private MaterialValues?[] _values = [];
    private int _seen = -2;

    /// <summary>One for each sub-mesh. Shared with others; an empty slot has the standard material.</summary>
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

    /// <summary>Of the first slot, or of all when it is the only one.</summary>
    [Authored]
    public Material? Material
    {
        get => MaterialOf(0);
        set => Materials = [value];
    }

    [Authored]
    public bool CastShadow { get; set; } = true;

    /// <summary>In the world.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>Whether a camera drew it in this frame or the last one.</summary>
    public bool IsVisible => Time.Frame - _seen <= 1;

    /// <summary>How many materials it can carry.</summary>
    public virtual int SlotCount => Math.Max(_materials.Length, 1);

    /// <summary>Copies the slot's own values, to be changed and written back.</summary>
    public void GetValues(MaterialValues into, int slot = 0) => into.CopyFrom(ValuesOf(slot));

    /// <summary>Values for this renderer alone, over those of its material. None or empty ones give the material back.</summary>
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

    /// <summary>Its mesh, its materials or its own values are different now.</summary>
    private protected virtual void Changed() { }
}
