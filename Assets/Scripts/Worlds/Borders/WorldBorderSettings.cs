using Engine;
using Tarnwick.Worlds.Districts;

namespace Tarnwick.Worlds.Borders;

/// <summary>One strip mesh of borders, and how it looks.</summary>
public sealed class WorldBorderSettings
{
    [Authored(Required = true)] public MeshRenderer MeshRenderer { get; private set; } = null!;
    [Authored] public SegmentSettings SegmentSettings { get; private set; }
    [Authored(Required = true)] public Material DefaultMaterial { get; private set; } = null!;

    /// <summary>Used while a district is selected.</summary>
    [Authored(Required = true)] public Material DisabledMaterial { get; private set; } = null!;

    /// <summary>The mesh that it replaces is disposed.</summary>
    public Mesh? Mesh
    {
        set
        {
            var old = MeshRenderer.Mesh;
            (MeshRenderer.Mesh, MeshRenderer.Enabled) = (value, value is not null);
            old?.Dispose();
        }
    }

    public bool Disabled
    {
        set => MeshRenderer.Material = value ? DisabledMaterial : DefaultMaterial;
    }

    public void Draw(Segment[] segments) => Mesh = segments.Length == 0 ? null : SegmentationUtility.GenerateMesh(segments, SegmentSettings);

    public void Clear() => (Mesh, Disabled) = (null, false);
}

/// <summary>The two meshes of a group of districts: the borders between them, and the border around them.</summary>
public sealed class DistrictSettings
{
    [Authored(Required = true)] public WorldBorderSettings FillSettings { get; private set; } = null!;
    [Authored(Required = true)] public WorldBorderSettings OutlineSettings { get; private set; } = null!;

    public void Draw(District[] group)
    {
        var (fill, outline) = SegmentationUtility.Generate(group);
        FillSettings.Draw(fill);
        OutlineSettings.Draw(outline);
    }
}
