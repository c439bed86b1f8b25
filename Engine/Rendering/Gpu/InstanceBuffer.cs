using System;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>What one of many equal things has for itself: its place and its colours.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct Instance
{
    /// <summary>Each gives one coordinate in the world by its product with (x, y, z, 1).</summary>
    public Vector4 RowX, RowY, RowZ;

    public uint Tint;
    public uint Flash;

    public void Place(in Matrix4x4 m)
    {
        RowX = new Vector4(m.M11, m.M21, m.M31, m.M41);
        RowY = new Vector4(m.M12, m.M22, m.M32, m.M42);
        RowZ = new Vector4(m.M13, m.M23, m.M33, m.M43);
    }
}

/// <summary>The instances of one pass, written to the card in one go.</summary>
internal sealed unsafe class InstanceBuffer : IDisposable
{
    private const uint FirstSlot = 6;

    private readonly uint _id;
    private Instance[] _instances = new Instance[256];
    private int _room;

    public InstanceBuffer()
    {
        uint id;
        Gl.GenBuffers(1, &id);
        _id = id;
    }

    public int Count { get; private set; }

    public void Clear() => Count = 0;

    public ref Instance Add()
    {
        if (Count == _instances.Length) Array.Resize(ref _instances, Count * 2);
        return ref _instances[Count++];
    }

    public void Upload()
    {
        if (Count == 0) return;
        if (Count > _room) _room = _instances.Length;
        Gl.BindBuffer(Gl.ArrayBuffer, _id);
        Gl.BufferData(Gl.ArrayBuffer, _room * sizeof(Instance), null, Gl.StreamDraw);
        fixed (Instance* data = _instances) Gl.BufferSubData(Gl.ArrayBuffer, 0, Count * sizeof(Instance), data);
    }

    /// <summary>Makes the bound vertex array read its instances from here on.</summary>
    public void Attach(int first)
    {
        Gl.BindBuffer(Gl.ArrayBuffer, _id);
        nint offset = first * sizeof(Instance);
        for (uint slot = FirstSlot; slot < FirstSlot + 5; slot++)
        {
            var isRow = slot < FirstSlot + 3;
            Gl.EnableVertexAttribArray(slot);
            Gl.VertexAttribDivisor(slot, 1);
            Gl.VertexAttribPointer(slot, 4, isRow ? Gl.FloatType : Gl.UnsignedByte, isRow ? (byte)0 : (byte)1, sizeof(Instance), offset);
            offset += isRow ? sizeof(Vector4) : sizeof(uint);
        }
    }

    public void Dispose()
    {
        var id = _id;
        if (Window.IsOpen) Gl.DeleteBuffers(1, &id);
    }
}
