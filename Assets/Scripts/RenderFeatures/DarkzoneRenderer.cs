using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Corvane.UberShaderFramework;

/// <summary>Lays a material over the whole picture of the game camera. How the darkness looks is up to the material's shader.</summary>
public sealed class DarkzoneRenderer : RenderFeature
{
    private DarkzonePass _pass = null!;

    [Authored] private RenderStage renderEvent = RenderStage.AfterTransparents;

    [Authored] public Material? Material { get; private set; }

    protected override void Create() => _pass = new DarkzonePass(renderEvent, Material);

    // Other cameras draw item pictures, or panels over this picture, which would then be darkened twice.
    protected override void AddRenderPasses(Camera camera, List<RenderPass> passes)
    {
        if (camera.Kind == CameraKind.Game) passes.Add(_pass);
    }

    private sealed class DarkzonePass(RenderStage stage, Material? material) : RenderPass(stage)
    {
        public override void Execute(RenderCommands commands)
        {
            if (material is not null) commands.DrawMesh(Primitives.Screen, Matrix4x4.Identity, material);
        }
    }
}
