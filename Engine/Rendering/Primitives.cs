using System.Numerics;

namespace Engine;

/// <summary>Simple surfaces made by code.</summary>
public static class Primitives
{
    /// <summary>Creates a horizontal rectangle around the origin.</summary>
    public static Mesh Plane(float width, float depth, Color color) =>
        Quad(new Vector3(-width / 2, 0, -depth / 2), new Vector3(0, 0, depth), new Vector3(width, 0, 0), color);

    /// <summary>Upright around the origin; it faces along -z, towards a camera that looks forward.</summary>
    public static Mesh Card(float width, float height, Color color) =>
        Quad(new Vector3(-width / 2, -height / 2, 0), new Vector3(0, height, 0), new Vector3(width, 0, 0), color);

    /// <summary>Covers the whole picture, with a material that is on the screen.</summary>
    public static readonly Mesh Screen = Card(2, 2, Color.White);

    private static Mesh Quad(Vector3 corner, Vector3 up, Vector3 right, Color color)
    {
        var mesh = new Mesh
        {
            Vertices = [corner, corner + up, corner + up + right, corner + right],
            TextureCoordinates = [new(0, 1), new(0, 0), new(1, 0), new(1, 1)],
            Colors = [color, color, color, color],
            Triangles = [0, 1, 2, 0, 2, 3],
        };
        mesh.RecalculateNormals();
        mesh.RecalculateBounds();
        return mesh;
    }
}
