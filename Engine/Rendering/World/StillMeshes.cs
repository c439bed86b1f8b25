using System;

namespace Engine;

/// <summary>
/// Everything plain that doesn't move, in one buffer and in the places where it stands: what a camera sees of it is
/// drawn by a single call.
/// </summary>
internal sealed class StillMeshes : IDisposable
{
    private const int LeastWaste = 200_000;

    private readonly StillBuffer _buffer = new();
    private Entry[] _entries = new Entry[256];
    private int[] _counts = new int[256];
    private nint[] _offsets = new nint[256];
    private int _count;
    private int _wasted;

    /// <summary>Increases whenever a mesh is added or removed.</summary>
    public int Version { get; private set; }

    /// <summary>Returns a number with which the mesh can be removed.</summary>
    public int Add(MeshRenderer owner)
    {
        var (mesh, world) = (owner.Mesh!.Data, owner.Transform.ToWorld);
        var firstVertex = (uint)_buffer.VertexCount;
        var entry = new Entry { Owner = owner, First = _buffer.IndexCount, Bounds = mesh.Bounds.Transformed(world) };
        MeshVertex.Pack(mesh, _buffer.AddVertices(mesh.Vertices.Length), world);
        for (var slot = 0; slot < mesh.Triangles.Length; slot++)
        {
            if (!Scenery.CanMerge(owner, slot)) continue;
            var triangles = mesh.Triangles[slot];
            var indices = _buffer.AddIndices(triangles.Length);
            for (var i = 0; i < indices.Length; i++) indices[i] = firstVertex + (uint)triangles[i];
            entry.Count += triangles.Length;
        }
        if (_count == _entries.Length)
        {
            Array.Resize(ref _entries, _count * 2);
            Array.Resize(ref _counts, _count * 2);
            Array.Resize(ref _offsets, _count * 2);
        }
        _entries[_count] = entry;
        Version++;
        return _count++;
    }

    public void Remove(int number)
    {
        ref var entry = ref _entries[number];
        _wasted += entry.Count;
        entry.Owner = null;
        Version++;
    }

    /// <summary>
    /// For the eye the shapes come first, without their colours: then only what is in front is lit, which costs far more
    /// than to draw it twice.
    /// </summary>
    public void Draw(in PassView view)
    {
        _buffer.Upload();
        var runs = Find(view);
        SurfacePrograms.Use(SurfaceKind.Still, PassKind.Shadow);
        if (view.Kind == PassKind.Picture)
        {
            Gpu.SetState(BlendMode.Opaque, DepthMode.TestAndWrite, true);
            Gpu.SetColors(false);
            Draw(runs);
            Gpu.SetColors(true);
            SurfacePrograms.Use(SurfaceKind.Still, Material.Standard);
        }
        Draw(runs);
    }

    /// <summary>Closes the gaps that removed things left, once they are worth it. A new level then takes the place of the old one.</summary>
    public void Tidy()
    {
        if (_wasted <= LeastWaste || _wasted <= _buffer.IndexCount / 2) return;
        var old = _entries.AsSpan(0, _count).ToArray();
        _buffer.Clear();
        _count = _wasted = 0;
        foreach (var entry in old)
            if (entry.Owner is { } owner) owner.Place.Still = Add(owner);
    }

    public void Dispose() => _buffer.Dispose();

    private void Draw(int runs) => _buffer.Draw(_counts.AsSpan(0, runs), _offsets.AsSpan(0, runs));

    /// <summary>Collects what is in view. Neighbours in the buffer form one run. Returns the number of runs.</summary>
    private int Find(in PassView view)
    {
        var (runs, end) = (0, -1);
        for (var i = 0; i < _count; i++)
        {
            ref var entry = ref _entries[i];
            if (entry.Owner is null || !view.Sees(entry.Owner, entry.Bounds)) continue;
            if (entry.First == end) _counts[runs - 1] += entry.Count;
            else
            {
                _offsets[runs] = entry.First * sizeof(uint);
                _counts[runs++] = entry.Count;
            }
            end = entry.First + entry.Count;
        }
        return runs;
    }

    private struct Entry
    {
        public MeshRenderer? Owner;
        public Bounds Bounds;
        public int First;
        public int Count;
    }
}
