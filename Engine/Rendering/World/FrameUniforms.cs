/*
 * Gathers camera, sky, haze, sun, lamps, shadow and ground shade in one block and sends it to a
 * uniform buffer. The setters change only the copy in memory; shaders see nothing of it until
 * Upload, which sends the whole block. SetCamera also chooses the sun, so it must run before
 * SetShadow, which writes that direction into the block. A pass with another view calls SetView
 * and Upload again, as GroundShade does.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The block of Frame.glsl: light, air and camera, sent once for all programs.</summary>
internal sealed unsafe class FrameUniforms : IDisposable
{
    public const int Binding = 0;

    private static readonly Vector3 StandardSun = -Vector3.Normalize(new Vector3(0.74f, -1, 0.48f));
    private static readonly Color StandardSunColor = new(0.89f, 0.75f, 0.5f);

    private readonly uint _buffer;
    private Block _block;

    public FrameUniforms()
    {
        uint buffer;
        Gl.GenBuffers(1, &buffer);
        _buffer = buffer;
    }

    /// <summary>Towards the sun.</summary>
    public Vector3 SunDirection { get; private set; }

    public void SetCamera(Camera camera, int width, int height)
    {
        // The remainder is taken before the cast, since a large float loses its fine steps. A time
        // of 3725 is sent as 125, so the value jumps back to 0 at each 3600.
        _block.Eye = new Vector4(camera.Transform.Position, (float)(Time.Now % 3600));
        _block.Forward = new Vector4(camera.Transform.Forward, camera.Orthographic ? 0 : 1);
        var air = Atmosphere.Current;
        _block.SkyAbove = Of(air.SkyLight);
        _block.SkyBelow = Of(air.GroundLight);
        _block.Haze = Of(air.Haze.WithAlpha(camera.Kind == CameraKind.Game ? air.HazeAmount : 0));
        _block.HazeRange = new Vector4(air.HazeStart, air.HazeEnd, width, height);
        SetLights(Light.All, camera);
    }

    public void SetView(in Matrix4x4 viewProjection) => _block.ViewProjection = viewProjection;

    /// <summary>A texel of no size means that there are no shadows.</summary>
    public void SetShadow(in Matrix4x4 toShadow, float texel)
    {
        _block.ToShadow = toShadow;
        _block.SunDirection = new Vector4(SunDirection, texel);
    }

    public void SetGroundShade(Vector4 place) => _block.ShadePlace = place;

    public void Upload()
    {
        Gl.BindBuffer(Gl.UniformBuffer, _buffer);
        fixed (Block* data = &_block) Gl.BufferData(Gl.UniformBuffer, sizeof(Block), data, Gl.StreamDraw);
        Gl.BindBufferBase(Gl.UniformBuffer, Binding, _buffer);
    }

    public void Dispose()
    {
        var buffer = _buffer;
        if (Window.IsOpen) Gl.DeleteBuffers(1, &buffer);
    }

    private void SetLights(List<Light> lights, Camera camera)
    {
        Light? sun = null;
        var any = false;
        foreach (var light in lights)
        {
            if ((light.CullingMask & camera.CullingMask) == LayerMask.None) continue;
            any = true;
            // A light for a few layers, such as that of a preview, comes before one for all.
            if (light.Type == LightType.Directional
                && (sun is null || BitOperations.PopCount(light.CullingMask.Bits) < BitOperations.PopCount(sun.CullingMask.Bits)))
                sun = light;
        }
        SunDirection = sun is null ? StandardSun : -sun.Transform.Forward;
        // If no light reaches the camera, the standard sun shines. If some do but none is
        // directional, the sun is black, and only the lamps give light.
        _block.SunColor = any ? sun is null ? default : Of(sun.Color * sun.Intensity) : Of(StandardSunColor);
        var count = 0;
        foreach (var light in lights)
        {
            // Four lamps fit into the block. Further ones are dropped in the order of the list,
            // not by distance.
            if (light == sun || count == 4 || (light.CullingMask & camera.CullingMask) == LayerMask.None) continue;
            // A second directional light becomes a lamp 100,000 units away against its direction,
            // so that its rays are nearly parallel, with a range far beyond that.
            var far = light.Type == LightType.Directional;
            // The cosine of half the angle, 0.87 for a spot of 60 degrees. Other lights get -1,
            // the cosine of 180 degrees, which shuts out no direction. It is added after the
            // intensity, which must not scale it.
            var cone = light.Type == LightType.Spot ? MathF.Cos(light.SpotAngle / 2 * Rotations.ToRadians) : -1;
            _block.LampPlace[count] = far ? new Vector4(light.Transform.Forward * -1e5f, 1e9f) : new Vector4(light.Transform.Position, light.Range);
            _block.LampColor[count] = new Vector4(light.Color.R, light.Color.G, light.Color.B, 0) * light.Intensity + new Vector4(0, 0, 0, cone);
            _block.LampDirection[count++] = new Vector4(light.Transform.Forward, 0);
        }
        // Unused lamps get a range of 0; their colour and direction may still be those of an
        // earlier camera.
        for (; count < 4; count++) _block.LampPlace[count] = default;
    }

    private static Vector4 Of(Color color) => new(color.R, color.G, color.B, color.A);

    [InlineArray(4)]
    private struct Four
    {
        private Vector4 _first;
    }

    /// <summary>
    /// Upload copies these 464 bytes as they lie, so order and types must match the block in
    /// Frame.glsl.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct Block
    {
        public Matrix4x4 ViewProjection, ToShadow;
        public Vector4 Eye, Forward, SunDirection, SunColor, SkyAbove, SkyBelow, Haze, HazeRange, ShadePlace;
        public Four LampPlace, LampColor, LampDirection;
    }
}
