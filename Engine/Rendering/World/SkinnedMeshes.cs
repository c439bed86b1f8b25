/*
 * Draws the skinned figures from one uniform buffer, in which figure i of SkinnedRenderer.All owns
 * block i. Upload fills the blocks once for a camera, before its shadows are drawn; Draw then
 * binds the block of each figure that the pass sees and draws its submeshes. The list must keep
 * its order between the two calls, or figures would move with each other's bones.
 */
using System;
using System.Numerics;

namespace Engine;

/// <summary>Draws the figures. Their bones are sent once for each camera and serve its shadows too.</summary>
internal sealed unsafe class SkinnedMeshes : IDisposable
{
    public const int Binding = 1;
    private const int RowsPerFigure = SurfacePrograms.MaxBones * 3;

    private readonly uint _buffer;
    private readonly int _stride;
    private Vector4[] _rows = new Vector4[RowsPerFigure * 16];
    private int _room;

    public SkinnedMeshes()
    {
        uint buffer;
        int alignment;
        Gl.GenBuffers(1, &buffer);
        Gl.GetIntegerv(Gl.UniformBufferAlignment, &alignment);
        _buffer = buffer;
        var unit = Math.Max(alignment / sizeof(Vector4), 1);
        // Rounds a figure's rows up to whole alignment units, because a bound range must start on
        // one. An alignment of 256 bytes is 16 rows, so 100 rows would take 112.
        _stride = (RowsPerFigure + unit - 1) / unit * unit;
    }

    public void Upload()
    {
        var figures = SkinnedRenderer.All;
        if (figures.Count == 0) return;
        if (_rows.Length < figures.Count * _stride) Array.Resize(ref _rows, figures.Count * _stride * 2);
        // A figure without a mesh keeps its unfilled block, so that the index alone gives the
        // offset. Draw skips it too.
        for (var i = 0; i < figures.Count; i++)
            if (figures[i].SharedMesh is not null) figures[i].WriteBones(_rows.AsSpan(i * _stride, RowsPerFigure));
        Gl.BindBuffer(Gl.UniformBuffer, _buffer);
        _room = Math.Max(_room, _rows.Length);
        // New storage lets the driver keep the old one for draws that still read it, instead of
        // waiting for them.
        Gl.BufferData(Gl.UniformBuffer, _room * sizeof(Vector4), null, Gl.StreamDraw);
        fixed (Vector4* data = _rows) Gl.BufferSubData(Gl.UniformBuffer, 0, figures.Count * _stride * sizeof(Vector4), data);
    }

    public void Draw(in PassView view)
    {
        var figures = SkinnedRenderer.All;
        for (var i = 0; i < figures.Count; i++)
        {
            var figure = figures[i];
            if (figure.SharedMesh is not { } mesh || !view.Sees(figure, figure.Bounds)) continue;
            Gl.BindBufferRange(Gl.UniformBuffer, Binding, _buffer, i * _stride * sizeof(Vector4), RowsPerFigure * sizeof(Vector4));
            for (var slot = 0; slot < mesh.SubMeshCount; slot++)
            {
                if (view.Kind == PassKind.Picture) Prepare(figure, slot);
                else SurfacePrograms.Use(SurfaceKind.Skinned, view.Kind, figure.MaterialOf(slot));
                GpuMesh.Of(mesh).Draw(slot);
            }
        }
    }

    public void Dispose()
    {
        var buffer = _buffer;
        if (Window.IsOpen) Gl.DeleteBuffers(1, &buffer);
    }

    private static void Prepare(SkinnedRenderer figure, int slot)
    {
        var (material, values) = (figure.MaterialOf(slot), figure.ValuesOf(slot));
        var program = SurfacePrograms.Use(SurfaceKind.Skinned, material, values);
        // A tint among the figure's own values wins over the colour of the material.
        program.Set("tint", values?.TryGet(Material.ColorName, out _) == true ? values.GetColor(Material.ColorName) : material.Color);
        program.Set("flash", values?.GetColor(Material.FlashName) ?? Color.Clear);
    }
}
