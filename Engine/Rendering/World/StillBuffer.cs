/*
 * Keeps one growing pair of vertex and index buffers for merged meshes. AddVertices and AddIndices
 * hand out spans in waiting lists, Upload appends those lists to the buffers on the card, and Draw
 * takes many runs of indices in one call. The counts include what still waits, so StillMeshes can
 * use them as start positions before anything is sent. Upload has to come before Draw, or new runs
 * would lie beyond what the card holds.
 */
using System;
using System.Collections.Generic;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Vertices and indices that only grow in number, and many runs of them drawn by one call.</summary>
internal sealed unsafe class StillBuffer : IDisposable
{
    /// <summary>A whole level goes to the card in portions, so that it is never in memory twice.</summary>
    private const int MostWaiting = 16_000;

    private readonly uint _array;
    private uint _vertices;
    private uint _indices;
    /// <summary>
    /// Both rooms count elements, not bytes.
    /// </summary>
    private int _vertexRoom;
    private int _indexRoom;
    private readonly List<MeshVertex> _newVertices = [];
    private readonly List<uint> _newIndices = [];

    public StillBuffer()
    {
        uint array;
        Gl.GenVertexArrays(1, &array);
        _array = array;
    }

    public int VertexCount { get; private set; }

    public int IndexCount { get; private set; }

    /// <summary>Frees the memory too, because the next level may be much smaller.</summary>
    public void Clear()
    {
        VertexCount = IndexCount = _vertexRoom = _indexRoom = 0;
        _newVertices.Clear();
        _newIndices.Clear();
        // Deletes while the names are still known; the zeros then make Append start with new
        // buffers.
        DeleteBuffers();
        _vertices = _indices = 0;
    }

    /// <summary>Room for more vertices, to be filled at once.</summary>
    public Span<MeshVertex> AddVertices(int count)
    {
        // Sends before the new ones are counted, since Append takes the total less the waiting
        // ones as already sent.
        if (_newVertices.Count > MostWaiting) Upload();
        VertexCount += count;
        return Grow(_newVertices, count);
    }

    public Span<uint> AddIndices(int count)
    {
        IndexCount += count;
        return Grow(_newIndices, count);
    }

    /// <summary>Sends what came since the last time.</summary>
    public void Upload()
    {
        if (_newIndices.Count == 0) return;
        Append(ref _vertices, ref _vertexRoom, VertexCount, CollectionsMarshal.AsSpan(_newVertices));
        Append(ref _indices, ref _indexRoom, IndexCount, CollectionsMarshal.AsSpan(_newIndices));
        _newVertices.Clear();
        _newIndices.Clear();
        // Append may have replaced either buffer, so the vertex array must be given the names and
        // the layout again.
        Gl.BindVertexArray(_array);
        Gl.BindBuffer(Gl.ArrayBuffer, _vertices);
        Gl.BindBuffer(Gl.ElementBuffer, _indices);
        VertexField.Attach(MeshVertex.Layout, sizeof(MeshVertex));
        Gl.BindVertexArray(0);
    }

    /// <summary>Draws runs of indices, given by their lengths and the bytes before them.</summary>
    public void Draw(ReadOnlySpan<int> counts, ReadOnlySpan<nint> offsets)
    {
        if (counts.Length == 0) return;
        Gl.BindVertexArray(_array);
        fixed (int* count = counts)
        fixed (nint* offset = offsets)
            Gl.MultiDrawElements(Gl.Triangles, count, Gl.UnsignedInt, offset, counts.Length);
        Gpu.DrawCalls++;
        Gl.BindVertexArray(0);
    }

    public void Dispose()
    {
        if (!Window.IsOpen) return;
        var array = _array;
        Gl.DeleteVertexArrays(1, &array);
        DeleteBuffers();
    }

    private void DeleteBuffers()
    {
        var buffers = stackalloc uint[] { _vertices, _indices };
        Gl.DeleteBuffers(2, buffers);
    }

    private static Span<T> Grow<T>(List<T> list, int count)
    {
        var start = list.Count;
        // SetCount doesn't clear the new elements, and the span points into the list's own memory.
        // The caller must fill all of it before the list grows again.
        CollectionsMarshal.SetCount(list, start + count);
        return CollectionsMarshal.AsSpan(list)[start..];
    }

    private static void Append<T>(ref uint buffer, ref int room, int total, ReadOnlySpan<T> added) where T : unmanaged
    {
        // The bytes that were sent before. With a total of 1100 and 100 added, the new elements
        // start after 1000 old ones.
        nint old = (total - added.Length) * sizeof(T);
        if (total > room)
        {
            // Grows by half or more, so that many small additions seldom copy: a room of 1000 and
            // a total of 1100 give 1500.
            room = Math.Max(total, room * 3 / 2);
            uint grown;
            Gl.GenBuffers(1, &grown);
            Gl.BindBuffer(Gl.CopyWriteBuffer, grown);
            Gl.BufferData(Gl.CopyWriteBuffer, (nint)room * sizeof(T), null, Gl.StaticDraw);
            if (buffer != 0)
            {
                Gl.BindBuffer(Gl.CopyReadBuffer, buffer);
                // Copies from buffer to buffer, as the lists no longer hold what was sent.
                if (old > 0) Gl.CopyBufferSubData(Gl.CopyReadBuffer, Gl.CopyWriteBuffer, 0, 0, old);
                var gone = buffer;
                Gl.DeleteBuffers(1, &gone);
            }
            buffer = grown;
        }
        Gl.BindBuffer(Gl.CopyWriteBuffer, buffer);
        fixed (T* data = added) Gl.BufferSubData(Gl.CopyWriteBuffer, old, (nint)added.Length * sizeof(T), data);
    }
}
