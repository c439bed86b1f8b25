/*
 * Sorts parts into groups that one instanced call can draw. Add chooses the group by mesh, slot,
 * material and own values, and Remove takes the part out again, dropping a group that is left
 * empty. Draw shows only the solid groups; CollectTransparent hands the others to a queue, part by
 * part. The group is chosen only in Add, so a part whose mesh or material changes must be removed
 * and added again.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Meshes that move or have looks of their own: equal ones are drawn together, see-through ones from far to near.</summary>
internal sealed class MovingMeshes : IDisposable
{
    private readonly Dictionary<GroupKey, MeshGroup> _groups = [];
    private readonly List<MeshGroup> _solid = [];
    private readonly List<MeshGroup> _transparent = [];
    private readonly InstanceBuffer _instances = new();
    private readonly List<(MeshGroup Group, int First, int Count)> _runs = [];

    public void Add(MovingPart part)
    {
        var (owner, slot) = (part.Owner, part.Slot);
        var key = new GroupKey(owner.Mesh!, slot, owner.MaterialOf(slot), OwnValues(owner.ValuesOf(slot)));
        if (!_groups.TryGetValue(key, out var group))
        {
            _groups.Add(key, group = new MeshGroup(key));
            (key.Material.Transparent ? _transparent : _solid).Add(group);
        }
        group.Add(part);
        part.Update();
    }

    public void Remove(MovingPart part)
    {
        var group = part.Group;
        group.Remove(part);
        if (group.Parts.Count > 0) return;
        _groups.Remove(group.Key);
        // Both lists are tried, because the material's Transparent may have changed since the
        // group was made. The list without it stays as it is.
        _solid.Remove(group);
        _transparent.Remove(group);
    }

    public void Draw(in PassView view)
    {
        _instances.Clear();
        _runs.Clear();
        // All instances are gathered before anything is drawn, so that one upload serves every
        // group. If the first group has 3 parts in view, its run is 0 to 2 and the next one starts
        // at 3.
        foreach (var group in _solid)
        {
            var first = _instances.Count;
            var parts = group.Parts;
            for (var i = 0; i < parts.Count; i++)
            {
                var part = parts[i];
                if (!view.Sees(part.Owner, part.Bounds)) continue;
                _instances.Add() = part.Instance;
            }
            if (_instances.Count > first) _runs.Add((group, first, _instances.Count - first));
        }
        _instances.Upload();
        foreach (var (group, first, count) in _runs)
        {
            group.Use(view.Kind);
            GpuMesh.Of(group.Key.Mesh).DrawInstances(group.Key.SubMesh, _instances, first, count);
        }
    }

    /// <summary>Adds the see-through ones that are in view to a list to be sorted.</summary>
    public void CollectTransparent(in PassView view, TransparentQueue into)
    {
        foreach (var group in _transparent)
        {
            for (var i = 0; i < group.Parts.Count; i++)
            {
                var part = group.Parts[i];
                if (!view.Sees(part.Owner, part.Bounds)) continue;
                // Squared distances sort the same way as true ones, 9 before 16 like 3 before 4,
                // and save a root.
                into.Add(Vector3.DistanceSquared(part.Bounds.Center, view.Eye), part);
            }
        }
    }

    public void Dispose() => _instances.Dispose();

    /// <summary>Tint and flash go with each instance; anything else needs a call of its own.</summary>
    private static MaterialValues? OwnValues(MaterialValues? values)
    {
        // Null lets renderers that differ only in tint or flash share a group. A texture or any
        // other number goes into the key, as uniforms hold for a whole call.
        if (values is null) return null;
        if (values.Textures.Count > 0) return values;
        foreach (var (name, _) in values.Numbers)
            if (name is not (Material.ColorName or Material.FlashName)) return values;
        return null;
    }
}
