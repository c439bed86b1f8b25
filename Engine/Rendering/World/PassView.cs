using System.Numerics;

namespace Engine;

/// <summary>What one pass over the scenery looks for.</summary>
internal readonly struct PassView(Matrix4x4 viewProjection, Vector3 eye, LayerMask layers, bool forShadow = false)
{
    public readonly Frustum Frustum = new(viewProjection);
    public readonly Vector3 Eye = eye;
    public readonly LayerMask Layers = layers;
    public readonly bool ForShadow = forShadow;

    public bool Sees(Renderer renderer, in Bounds box) =>
        Layers.Has(renderer.Object.Layer) && (!ForShadow || renderer.CastShadow) && Frustum.Sees(box);
}
