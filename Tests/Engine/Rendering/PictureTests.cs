/*
 * Renders small scenes into a 256 by 256 target and checks single pixels of the result. The
 * constructor sets up a hidden window, a ground and a camera looking down at the origin. A test
 * adds its objects, Draw runs one frame and reads the bytes back, and At finds the pixel that
 * shows a world position. Two tests ask sprites for their textures instead of reading the camera's
 * picture. Quality, the silhouette layer and the shader globals are static, so Dispose resets them
 * for the next test.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Engine.Tests.Rendering;

/// <summary>What really comes out of the card, seen from above at 45 degrees.</summary>
public sealed class PictureTests : ContentTest
{
    private const int Side = 256;

    private readonly Camera _camera;

    public PictureTests()
    {
        // The wall is pure grey, with equal red, green and blue, so a tint from a silhouette shows
        // up as a change in one channel.
        Write("Wall.xml", """<Model><Box size="4 4 0.5" color="#808080" /></Model>""");
        // The target must also work if it is older than the window.
        var target = new RenderTarget(Side, Side);
        Window.Open("Test", Window.Width, Window.Height, visible: false);
        new SceneObject("Ground").Add<MeshRenderer>().Mesh = Primitives.Plane(14, 14, Color.White * 0.8f);
        _camera = new SceneObject("Camera").Add<Camera>();
        // Equal height and distance with a tilt of 45 degrees put the origin in the middle of the
        // picture.
        _camera.Transform.SetPose(new Vector3(0, 28, -28), Rotations.FromEuler(45, 0, 0));
        _camera.Target = target;
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void ShadowsBeginAtTheFootAndLeaveNoStripes(int quality)
    {
        Quality.Level = quality;
        // Tilted 35 degrees down and turned by 180, the light travels towards -Z, so shadows fall
        // on the camera's side of the wall.
        new SceneObject("Sun").Add<Light>().Transform.Rotation = Rotations.FromEuler(35, 180, 0);
        Show("Wall", new Vector3(-4, 0, 4));
        var pixels = Draw();

        // Forty points on open ground, from (2, 0, -3) to about (5.9, 0, -0.3). A surface that
        // wrongly shadows itself would show stripes here, as a spread of more than 2 steps of 255.
        var lit = Enumerable.Range(0, 40).Select(i => At(pixels, new Vector3(2 + i * 0.1f, 0, -3 + i * 0.07f)).Y).ToList();
        Assert.InRange(lit.Max() - lit.Min(), 0, 2);
        // The wall is 0.5 thick around z = 4, so its face is at 3.75 and this point lies just 0.2
        // in front of it. A shadow that starts away from the foot would leave it lit.
        Assert.True(At(pixels, new Vector3(-4, 0, 3.55f)).Y < lit[0] * 0.7f);
    }

    [Fact]
    public void ShadowsComeFromOutsideTheViewAndFromBothSidesOfACloth()
    {
        new SceneObject("Sun").Add<Light>().Transform.Rotation = Rotations.FromEuler(35, 180, 0);
        // The ray through the middle of the picture's upper edge. The next line follows it down to
        // y = 0, which gives the farthest ground point in view on that line.
        var top = _camera.ScreenToRay(new Vector2(Side / 2, Side));
        var edge = top.At(-top.Origin.Y / top.Direction.Y);
        // The first ground reaches only 7 units from the origin; this one carries the shadows at
        // the edge of the view.
        new SceneObject("More ground").Add<MeshRenderer>().Mesh = Primitives.Plane(60, 60, Color.White * 0.8f);
        var spots = new[] { edge - Vector3.UnitZ * 2, new Vector3(-3, 0, -2), new Vector3(3, 0, -2) };
        // Taken before the wall and the cloths exist, as the unshaded value of the same pixels.
        var lit = Draw();
        var wall = Show("Wall", edge + Vector3.UnitZ);
        // One cloth faces each way. The light drops 2 * tan 35° = 1.4 over the two units to its
        // spot, so it has to pass through the middle of a cloth that is 3 high.
        foreach (var turn in (int[])[0, 180])
        {
            var cloth = new SceneObject("Cloth").Add<MeshRenderer>();
            (cloth.Mesh, cloth.Material) = (Primitives.Card(3, 3, Color.White), new Material { TwoSided = true });
            cloth.Transform.SetPose(new Vector3(turn == 0 ? -3 : 3, 1.5f, 0), Rotations.FromEuler(0, turn, 0));
        }
        var shaded = Draw();
        Assert.All(spots, spot => Assert.True(At(shaded, spot).Y < At(lit, spot).Y * 0.7f, $"no shadow at {spot}"));
        // The wall itself stands beyond the edge and is culled from the view, yet its shadow was
        // just found inside it.
        Assert.False(wall.IsVisible);
    }

    [Fact]
    public void SilhouettesShowThroughWallsButNotThroughFencesWhichTheDuskReachesAndNothingOutOfViewIsDrawn()
    {
        Silhouettes.Layer = 20;
        var wall = Show("Wall", default);
        var hidden = Show("Wall", new Vector3(0, 0, 1));
        hidden.Transform.LocalScale = new Vector3(0.3f);
        // Scaled to 0.3, the hidden wall is 1.2 high and its face is near z = 0.93, so this point
        // is in its middle. From the camera the front wall covers it.
        var middle = new Vector3(0, 0.6f, 0.9f);
        var plain = At(Draw(), middle);
        hidden.Object.Layer = 20;
        Assert.True(At(Draw(), middle).Z > plain.Z + 30);
        // A see-through wall no longer counts as cover, so the silhouette goes and the pixel
        // returns to its plain value.
        wall.SeeThrough = true;
        Assert.Equal(plain, At(Draw(), middle));
        new SceneObject("Dusk").Add<Dusk>().Stage = RenderStage.AfterSkybox;
        // Half-transparent black halves a colour, such as 128 to 64. The wall must already be in
        // the picture at this stage; drawn later, it would keep its full brightness.
        Assert.InRange(At(Draw(), middle).X, plain.X / 2 - 2, plain.X / 2 + 2);

        var aside = Show("Wall", new Vector3(100, 0, 0));
        Frames(2);
        Assert.True(hidden.IsVisible && !aside.IsVisible);
    }

    [Fact]
    public void SkySpritesAndFeaturesDrawInTheirOrder()
    {
        // Green shows that the keyword reached the shader, and blue that the normal points
        // downwards.
        Write("Sky.glsl", "uniform vec4 GREEN; vec4 shade(vec4 color, vec3 place, vec3 normal) { return vec4(0, GREEN.x, normal.y < 0.0, 1); }");
        new SceneObject("Air").Add<Atmosphere>().Skybox = new Material { Shader = Content.Get<Shader>("Sky") };
        Shader.SetKeyword("GREEN", true);
        var sprite = new SceneObject("Sprite").Add<SpriteRenderer>();
        // Only the upper half of the image is filled. At size 4 around y = 2 it covers heights 2
        // to 4 in red, while the ground shows through below.
        sprite.Sprite = Sprite.FromSvg("Top", "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 8 8'><path d='M0 0h8v4H0z' fill='#fff'/></svg>");
        (sprite.Color, sprite.Size, sprite.Transform.Position) = (new Color(1, 0, 0), new Vector2(4), new Vector3(0, 2, 0));
        // The sky point lies past the ground's edge at z = 7, so the camera looks down into the
        // sky there.
        var (sky, top, bottom) = (new Vector3(0, 0, 12), new Vector3(0, 3, 0), new Vector3(0, 1, 0));
        var pixels = Draw();
        Assert.Equal(new Vector3(0, 255, 255), At(pixels, sky));
        Assert.Equal(new Vector3(255, 0, 0), At(pixels, top));
        Assert.InRange(At(pixels, bottom).Y, 150, 240);

        var dusk = new SceneObject("Dusk").Add<Dusk>();
        // By default Dusk comes after the transparent objects, so the sprite is darkened too: 255
        // becomes about 127.
        Assert.InRange(At(Draw(), top).X, 126, 129);
        dusk.Enabled = false;
        Assert.Equal(255, At(Draw(), top).X);
    }

    [Fact]
    public void ABrokenShaderIsToldOnceAndCostsOnlyItsLooks()
    {
        Write("Broken.glsl", "vec4 shade(");
        var wall = Show("Wall", default);
        var usual = Draw();
        wall.Material = new Material { Shader = Content.Get<Shader>("Broken") };
        // A first frame with the broken shader. The assertion below draws a second one, so a
        // message repeated per frame would make Assert.Single fail.
        Draw();
        Assert.InRange(Vector3.Distance(At(usual, new Vector3(0, 3, -0.25f)), At(Draw(), new Vector3(0, 3, -0.25f))), 0, 2);
        Assert.Contains("Broken", Assert.Single(TakeErrors()).Message);
    }

    [Fact]
    public void AModelFillsItsIconInsideADarkRim()
    {
        // Four bytes make a pixel; skipping 128 rows of 256 leaves the middle row, of which red
        // and alpha are kept.
        var row = Icon().Chunk(4).Skip(Side * Side / 2).Take(Side).Select(pixel => (Grey: pixel[0], Alpha: pixel[3])).ToList();
        Assert.Equal(0, row[0].Alpha);
        // At least 231 of the 256 pixels must be opaque, but not the whole row, since the icon
        // must not touch the border.
        Assert.InRange(row.Count(pixel => pixel.Alpha == 255), Side * 0.9, Side - 1);
        Assert.True(row.First(pixel => pixel.Alpha == 255).Grey < 40 && row[Side / 2].Grey > 100);
    }

    [Theory]
    [InlineData(1 / 60f)]
    [InlineData(0.5f)]
    public void AModelsIconIsNeverStretchedIntoALargePicture(float frame)
    {
        Write("Icon.xml", """<Sprite model="Wall" />""");
        var sprite = Content.Get<Sprite>("Icon");
        Frames(20, frame);
        var icon = sprite.Draw(60, 60);
        var large = sprite.Draw(340, 340);
        Assert.NotEqual(icon, large);
        // A size near to one already drawn gets the same picture at first, so growing by a few
        // pixels doesn't cost a new one.
        Assert.Equal(large, sprite.Draw(350, 350));

        // The cast cuts off the fraction and the added frame makes up for it, so at least 0.2
        // seconds pass. At 0.5 a frame that is 0 + 1 = 1 frame.
        Frames(1 + (int)(0.2f / frame), frame);
        Assert.NotEqual(large, sprite.Draw(350, 350));
    }

    [Fact]
    public void PicturesOfAnEarlierWindowSizeAreFreed()
    {
        var sprite = Sprite.FromSvg("Backdrop", "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 8 8'><path d='M0 0h8v8H0z'/></svg>");
        Frames(1);
        var texture = sprite.Draw(1100, 8).Texture;
        // Going undrawn for a few frames is not enough to free the texture; only after the window
        // has changed its size is it expected to go.
        Frames(3, 0.1f);
        Assert.True(texture.IsAlive());

        Window.Resize(Window.Width + 16, Window.Height);
        Frames(4, 0.1f);
        Assert.False(texture.IsAlive());
    }

    public override void Dispose()
    {
        (Quality.Level, Silhouettes.Layer) = (1, -1);
        Shader.Globals.Clear();
        base.Dispose();
    }

    private static MeshRenderer Show(string model, Vector3 place)
    {
        var renderer = new SceneObject(model).Add<MeshRenderer>();
        (renderer.Mesh, renderer.Transform.Position) = (Content.Get<Model>(model), place);
        return renderer;
    }

    /// <summary>
    /// Layer 1 and the culling mask keep the ground out, and the clear background leaves alpha 0
    /// wherever the icon draws nothing.
    /// </summary>
    private byte[] Icon()
    {
        Write("Icon.xml", """<Sprite model="Wall" />""");
        var card = new SceneObject("Card").Add<SpriteRenderer>();
        (card.Sprite, card.Object.Layer) = (Content.Get<Sprite>("Icon"), 1);
        (_camera.Orthographic, _camera.Size, _camera.CullingMask) = (true, 0.5f, LayerMask.Of(1));
        (_camera.Clear, _camera.Background) = (ClearMode.Color, Color.Clear);
        _camera.Transform.SetPose(-Vector3.UnitZ, Quaternion.Identity);
        return Draw();
    }

    /// <summary>
    /// Runs a frame first, so changes made since the last call are in the picture. The returned
    /// bytes are four per pixel.
    /// </summary>
    private byte[] Draw()
    {
        Frames(1);
        return _camera.Target!.ReadPixels();
    }

    /// <summary>
    /// Reads what is visible at that spot, which may be something in front of it. The place must
    /// lie within the view, or the index points to a wrong pixel or past the array. Alpha is left
    /// out.
    /// </summary>
    private Vector3 At(byte[] pixels, Vector3 place)
    {
        var pixel = _camera.WorldToScreen(place);
        // Screen positions count from the bottom and the bytes from the top row. Screen (10, 0) is
        // thus row 255, at byte (255 * 256 + 10) * 4 = 261160.
        var at = ((Side - 1 - (int)pixel.Y) * Side + (int)pixel.X) * 4;
        return new Vector3(pixels[at], pixels[at + 1], pixels[at + 2]);
    }

    /// <summary>
    /// Lays a half-transparent black card over the whole picture, so whatever was drawn before its
    /// stage loses half its brightness and whatever comes later keeps it.
    /// </summary>
    private sealed class Dusk : RenderFeature
    {
        public RenderStage Stage { get; set; } = RenderStage.AfterTransparents;

        protected override void AddRenderPasses(Camera camera, List<RenderPass> passes) => passes.Add(new Pass(Stage));

        private sealed class Pass(RenderStage stage) : RenderPass(stage)
        {
            public override void Execute(RenderCommands commands) => commands.DrawMesh(
                Primitives.Card(2, 2, Color.Black.WithAlpha(0.5f)), Matrix4x4.Identity, new Material { OnScreen = true, Transparent = true, Unlit = true });
        }
    }
}
