/*
 * Paints a canvas into a quad mesh in main memory and copies it to the GPU only when it is drawn.
 * Refresh and Fill rewrite the mesh through the pen and clear _sent, so the next Draw uploads the
 * vertices first. Draw then goes through the runs, binding one texture for each.
 */
using System;
using System.Numerics;

namespace Engine;

/// <summary>The mesh of one canvas, kept in GPU memory. It is rebuilt only when the canvas has changed.</summary>
internal sealed class CanvasSheet : IDisposable
{
    /// <summary>
    /// Shared by all sheets, because the pattern depends only on the quad's number; a smaller mesh
    /// uses the front part.
    /// </summary>
    private static uint[] _corners = [];

    private readonly CanvasMesh _mesh = new();
    private readonly CanvasPen _pen;
    private VertexBuffer<CanvasVertex>? _buffer;
    private int _art = -1;
    private int _pictures = -1;
    private float _density;
    /// <summary>
    /// How many quads the index buffer has room for, not how many the mesh has.
    /// </summary>
    private int _pieces;
    private bool _sent;

    public CanvasSheet() => _pen = new CanvasPen(_mesh);

    /// <summary>The bounds of the mesh.</summary>
    public Rect Reach { get; private set; }

    /// <summary>Rebuilds the mesh if the canvas has changed, and returns whether it did.</summary>
    public bool Refresh(Canvas canvas, float density)
    {
        if (!canvas.RectTransform.Stale && _density == density && _art == ArtSheet.Generation && _pictures == Pictures.Version) return false;
        (_density, _art, _pictures) = (density, ArtSheet.Generation, Pictures.Version);
        // Reading this clears Stale, so it has to come after the check above.
        Reach = canvas.RectTransform.Reach;
        CanvasPainter.Paint(canvas, _mesh, _pen, density);
        _sent = false;
        return true;
    }

    /// <summary>Makes a mesh that fills everything with one colour.</summary>
    public void Fill(Color color)
    {
        _mesh.Clear();
        (_pen.Matrix, _pen.Clip) = (Matrix3x2.Identity, new Rect(-1, -1, 2, 2));
        _pen.Fill(_pen.Clip, color);
        _sent = false;
    }

    public void Draw(ShaderProgram shader)
    {
        if (_mesh.Pieces == 0) return;
        if (!_sent) Send();
        foreach (var run in _mesh.Runs)
        {
            if (run.Texture is { Gone: true }) continue;
            // A run without a texture of its own reads the shared one.
            shader.Set("art", 0, run.Texture ?? ArtSheet.Texture);
            _buffer!.Draw(run.First * 6, run.Count * 6);
        }
    }

    public void Dispose()
    {
        _buffer?.Dispose();
        _buffer = null;
        (_pieces, _sent) = (0, false);
    }

    private void Send()
    {
        _buffer ??= new VertexBuffer<CanvasVertex>(true, new VertexField(0, 2), new VertexField(1, 2),
            new VertexField(2, 4, VertexKind.Fraction), new VertexField(3, 4, VertexKind.Fraction));
        _buffer.SetVertices(_mesh.Vertices);
        _sent = true;
        if (_mesh.Pieces <= _pieces) return;
        // Doubling keeps slow growth from uploading indices each time: 101 quads after 100 make
        // room for 200.
        _pieces = Math.Max(_mesh.Pieces, _pieces * 2);
        _buffer.SetIndices(Corners(_pieces));
    }

    /// <summary>The indices of two triangles for each quad.</summary>
    private static ReadOnlySpan<uint> Corners(int pieces)
    {
        if (_corners.Length < pieces * 6)
        {
            _corners = new uint[pieces * 6];
            for (uint i = 0; i < pieces; i++)
            {
                // Quad 1 has vertices 4 to 7 and gets 4, 5, 6 and 4, 6, 7.
                var at = _corners.AsSpan((int)i * 6, 6);
                (at[0], at[1], at[2], at[3], at[4], at[5]) = (i * 4, i * 4 + 1, i * 4 + 2, i * 4, i * 4 + 2, i * 4 + 3);
            }
        }
        return _corners.AsSpan(0, pieces * 6);
    }
}
