using System;

namespace Engine;

internal enum VertexKind
{
    Float,

    /// <summary>Bytes that reach the shader as 0 to 1.</summary>
    Fraction,

    /// <summary>Signed bytes that reach the shader as -1 to 1.</summary>
    SignedFraction,

    /// <summary>Bytes that stay whole numbers.</summary>
    Integer,
}

/// <summary>One field of a vertex: the shader's slot, how many numbers, and of which kind. Fields follow without gaps.</summary>
internal readonly record struct VertexField(uint Slot, int Count, VertexKind Kind = VertexKind.Float)
{
    /// <summary>Describes the bound vertex buffer to the bound array.</summary>
    public static unsafe void Attach(ReadOnlySpan<VertexField> layout, int size)
    {
        nint offset = 0;
        foreach (var field in layout)
        {
            Gl.EnableVertexAttribArray(field.Slot);
            var type = field.Kind switch { VertexKind.Float => Gl.FloatType, VertexKind.SignedFraction => Gl.ByteType, _ => Gl.UnsignedByte };
            if (field.Kind == VertexKind.Integer) Gl.VertexAttribIPointer(field.Slot, field.Count, type, size, offset);
            else Gl.VertexAttribPointer(field.Slot, field.Count, type, field.Kind == VertexKind.Float ? (byte)0 : (byte)1, size, offset);
            offset += field.Count * (field.Kind == VertexKind.Float ? 4 : 1);
        }
        if (offset != size) throw new ArgumentException($"the fields take {offset} bytes, but a vertex has {size}");
    }
}

/// <summary>
/// Vertices in graphics memory, with indices if they are shared. Written once it lies where drawing is fastest;
/// a <paramref name="dynamic"/> one may be filled anew each frame.
/// </summary>
internal sealed unsafe class VertexBuffer<TVertex> : IDisposable where TVertex : unmanaged
{
    private readonly bool _dynamic;
    private readonly uint _array;
    private readonly uint _vertices;
    private readonly uint _indices;
    private nint _vertexRoom;
    private nint _indexRoom;

    public VertexBuffer(bool dynamic, params ReadOnlySpan<VertexField> layout)
    {
        _dynamic = dynamic;
        uint array, vertices, indices;
        Gl.GenVertexArrays(1, &array);
        Gl.GenBuffers(1, &vertices);
        Gl.GenBuffers(1, &indices);
        (_array, _vertices, _indices) = (array, vertices, indices);
        Gl.BindVertexArray(_array);
        Gl.BindBuffer(Gl.ArrayBuffer, _vertices);
        Gl.BindBuffer(Gl.ElementBuffer, _indices);
        VertexField.Attach(layout, sizeof(TVertex));
        Gl.BindVertexArray(0);
    }

    public int VertexCount { get; private set; }

    public int IndexCount { get; private set; }

    public void SetVertices(ReadOnlySpan<TVertex> vertices)
    {
        VertexCount = vertices.Length;
        Gl.BindBuffer(Gl.ArrayBuffer, _vertices);
        fixed (TVertex* data = vertices) Fill(Gl.ArrayBuffer, data, (nint)vertices.Length * sizeof(TVertex), ref _vertexRoom);
    }

    public void SetIndices(ReadOnlySpan<uint> indices)
    {
        IndexCount = indices.Length;
        // The binding belongs to the array, so the array must be bound too.
        Gl.BindVertexArray(_array);
        fixed (uint* data = indices) Fill(Gl.ElementBuffer, data, (nint)indices.Length * sizeof(uint), ref _indexRoom);
        Gl.BindVertexArray(0);
    }

    /// <summary>Draws triangles: all of them, or a run of indices (of vertices, where there are no indices).</summary>
    public void Draw(int first = 0, int count = -1, uint kind = Gl.Triangles)
    {
        if (count < 0) count = (IndexCount > 0 ? IndexCount : VertexCount) - first;
        if (count <= 0) return;
        Gl.BindVertexArray(_array);
        if (IndexCount > 0) Gl.DrawElements(kind, count, Gl.UnsignedInt, first * sizeof(uint));
        else Gl.DrawArrays(kind, first, count);
        Gpu.DrawCalls++;
        Gl.BindVertexArray(0);
    }

    /// <summary>Draws the same run once for each instance.</summary>
    public void DrawInstances(InstanceBuffer instances, int firstInstance, int instanceCount, int first, int count)
    {
        Gl.BindVertexArray(_array);
        instances.Attach(firstInstance);
        Gl.DrawElementsInstanced(Gl.Triangles, count, Gl.UnsignedInt, first * sizeof(uint), instanceCount);
        Gpu.DrawCalls++;
        Gl.BindVertexArray(0);
    }

    public void Dispose()
    {
        if (!Window.IsOpen) return;
        var (array, vertices, indices) = (_array, _vertices, _indices);
        Gl.DeleteVertexArrays(1, &array);
        Gl.DeleteBuffers(1, &vertices);
        Gl.DeleteBuffers(1, &indices);
    }

    private void Fill(uint buffer, void* data, nint size, ref nint room)
    {
        if (!_dynamic)
        {
            Gl.BufferData(buffer, size, data, Gl.StaticDraw);
            return;
        }
        // Fresh room each time, so that the card can go on reading the old one.
        if (size > room) room = Math.Max(size, room * 2);
        Gl.BufferData(buffer, room, null, Gl.StreamDraw);
        if (size > 0) Gl.BufferSubData(buffer, 0, size, data);
    }
}
