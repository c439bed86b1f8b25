using System.Numerics;

namespace Engine;

internal enum PassKind
{
    Picture,
    Shadow,

    /// <summary>Flat shapes of what the scenery hides.</summary>
    Silhouette,
}

/// <summary>What one pass over the scenery looks for.</summary>
internal readonly struct PassView(Matrix4x4 viewProjection, Vector3 eye, LayerMask layers, PassKind kind = PassKind.Picture)
{
    private readonly Frustum _frustum = new(viewProjection);

    public Vector3 Eye { get; } = eye;

    public LayerMask Layers { get; private init; } = layers;

    public PassKind Kind { get; private init; } = kind;

    /// <summary>The same view of other layers.</summary>
    public PassView Only(LayerMask layers, PassKind kind) => this with { Layers = layers, Kind = kind };

    /// <summary>Marks what it sees as visible, if the pass is for the eye.</summary>
    public bool Sees(Renderer renderer, in Bounds box)
    {
        if (!Layers.Has(renderer.Object.Layer) || (Kind == PassKind.Shadow && !renderer.CastShadow) || !_frustum.Sees(box)) return false;
        if (Kind == PassKind.Picture) renderer.MarkSeen();
        return true;
    }
}
