using Engine;

namespace Tarnwick.Worlds;

/// <summary>Tells what kind of ground the collider beside it is.</summary>
public sealed class Surface : Component
{
    [Authored(Required = true)] public SurfaceRecord Record { get; set; } = null!;
}
