using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>What a <see cref="RenderPass"/> can do. Each command acts at once.</summary>
public sealed class RenderCommands
{
    private readonly List<RenderPass> _passes = [];
    private InstanceBuffer? _instance;

    internal RenderCommands() { }

    /// <summary>The one that is drawing.</summary>
    public Camera Camera { get; private set; } = null!;

    internal bool HasPasses => _passes.Count > 0;

    public void SetClearMode(ClearMode mode) => Camera.Clear = mode;

    public void DrawMesh(Mesh mesh, in Matrix4x4 place, Material material) => Draw(mesh, place, material, material.OnScreen ? DepthMode.Off : null);

    /// <summary>That of the current <see cref="Atmosphere"/>, wherever nothing has been drawn yet.</summary>
    public void DrawSkybox()
    {
        if (Atmosphere.Current.Skybox is { } sky) Draw(Primitives.Screen, Matrix4x4.Identity, sky, DepthMode.Test);
    }

    internal void Begin(Camera camera)
    {
        Camera = camera;
        _passes.Clear();
        for (var i = 0; i < RenderFeature.All.Count; i++) RenderFeature.All[i].AddRenderPasses(camera, _passes);
    }

    internal void Run(RenderStage stage)
    {
        foreach (var pass in _passes)
            if (pass.Stage == stage) pass.Execute(this);
    }

    internal void Free()
    {
        _instance?.Dispose();
        (_instance, Camera) = (null, null!);
    }

    /// <param name="onScreen">How a mesh that lies on the picture treats what is there; none for one in the world.</param>
    private void Draw(Mesh mesh, in Matrix4x4 place, Material material, DepthMode? onScreen)
    {
        _instance ??= new InstanceBuffer();
        _instance.Clear();
        ref var instance = ref _instance.Add();
        instance = new Instance { Tint = MeshVertex.PackColor(material.Color) };
        instance.Place(place);
        _instance.Upload();
        SurfacePrograms.Use(SurfaceKind.Instanced | (onScreen is null ? 0 : SurfaceKind.Screen), material);
        if (onScreen is { } depth) Gpu.SetState(material.Transparent ? BlendMode.Alpha : BlendMode.Opaque, depth, false);
        for (var slot = 0; slot < mesh.SubMeshCount; slot++) GpuMesh.Of(mesh).DrawInstances(slot, _instance, 0, 1);
    }
}
