namespace Engine;

/// <summary>Draws a mesh at its object's place. Meshes that don't move are merged.</summary>
public sealed class MeshRenderer : Renderer
{
    private Mesh? _mesh;

    [Authored]
    public Mesh? Mesh
    {
        get => _mesh;
        set
        {
            if (_mesh == value) return;
            _mesh = value;
            Changed();
        }
    }

    public override Bounds Bounds => _mesh?.Bounds.Transformed(Transform.ToWorld) ?? Bounds.Empty;

    public override int SlotCount => _mesh?.SubMeshCount ?? 1;

    protected internal override void Enabling() => Scenery.Add(this);

    protected internal override void Disabling() => Scenery.Remove(this);

    private protected override void Changed() => Scenery.Refile(this);

    /// <summary>The renderer's place in the merged scenery.</summary>
    internal SceneryPlace Place;
}

/// <summary>The mesh that an object shows, for code that exchanges it without knowing who draws it.</summary>
public sealed class MeshFilter : Component
{
    public Mesh? Mesh
    {
        get => Object.Get<MeshRenderer>()?.Mesh;
        set
        {
            if (Object.Get<MeshRenderer>() is { } renderer) renderer.Mesh = value;
        }
    }
}
