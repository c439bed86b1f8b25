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
    /// <summary>No ground lies deeper.</summary>
    private const float Deepest = -4;

    private readonly Frustum _frustum = new(viewProjection);

    /// <summary>Who sees the shadows, and how far a shadow goes for each metre that it falls.</summary>
    private readonly (Frustum View, Vector3 Way)? _fall;

    private PassView(Matrix4x4 sun, Vector3 toSun, Camera camera)
        : this(sun, camera.Transform.Position, camera.CullingMask, PassKind.Shadow)
    {
        if (toSun.Y > 0.05f) _fall = (new Frustum(camera.View * camera.Projection), -toSun / toSun.Y);
    }

    public Vector3 Eye { get; } = eye;

    public LayerMask Layers { get; private init; } = layers;

    public PassKind Kind { get; private init; } = kind;

    /// <summary>Only fences and the like, or only the rest. Null for both.</summary>
    public bool? SeeThrough { get; init; }

    /// <summary>Everything in the sun's view whose shadow can fall into the camera's.</summary>
    public static PassView OfSun(Matrix4x4 view, Vector3 toSun, Camera camera) => new(view, toSun, camera);

    /// <summary>The same view of other layers.</summary>
    public PassView Only(LayerMask layers, PassKind kind) => this with { Layers = layers, Kind = kind };

    /// <summary>Marks what it sees as visible, if the pass is for the eye.</summary>
    public bool Sees(Renderer renderer, in Bounds box)
    {
        if (!Layers.Has(renderer.Object.Layer) || (Kind == PassKind.Shadow && !renderer.CastShadow)) return false;
        if (SeeThrough == !renderer.SeeThrough || !_frustum.Sees(box)) return false;
        if (_fall is var (seen, way) && !seen.Sees(WithShadow(box, way))) return false;
        if (Kind == PassKind.Picture) renderer.MarkSeen();
        return true;
    }

    private static Bounds WithShadow(in Bounds box, Vector3 way)
    {
        var fall = way * (box.Max.Y - Deepest);
        return box.With(new Bounds(box.Min + fall, box.Max + fall));
    }
}
