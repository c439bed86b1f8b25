/*
 * Runs the cameras through the frame. Start hooks RenderAll into two phases, one for cameras with
 * a target and one for those of the window, whose shared picture is presented at the end. Render
 * brings the scenery and bones up to date, draws the shadow map from the sun and then the camera's
 * picture, both through the same passes over still meshes, moving meshes and figures. The frame
 * uniforms, the transparent queue and the shadow map are shared by all cameras, so each camera
 * must be finished before the next begins.
 */
using System.Collections.Generic;

namespace Engine;

/// <summary>Draws what the cameras see: first those with a picture of their own, then those of the window.</summary>
internal static class WorldRenderer
{
    /// <summary>Querying the driver can stall it, so do it rarely.</summary>
    private const int FramesBetweenChecks = 60;

    private static readonly RenderCommands Commands = new();
    private static readonly List<Camera> Cameras = [];
    private static readonly TransparentQueue Transparent = new();
    private static FrameUniforms? _frame;
    private static SkinnedMeshes? _figures;
    private static ShadowMap? _shadows;
    private static GroundShade? _shade;
    private static WindowPicture? _screen;
    /// <summary>
    /// Whether a camera has drawn into the window's picture since it was last presented. If all
    /// were idle, nothing is presented.
    /// </summary>
    private static bool _drawn;

    public static void Start()
    {
        FrameLoop.Add(FramePhase.RenderTargets, static () => RenderAll(true));
        FrameLoop.Add(FramePhase.RenderWorld, static () =>
        {
            RenderAll(false);
            if (_drawn) _screen?.Present();
            _drawn = false;
            if (Time.Frame % FramesBetweenChecks == 0) Gpu.Check();
        });
    }

    /// <summary>Everything on the card goes with the window.</summary>
    public static void Stop()
    {
        Scenery.Clear();
        SurfacePrograms.Clear();
        _frame?.Dispose();
        _figures?.Dispose();
        _shadows?.Dispose();
        _shade?.Dispose();
        _screen?.Dispose();
        Transparent.Clear();
        Commands.Free();
        SpriteRenderer.Free();
        (_frame, _figures, _shadows, _shade, _screen) = (null, null, null, null, null);
    }

    public static void Add(Camera camera) => Cameras.Add(camera);

    public static void Remove(Camera camera) => Cameras.Remove(camera);

    /// <summary>The camera whose picture lies on top in the window, of those that see a layer.</summary>
    public static Camera? FindFront(int layer)
    {
        Camera? front = null;
        // Among equal orders the later one in the list wins. RenderAll sorts equals by their
        // creation, so that is the one drawn last.
        foreach (var camera in Cameras)
            if (camera.Target is null && (camera.CullingMask & 1 << layer) != 0 && (front is null || camera.DrawOrder >= front.DrawOrder)) front = camera;
        return front;
    }

    public static void Render(Camera camera)
    {
        if (!Window.IsOpen) return;
        // Must come before IsIdle, which asks the commands whether this camera has passes.
        Commands.Begin(camera);
        if (IsIdle(camera)) return;
        _frame ??= new FrameUniforms();
        _figures ??= new SkinnedMeshes();
        // Scenery and bones have to be ready before the shadows, because the shadow pass draws
        // from them as well.
        Scenery.Update();
        _figures.Upload();
        var target = camera.Target ?? (_screen ??= new WindowPicture()).Fit();
        target.Prepare();
        _frame.SetCamera(camera, target.Width, target.Height);
        DrawShadows(camera, _frame, _figures);
        // DrawShadows may have left the sun's view in the uniforms, so the camera's goes in
        // afterwards. The flip is for drawing only; the culling in Draw uses the matrix without
        // it.
        _frame.SetView(camera.View * camera.Projection * RenderTarget.Flip);
        _frame.Upload();
        using var drawing = target.Begin(last: camera.Target is not null);
        Draw(camera, _figures);
        _drawn |= camera.Target is null;
    }

    private static void RenderAll(bool intoTargets)
    {
        // Sort may swap equals, so the time of creation decides between them and the order stays
        // the same from frame to frame.
        Cameras.Sort(static (a, b) => a.DrawOrder != b.DrawOrder ? a.DrawOrder.CompareTo(b.DrawOrder) : a.Created.CompareTo(b.Created));
        // An index, unlike foreach, doesn't throw if the list changes while a camera renders.
        for (var i = 0; i < Cameras.Count; i++)
            if (Cameras[i].Target is not null == intoTargets) Render(Cameras[i]);
    }

    /// <summary>A camera that is only there for panels has nothing to draw in the world.</summary>
    private static bool IsIdle(Camera camera)
    {
        // Any other clear mode has to fill the picture even if no object is there. The checks
        // below compare layers only, not what is in view, and the walk through the scenery comes
        // last.
        if (camera.Clear != ClearMode.DepthOnly || Commands.HasPasses) return false;
        foreach (var figure in SkinnedRenderer.All)
            if (camera.CullingMask.Has(figure.Object.Layer)) return false;
        foreach (var thing in FreeRenderer.All)
            if (camera.CullingMask.Has(thing.Object.Layer)) return false;
        return !Scenery.HasAny(camera.CullingMask);
    }

    private static void DrawShadows(Camera camera, FrameUniforms frame, SkinnedMeshes figures)
    {
        if (camera.Kind != CameraKind.Game)
        {
            // Replaces what an earlier camera may have left in the shared uniforms.
            frame.SetShadow(default, 0);
            frame.SetGroundShade(default);
            return;
        }
        // Also true while there is no map yet, since null differs from every size.
        if (_shadows?.Size != Quality.ShadowSize)
        {
            _shadows?.Dispose();
            _shadows = new ShadowMap(Quality.ShadowSize);
        }
        if (!Atmosphere.Current.ShadesGround) frame.SetGroundShade(default);
        else if (Quality.ShadesGround)
        {
            _shade ??= new GroundShade();
            _shade.Follow(ShadowMap.MiddleOf(camera), camera.CullingMask, frame);
            frame.SetGroundShade(_shade.Place);
        }
        var texel = _shadows.Fit(camera, frame.SunDirection, out var view);
        frame.SetView(view);
        // Leads from the world through the sun's view to the map: -1 becomes 0 and 1 becomes 1.
        frame.SetShadow(view * ShadowMap.ToTexture, texel);
        frame.Upload();
        _shadows.Begin();
        // The narrow view only sorts out casters. The map itself is drawn with the full view,
        // whose steps of whole texels keep the edges of shadows still.
        var pass = PassView.OfSun(ShadowMap.Narrow(view, camera), frame.SunDirection, camera);
        DrawSolid(pass, figures);
        _shadows.End();
        _shade?.Bind();
    }

    private static void Draw(Camera camera, SkinnedMeshes figures)
    {
        Commands.Run(RenderStage.BeforeRendering);
        Clear(camera);
        var pass = new PassView(camera.View * camera.Projection, camera.Transform.Position, camera.CullingMask);
        // These layers are held back, so that their silhouettes can be drawn against the rest of
        // the scenery first.
        var hideable = Silhouettes.LayersOf(camera);
        if (hideable == LayerMask.None) DrawSolid(pass, figures);
        else
        {
            var rest = pass.Only(camera.CullingMask & ~hideable, PassKind.Picture);
            // The two passes split the rest by SeeThrough, so nothing is drawn in both. Fences
            // come second, under a state of their own.
            DrawSolid(rest with { SeeThrough = false }, figures);
            Silhouettes.BeginFences();
            DrawSolid(rest with { SeeThrough = true }, figures);
            Silhouettes.End();
        }
        if (camera.Clear == ClearMode.Sky) Commands.DrawSkybox();
        Commands.Run(RenderStage.AfterSkybox);
        if (hideable != LayerMask.None)
        {
            // Shapes first and the real pictures after them: of the solid things only the other
            // layers are drawn by now, so held back things don't yet hide each other. What is on
            // the silhouette layer is never merged, so DrawMoving finds it without the still
            // meshes.
            Silhouettes.Begin();
            DrawMoving(pass.Only(hideable, PassKind.Silhouette), figures);
            Silhouettes.End();
            DrawMoving(pass.Only(hideable, PassKind.Picture), figures);
        }
        // Uses the whole pass again, so transparent things of the held back layers are included.
        Scenery.Moving.CollectTransparent(pass, Transparent);
        // The squared distance gives the same order as the distance and saves the root.
        foreach (var thing in FreeRenderer.All)
            if (pass.Sees(thing, thing.Bounds)) Transparent.Add((thing.Bounds.Center - pass.Eye).LengthSquared(), thing);
        Transparent.Draw(camera);
        Commands.Run(RenderStage.AfterTransparents);
    }

    private static void DrawSolid(in PassView pass, SkinnedMeshes figures)
    {
        Scenery.Still.Draw(pass);
        DrawMoving(pass, figures);
    }

    private static void DrawMoving(in PassView pass, SkinnedMeshes figures)
    {
        Scenery.Moving.Draw(pass);
        figures.Draw(pass);
    }

    private static unsafe void Clear(Camera camera)
    {
        var color = camera.Clear == ClearMode.Sky ? Atmosphere.Current.Haze : camera.Background;
        if (camera.Clear != ClearMode.DepthOnly) RenderTarget.Clear(color);
        else
        {
            // A clear obeys the depth mask; if the last draw had switched depth writing off, the
            // old depth would stay. The colours are kept, so this camera draws over the earlier
            // ones.
            Gl.DepthMask(1);
            Gl.Clear(Gl.DepthBit | Gl.StencilBit);
        }
    }
}
