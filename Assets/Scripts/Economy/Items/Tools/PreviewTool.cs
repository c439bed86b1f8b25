using Engine;

namespace Tarnwick.Economy.Items.Tools;

/// <summary>Shows a tool's model in the hand of a figure that is no pawn.</summary>
public sealed class PreviewTool : Component
{
    [Authored(Required = true)] private MeshRenderer meshRenderer = null!;

    public void SetMesh(Mesh? mesh) => meshRenderer.Mesh = mesh;
}
