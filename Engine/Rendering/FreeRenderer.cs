using System.Collections.Generic;

namespace Engine;

/// <summary>
/// Something see-through that draws itself: particles, trails, lines, sprites. It is called in order of distance,
/// after all solid things, with <see cref="Gpu"/> as it comes; every program may read the block of Frame.glsl.
/// </summary>
public abstract class FreeRenderer : Renderer
{
    internal static readonly List<FreeRenderer> All = [];

    internal abstract void Draw(Camera camera);

    protected internal override void Enabling() => All.Add(this);

    protected internal override void Disabling() => All.Remove(this);
}
