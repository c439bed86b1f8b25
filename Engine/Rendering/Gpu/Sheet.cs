using System;
using System.Numerics;

namespace Engine;

/// <summary>A square with a program of its own. With the usual vertex stage it covers the picture, and <c>place</c> runs from 0 to 1.</summary>
internal sealed class Sheet : IDisposable
{
    private readonly VertexBuffer<Vector2> _corners = new(false, new VertexField(0, 2));

    public Sheet(string fragmentFile, string vertexFile = "SheetVertex.glsl")
    {
        Program = new ShaderProgram(fragmentFile, SurfacePrograms.Read(vertexFile), SurfacePrograms.Read(fragmentFile));
        _corners.SetVertices([new(-1, -1), new(1, -1), new(-1, 1), new(1, 1)]);
    }

    public ShaderProgram Program { get; }

    public void Draw(BlendMode blend = BlendMode.Opaque, DepthMode depth = DepthMode.Off)
    {
        Gpu.SetState(blend, depth, false);
        _corners.Draw(kind: Gl.TriangleStrip);
    }

    public void Dispose()
    {
        _corners.Dispose();
        Program.Dispose();
    }
}
