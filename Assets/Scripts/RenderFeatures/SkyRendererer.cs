/*
 * Feeds the sky shaders in two ways. UpdateSky sets the textures and the image placement when the
 * active sky changes, while AddRenderPasses sets fade, pixel size and keywords for each camera.
 * For a camera that shows the sky it then adds two passes that belong together: the first cuts the
 * clear down to depth, the second restores the sky mode and draws the skybox with this feature's
 * material.
 */
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Tarnwick;

/// <summary>Draws the active <see cref="Sky"/> in place of the engine's plain haze, for every camera that clears to the sky.</summary>
public sealed class SkyRendererer : RenderFeature
{
    private const string CubeTexture = "_SkyCUBE", ImageTexture = "_SkyTex", ImagePlacement = "_SkyTexST";
    private const string FadeParams = "_SkyParams", ScreenParams = "_SkyTexParams";

    private readonly SkyPassSetup _setup = new();
    private SkyPassSkybox _skybox = null!;

    [Authored] private Shader? skySkyboxShader;

    public static Sky? ActiveSky => SkyManager.Instance.GetActiveSky();

    /// <summary>Hands the active sky's picture to the shaders.</summary>
    public static void UpdateSky()
    {
        var sky = ActiveSky;
        // Only the texture of the sky's own type is set, and the other becomes null. Without a sky
        // both are null, since a null type equals neither.
        Shader.Globals.SetTexture(CubeTexture, sky?.Type == SkyManager.SkyType.Cubemap ? sky.Cubemap?.ToTexture() : null);
        Shader.Globals.SetTexture(ImageTexture, sky?.Type == SkyManager.SkyType.Image ? sky.Image?.ToTexture() : null);
        if (sky is not null) Shader.Globals.SetVector(ImagePlacement, new Vector4(sky.ImageScale, sky.ImageOffset.X, sky.ImageOffset.Y));
    }

    protected override void Create()
    {
        if (skySkyboxShader is null) Log.Error("Assing Sky Skybox Shader", this);
        // Without a shader the pass is still made, with a null material.
        _skybox = new SkyPassSkybox(skySkyboxShader is null ? null : new Material { Shader = skySkyboxShader, Unlit = true });
    }

    protected override void AddRenderPasses(Camera camera, List<RenderPass> passes)
    {
        var sky = ActiveSky;
        if (sky is not null && camera.Kind == CameraKind.Other) return;
        // The globals are shared by the cameras, so one that shows no sky puts the plain values
        // back instead of inheriting those of the camera before.
        if (sky is null || camera.Clear != ClearMode.Sky)
        {
            EndSkyRendering();
            return;
        }
        BeginSkyRendering(camera, sky);
        passes.Add(_setup);
        passes.Add(_skybox);
    }

    protected override void Dispose() => EndSkyRendering();

    private static void BeginSkyRendering(Camera camera, Sky sky)
    {
        // The height times the aspect is the width, which keeps the picture's pixels square.
        var height = sky.ImageKeepAspect ? camera.PixelWidth : camera.PixelHeight;
        // At 1920 x 1080 both parts are 1/1920 with the aspect kept, so 1080 rows span 0.5625;
        // otherwise the second is 1/1080 and they span 1.
        SetGlobals(new Vector2(sky.FadeStart, sky.FadeEnd), new Vector2(1f / camera.PixelWidth, 1f / height), sky.Type);
    }

    /// <summary>
    /// A null type turns both keywords off, and the fade shrinks to the last thousandth before the
    /// horizon.
    /// </summary>
    private static void EndSkyRendering() => SetGlobals(new Vector2(0.999f, 1), Vector2.One, type: null);

    private static void SetGlobals(Vector2 fade, Vector2 pixelSize, SkyManager.SkyType? type)
    {
        Shader.Globals.SetVector(FadeParams, new Vector4(fade, 0, 0));
        Shader.Globals.SetVector(ScreenParams, new Vector4(pixelSize, 0, 0));
        Shader.SetKeyword(SkyManager.SkyCubampKeyword, type == SkyManager.SkyType.Cubemap);
        Shader.SetKeyword(SkyManager.SkyImageKeyword, type == SkyManager.SkyType.Image);
    }

    /// <summary>Keeps the engine from drawing a sky of its own.</summary>
    private sealed class SkyPassSetup() : RenderPass(RenderStage.BeforeRendering)
    {
        public override void Execute(RenderCommands commands) => commands.SetClearMode(ClearMode.DepthOnly);
    }

    private sealed class SkyPassSkybox(Material? material) : RenderPass(RenderStage.AfterSkybox)
    {
        public override void Execute(RenderCommands commands)
        {
            var atmosphere = Atmosphere.Current;
            var own = atmosphere.Skybox;
            // The atmosphere's own skybox is swapped out just for this draw and put back after it,
            // so that whatever else reads it finds it unchanged.
            atmosphere.Skybox = material;
            commands.SetClearMode(ClearMode.Sky);
            commands.DrawSkybox();
            atmosphere.Skybox = own;
        }
    }
}
