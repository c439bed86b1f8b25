using System.Collections.Generic;

namespace Engine;

/// <summary>What must be equal for things to be drawn by one call. The values are those of a renderer that has its own beside tint and flash.</summary>
internal readonly record struct GroupKey(Mesh Mesh, int SubMesh, Material Material, MaterialValues? Values);

/// <summary>Equal surfaces in different places.</summary>
internal sealed class MeshGroup(GroupKey key)
{
    private readonly List<MovingPart> _parts = [];

    public GroupKey Key { get; } = key;

    public IReadOnlyList<MovingPart> Parts => _parts;

    public void Add(MovingPart part)
    {
        part.Group = this;
        part.Index = _parts.Count;
        _parts.Add(part);
    }

    public void Remove(MovingPart part)
    {
        var last = _parts[^1];
        _parts[part.Index] = last;
        last.Index = part.Index;
        _parts.RemoveAt(_parts.Count - 1);
    }

    /// <summary>Chooses the program and gives it the material; the instances follow.</summary>
    public void Use(PassKind pass)
    {
        if (pass == PassKind.Picture) SurfacePrograms.Use(SurfaceKind.Instanced, Key.Material, Key.Values);
        else SurfacePrograms.Use(SurfaceKind.Instanced, pass, Key.Material);
    }
}

/// <summary>One slot of one renderer that isn't merged.</summary>
internal sealed class MovingPart(MeshRenderer owner, int slot)
{
    public readonly MeshRenderer Owner = owner;
    public readonly int Slot = slot;
    public MeshGroup Group = null!;
    public int Index;
    public Instance Instance;
    public Bounds Bounds;

    public void Update()
    {
        var world = Owner.Transform.ToWorld;
        Instance.Place(world);
        Bounds = Owner.Mesh!.Bounds.Transformed(world);
        var (material, values) = (Owner.MaterialOf(Slot), Owner.ValuesOf(Slot));
        var tint = values?.TryGet(Material.ColorName, out _) == true ? values.GetColor(Material.ColorName) : material.Color;
        Instance.Tint = MeshVertex.PackColor(tint);
        Instance.Flash = MeshVertex.PackColor(values?.GetColor(Material.FlashName) ?? Color.Clear);
    }
}
