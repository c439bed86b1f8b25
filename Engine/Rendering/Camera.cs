using System;
using System.Numerics;

namespace Engine;

public enum ClearMode
{
    Sky,
    Color,

    /// <summary>Clears only the depth, and so draws over what is already there.</summary>
    DepthOnly,
}

public enum CameraKind
{
    Game,
    Preview,
    Other,
}

/// <summary>
/// An eye in the world. While it is enabled it draws each frame, lower <see cref="DrawOrder"/> first, into its
/// <see cref="Target"/> or else the window. A disabled one draws only when <see cref="Render"/> is called.
/// </summary>
public sealed class Camera : Component
{
    public RenderTarget? Target { get; set; }

    /// <summary>One bit for each layer that the camera sees.</summary>
    [Authored]
    public LayerMask CullingMask { get; set; } = LayerMask.All;

    [Authored]
    public ClearMode Clear { get; set; }

    [Authored]
    public Color Background { get; set; } = Color.Black;

    [Authored]
    public bool Orthographic { get; set; }

    /// <summary>Half the height that an orthographic camera sees.</summary>
    [Authored]
    public float Size { get; set; } = 5;

    /// <summary>The vertical field of view in degrees.</summary>
    [Authored]
    public float FieldOfView { get; set; } = 30;

    [Authored]
    public float Near { get; set; } = 0.3f;

    [Authored]
    public float Far { get; set; } = 300;

    [Authored]
    public int DrawOrder { get; set; }

    [Authored]
    public CameraKind Kind { get; set; }

    public int PixelWidth => Target?.Width ?? Window.Width;

    public int PixelHeight => Target?.Height ?? Window.Height;

    /// <summary>From the world to the camera's own space: x right, y up, z away from it.</summary>
    public Matrix4x4 View
    {
        get
        {
            var pose = Matrix4x4.CreateFromQuaternion(Transform.Rotation);
            pose.Translation = Transform.Position;
            return Matrix4x4.Invert(pose, out var view) ? view : Matrix4x4.Identity;
        }
    }

    /// <summary>From the camera's space to the card's, where all that is seen lies between -1 and 1.</summary>
    public Matrix4x4 Projection
    {
        get
        {
            var aspect = (float)PixelWidth / PixelHeight;
            var depth = Far - Near;
            if (Orthographic)
                return new Matrix4x4(1 / (Size * aspect), 0, 0, 0, 0, 1 / Size, 0, 0, 0, 0, 2 / depth, 0, 0, 0, -(Far + Near) / depth, 1);
            var scale = 1 / MathF.Tan(FieldOfView * Rotations.ToRadians / 2);
            return new Matrix4x4(scale / aspect, 0, 0, 0, 0, scale, 0, 0, 0, 0, (Far + Near) / depth, 1, 0, 0, -2 * Far * Near / depth, 0);
        }
    }

    public void Render() => WorldRenderer.Render(this);

    /// <summary>Pixels from the lower left corner, and the distance along the view, negative behind the camera.</summary>
    public Vector3 WorldToScreen(Vector3 point)
    {
        var seen = Vector3.Transform(point, View);
        var clip = Vector4.Transform(seen, Projection);
        var w = MathF.Abs(clip.W) < 1e-6f ? 1e-6f : clip.W;
        return new Vector3((clip.X / w + 1) / 2 * PixelWidth, (clip.Y / w + 1) / 2 * PixelHeight, seen.Z);
    }

    /// <summary>From the near plane through a pixel, counted from the lower left corner.</summary>
    public Ray ScreenToRay(Vector2 pixel)
    {
        var projection = Projection;
        var x = (pixel.X / PixelWidth * 2 - 1) / projection.M11;
        var y = (pixel.Y / PixelHeight * 2 - 1) / projection.M22;
        var start = Orthographic ? new Vector3(x, y, Near) : new Vector3(x, y, 1) * Near;
        var way = Orthographic ? Vector3.UnitZ : Vector3.Normalize(new Vector3(x, y, 1));
        return new Ray(Transform.Position + Transform.ToWorldDirection(start), Transform.ToWorldDirection(way));
    }

    protected internal override void Enabling() => WorldRenderer.Add(this);

    protected internal override void Disabling() => WorldRenderer.Remove(this);
}
