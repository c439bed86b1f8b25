using System.Collections.Generic;

namespace Engine;

/// <summary>Adds drawing of its own to what cameras draw, for as long as it is switched on.</summary>
public abstract class RenderFeature : Component
{
    internal static readonly List<RenderFeature> All = [];

    /// <summary>Called once for each camera and frame.</summary>
    protected internal abstract void AddRenderPasses(Camera camera, List<RenderPass> passes);

    protected virtual void Create() { }

    protected virtual void Dispose() { }

    protected internal sealed override void Enabling()
    {
        Create();
        All.Add(this);
    }

    protected internal sealed override void Disabling()
    {
        if (All.Remove(this)) Dispose();
    }
}
