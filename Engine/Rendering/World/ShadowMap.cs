using System;
using System.Numerics;

namespace Engine;

/// <summary>
/// How far the sun sees, around the place that a camera looks at. The map keeps its size and moves only by whole
/// texels while the camera moves, so that the edges of shadows stand still.
/// </summary>
internal sealed unsafe class ShadowMap : IDisposable
{
    public const int Slot = 0;

    /// <summary>Casters this far above the view still throw their shadows into it.</summary>
    private const float Above = 80;

    /// <summary>Things up to the first height surely get shadows, those up to the second where the map has room.</summary>
    private const float Tall = 12, Tallest = 20;

    private readonly uint _texture;
    private readonly uint _frame;
    private readonly int _size;

    public ShadowMap(int size)
    {
        _size = size;
        uint texture, frame;
        Gl.GenTextures(1, &texture);
        Gpu.Bind(Slot, texture);
        Gl.TexImage2D(Gl.Texture2D, 0, Gl.DepthComponent24, size, size, 0, Gl.DepthComponent, Gl.UnsignedInt, null);
        Gl.TexParameteri(Gl.Texture2D, Gl.MinFilter, Gl.Linear);
        Gl.TexParameteri(Gl.Texture2D, Gl.MagFilter, Gl.Linear);
        Gl.TexParameteri(Gl.Texture2D, Gl.WrapS, Gl.ClampToEdge);
        Gl.TexParameteri(Gl.Texture2D, Gl.WrapT, Gl.ClampToEdge);
        Gl.TexParameteri(Gl.Texture2D, Gl.CompareMode, Gl.CompareRefToTexture);
        Gl.TexParameteri(Gl.Texture2D, Gl.CompareFunc, (int)Gl.LessOrEqual);
        Gl.GenFramebuffers(1, &frame);
        Gl.BindFramebuffer(Gl.Framebuffer, frame);
        Gl.FramebufferTexture2D(Gl.Framebuffer, Gl.DepthAttachment, Gl.Texture2D, texture, 0);
        Gl.DrawBuffer(Gl.Zero);
        Gl.ReadBuffer(Gl.Zero);
        (_texture, _frame) = (texture, frame);
    }

    /// <summary>From the sun's view, -1 to 1, to the map, 0 to 1.</summary>
    public static readonly Matrix4x4 ToTexture = Matrix4x4.CreateScale(0.5f) * Matrix4x4.CreateTranslation(0.5f, 0.5f, 0.5f);

    public int Size => _size;

    /// <summary>The sun's view of what the camera sees; gives the side of one texel in metres.</summary>
    public float Fit(Camera camera, Vector3 toSun, out Matrix4x4 view)
    {
        var (center, radius) = FindView(camera);
        var turn = Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(Rotations.Look(-toSun)));
        var texel = radius * 2 / _size;
        var at = Vector3.Transform(center, turn);
        at.X = MathF.Floor(at.X / texel) * texel;
        at.Y = MathF.Floor(at.Y / texel) * texel;
        var depth = radius * 2 + Above;
        view = turn * Matrix4x4.CreateTranslation(-at + new Vector3(0, 0, Above / 2))
            * Matrix4x4.CreateScale(1 / radius, 1 / radius, 2 / depth);
        return texel;
    }

    /// <summary>The part of the sun's view from which shadows can fall into the camera's. A narrow window needs far from all of it.</summary>
    public static Matrix4x4 Narrow(Matrix4x4 view, Camera camera)
    {
        Span<Vector3> corners = stackalloc Vector3[8];
        FindCorners(camera, corners, Tallest);
        var box = Bounds.Empty;
        foreach (var corner in corners) box = box.With(Vector3.Clamp(Vector3.Transform(corner, view), -Vector3.One, Vector3.One));
        var half = box.Size / 2 + new Vector3(0.02f);
        return view * Matrix4x4.CreateTranslation(-box.Center.X, -box.Center.Y, 0) * Matrix4x4.CreateScale(1 / half.X, 1 / half.Y, 1);
    }

    public void Begin()
    {
        Gl.BindFramebuffer(Gl.Framebuffer, _frame);
        Gl.Viewport(0, 0, _size, _size);
        Gpu.SetState(BlendMode.Opaque, DepthMode.TestAndWrite, true);
        // The map isn't upside down like the pictures, so the sides that face the sun turn the other way.
        Gl.FrontFace(Gl.Clockwise);
        Gl.Clear(Gl.DepthBit);
        Gl.Enable(Gl.PolygonOffsetFill);
        Gl.PolygonOffset(1.5f, 2);
    }

    public void End()
    {
        Gl.Disable(Gl.PolygonOffsetFill);
        Gl.FrontFace(Gl.CounterClockwise);
        Gpu.Bind(Slot, _texture);
    }

    public void Dispose()
    {
        if (!Window.IsOpen) return;
        var (texture, frame) = (_texture, _frame);
        Gl.DeleteTextures(1, &texture);
        Gl.DeleteFramebuffers(1, &frame);
    }

    /// <summary>Of the ground that is in view.</summary>
    public static Vector3 MiddleOf(Camera camera) => FindView(camera).Center;

    /// <summary>A ball around the part of the ground that is in view. Its size doesn't depend on where the camera turns.</summary>
    private static (Vector3 Center, float Radius) FindView(Camera camera)
    {
        Span<Vector3> corners = stackalloc Vector3[8];
        FindCorners(camera, corners, Tall);
        var (center, radius) = (Vector3.Zero, 0f);
        foreach (var corner in corners) center += corner / 8;
        foreach (var corner in corners) radius = MathF.Max(radius, Vector3.Distance(corner, center));
        return (center, MathF.Ceiling(radius));
    }

    /// <summary>Where the edges of the view meet the ground, and where they pass a height: roofs and heads are in view as well.</summary>
    private static void FindCorners(Camera camera, Span<Vector3> corners, float height)
    {
        var reach = Atmosphere.Current.ShadowReach;
        for (var i = 0; i < 4; i++)
        {
            var ray = camera.ScreenToRay(new Vector2((i & 1) * camera.PixelWidth, (i >> 1) * camera.PixelHeight));
            var toGround = ray.Direction.Y < -0.01f ? -ray.Origin.Y / ray.Direction.Y : reach;
            var end = Math.Clamp(toGround, 5, reach);
            corners[i * 2] = ray.At(end);
            corners[i * 2 + 1] = ray.At(MathF.Max(end - height / MathF.Max(-ray.Direction.Y, 0.3f), 0));
        }
    }
}
