using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Draws the meshes of all canvases: overlays directly into the window, panels in the world through their cameras.</summary>
internal static class CanvasRenderer
{
    private const string Vertex = """
        layout(location = 0) in vec2 position;
        layout(location = 1) in vec2 uv;
        layout(location = 2) in vec4 color;
        layout(location = 3) in vec4 ink;
        uniform mat4 place;
        uniform float alpha;
        out vec2 atUv;
        out vec4 atColor;
        flat out vec4 atInk;
        void main()
        {
            atUv = uv;
            atColor = color * alpha;
            atInk = ink * 255.0;
            gl_Position = place * vec4(position, 0.0, 1.0);
        }
        """;

    private const string Fragment = """
        in vec2 atUv;
        in vec4 atColor;
        flat in vec4 atInk;
        uniform sampler2D art;
        out vec4 result;
        void main()
        {
            vec4 texel = texture(art, atUv);
            // A letter's texture is a distance field. Its edge is blended over the width of one pixel.
            float blend = max(fwidth(texel.a) * 0.6, atInk.z / 255.0) + 0.001;
            float edge = atInk.y / 255.0;
            float letter = smoothstep(edge - blend, edge + blend, texel.a);
            float lit = step(7.5, atInk.x);
            float kind = atInk.x - 8.0 * lit;
            if (kind > 2.5) texel = vec4(1.0 - texel.a);
            else if (kind > 1.5) texel = vec4(texel.rgb * texel.a, texel.a);
            else if (kind > 0.5) texel = vec4(letter);
            vec4 color = texel * atColor;
            float grey = dot(color.rgb, vec3(0.30, 0.59, 0.11));
            color.rgb = mix(color.rgb, vec3(grey), atInk.w / 255.0);
            // What the mouse points at becomes lighter in its own colour, dark parts the most. Mixed with white, they would look disabled.
            float brightness = max(color.r, max(color.g, color.b)) / max(color.a, 0.001);
            result = vec4(min(color.rgb * (1.0 + lit * mix(0.65, 0.12, brightness)), vec3(color.a)), color.a);
        }
        """;

    private static ShaderProgram? _shader;

    /// <summary>Rebuilds the meshes of the canvases that have changed. Nothing is drawn to the window yet.</summary>
    public static void Refresh()
    {
        if (!Window.IsOpen) return;
        Pictures.Look();
        // When the shared texture is full, it starts over, and then every mesh has to be rebuilt.
        for (var tries = 0; tries < 4; tries++)
        {
            var generation = ArtSheet.Generation;
            Refresh(Canvases.Overlays);
            Refresh(Canvases.Panels);
            if (generation == ArtSheet.Generation) return;
        }
    }

    public static void DrawOverlays()
    {
        var sheets = Canvases.Overlays;
        if (sheets.Count == 0 || !Window.IsOpen) return;
        Begin();
        var pixels = Gpu.FromPixels(Window.Width, Window.Height);
        for (var i = 0; i < sheets.Count; i++) Draw(sheets[i], Flat(sheets[i].Transform.ToWorld * pixels));
        Gpu.Restore();
    }

    public static void DrawPanels()
    {
        var sheets = Canvases.Panels;
        if (sheets.Count == 0 || !Window.IsOpen) return;
        Begin();
        for (var i = 0; i < sheets.Count; i++)
        {
            if (sheets[i].Eye is not { } camera || !sheets[i].IsShownBy(camera)) continue;
            var place = sheets[i].Transform.ToWorld * camera.View * camera.Projection;
            if (InView(sheets[i].Sheet.Reach, place)) Draw(sheets[i], place);
        }
        Gpu.Restore();
    }

    /// <summary>Draws something invisible, because drivers compile a shader at its first use, which takes long.</summary>
    public static void WarmUp()
    {
        using var blank = new CanvasSheet();
        blank.Fill(Color.Clear);
        Begin();
        _shader!.Set("place", Matrix4x4.Identity);
        _shader.Set("alpha", 1f);
        blank.Draw(_shader);
        Gpu.Restore();
    }

    public static void End()
    {
        _shader?.Dispose();
        _shader = null;
        Pictures.Clear();
    }

    private static void Begin()
    {
        _shader ??= new ShaderProgram("canvas", Vertex, Fragment);
        _shader.Use();
        Gpu.SetState(BlendMode.Premultiplied, DepthMode.Off, false);
    }

    private static void Draw(Canvas canvas, in Matrix4x4 place)
    {
        var alpha = CanvasPainter.AlphaAbove(canvas);
        if (alpha <= 0.002f) return;
        _shader!.Set("place", place);
        _shader.Set("alpha", alpha);
        canvas.Sheet.Draw(_shader);
    }

    private static void Refresh(IReadOnlyList<Canvas> sheets)
    {
        for (var i = 0; i < sheets.Count; i++) sheets[i].Sheet.Refresh(sheets[i], Density(sheets[i].Root));
    }

    /// <summary>Returns false if a rectangle is certainly outside the camera's view.</summary>
    private static bool InView(Rect reach, in Matrix4x4 place)
    {
        var beyond = 0b1111;
        for (var i = 0; i < 4; i++)
        {
            var at = Vector4.Transform(reach.Min + reach.Size * new Vector2(i % 2, i / 2), place);
            beyond &= (at.X < -at.W ? 1 : 0) | (at.X > at.W ? 2 : 0) | (at.Y < -at.W ? 4 : 0) | (at.Y > at.W ? 8 : 0);
        }
        return beyond == 0;
    }

    /// <summary>Removes the depth. Otherwise rotated graphics would be clipped at the near or far plane.</summary>
    private static Matrix4x4 Flat(Matrix4x4 matrix)
    {
        (matrix.M13, matrix.M23, matrix.M33, matrix.M43) = (0, 0, 0, 0);
        return matrix;
    }

    /// <summary>
    /// The number of pixels per unit. For a canvas in the world it changes in steps; otherwise all sprites would be
    /// rasterised again whenever the camera moves.
    /// </summary>
    private static float Density(Canvas root)
    {
        if (root.Mode == CanvasMode.Overlay) return root.ScaleFactor;
        if (root.Eye is not { } camera) return 1;
        var place = root.Transform.Position;
        var unit = root.Transform.WorldScale.Y;
        var density = (camera.WorldToScreen(place + camera.Transform.Up * unit) - camera.WorldToScreen(place)).Length();
        return MathF.Pow(2, MathF.Round(Math.Clamp(MathF.Log2(MathF.Max(density, 0.01f)), -3, 2) * 2) / 2);
    }
}
