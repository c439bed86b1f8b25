/*
 * Packs mesh data into the compact vertices that GpuMesh uploads. Normals and colours shrink to
 * four bytes each, and arrays that are too short are filled with usual values. SkinVertex puts
 * bones and weights behind the same fields, so its layout extends that of MeshVertex.
 */
using System;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A vertex as the graphics card reads it.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct MeshVertex
{
    public Vector3 Position;
    public uint Normal;
    public uint Color;
    public Vector2 Texture;

    /// <summary>
    /// Follows the order and sizes of the fields above; change both together.
    /// </summary>
    public static readonly VertexField[] Layout =
        [new(0, 3), new(1, 4, VertexKind.SignedFraction), new(2, 4, VertexKind.Fraction), new(3, 2)];

    /// <summary>
    /// X goes into the lowest byte, and the highest stays 0. Nothing is clamped, so each part must
    /// lie within -1 to 1. Straight up gives 0x00007F00.
    /// </summary>
    public static uint PackNormal(Vector3 normal) =>
        (byte)(sbyte)(normal.X * 127) | (uint)(byte)(sbyte)(normal.Y * 127) << 8 | (uint)(byte)(sbyte)(normal.Z * 127) << 16;

    public static uint PackColor(Color color) => Part(color.R) | Part(color.G) << 8 | Part(color.B) << 16 | Part(color.A) << 24;

    /// <summary>
    /// Adding a half rounds to the nearest step, since the cast cuts off: 0.5 becomes 128.
    /// </summary>
    private static uint Part(float value) => (uint)(Math.Clamp(value, 0, 1) * 255 + 0.5f);

    /// <summary>Packs the vertices of a mesh, moved into the world if a place is given.</summary>
    public static void Pack(MeshData mesh, Span<MeshVertex> into, in Matrix4x4? place = null)
    {
        var world = place ?? Matrix4x4.Identity;
        // Normals turn by the transposed inverse, which keeps them upright on the surface when the
        // scale is uneven.
        Matrix4x4.Invert(world, out var inverse);
        var turn = Matrix4x4.Transpose(inverse);
        // The target sets the count, so it must not be longer than the mesh's vertices.
        for (var i = 0; i < into.Length; i++)
        {
            var normal = i < mesh.Normals.Length ? mesh.Normals[i] : Vector3.UnitY;
            if (place is not null) normal = Vector3.Normalize(Vector3.TransformNormal(normal, turn));
            into[i] = new MeshVertex
            {
                Position = place is null ? mesh.Vertices[i] : Vector3.Transform(mesh.Vertices[i], world),
                Normal = PackNormal(normal),
                Color = i < mesh.Colors.Length ? PackColor(mesh.Colors[i]) : 0xFFFFFFFF,
                Texture = i < mesh.Texture.Length ? mesh.Texture[i] : default,
            };
        }
    }
}

/// <summary>The same for a mesh that bones move.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct SkinVertex
{
    public MeshVertex Surface;
    /// <summary>
    /// One byte for each bone, so only the numbers 0 to 255 fit.
    /// </summary>
    public uint Bones;
    public uint Weights;

    public static readonly VertexField[] Layout =
        [.. MeshVertex.Layout, new(4, 4, VertexKind.Integer), new(5, 4, VertexKind.Fraction)];

    public static SkinVertex Make(MeshVertex surface, in BoneWeight weight)
    {
        // Rounded so that the four parts still add up to the whole.
        var (second, third, fourth) = (Part(weight.Weight1), Part(weight.Weight2), Part(weight.Weight3));
        // Weight0 isn't read; the first bone gets what the others leave. Weights of 0.5, 0.25 and
        // 0.25 give 127, 64 and 64. Min keeps the unsigned subtraction from wrapping below 0.
        var first = 255 - Math.Min(255, second + third + fourth);
        return new SkinVertex
        {
            Surface = surface,
            Bones = (uint)(byte)weight.Bone0 | (uint)(byte)weight.Bone1 << 8 | (uint)(byte)weight.Bone2 << 16 | (uint)(byte)weight.Bone3 << 24,
            Weights = first | second << 8 | third << 16 | fourth << 24,
        };
    }

    private static uint Part(float value) => (uint)(Math.Clamp(value, 0, 1) * 255 + 0.5f);
}
