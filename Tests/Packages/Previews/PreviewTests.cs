/*
 * Tests a UI element that shows a 3D object as a picture. The constructor writes two prefabs, a
 * stage with camera and light and a frame holding the preview, and instantiates the frame. A
 * source is set first; Show then builds a stage of its own for it, and the camera draws into a
 * texture shown as the image's sprite. Release, or destroying the preview, takes the stage away
 * again.
 */
using System;
using System.Numerics;
using Corvane.UI3DPreview;
using Engine;
using Engine.Tests;

namespace Packages.Tests.Previews;

public sealed class PreviewTests : ContentTest
{
    private readonly Preview _preview;
    private readonly SceneObject _cat = new("Cat");

    public PreviewTests()
    {
        Write("Stage.xml", """
            <Object name="Stage">
              <PreviewEnvironment camera="#Eye" light="#Lamp" />
              <Object name="Pivot"><Object name="Eye"><Camera /><PreviewCamera camera="#Eye" pivot="#Pivot" /></Object></Object>
              <Object name="Lamp"><Light /><PreviewLight light="#Lamp" /></Object>
            </Object>
            """);
        Layers.SetName(9, "Preview");
        Write("Frame.xml", """
            <Rect name="Frame" size="300 200">
              <Image />
              <Preview layer="Preview" environmentPrefab="Stage" image="#Frame">
                <settings><performance renderScale="0.5" limitFrameRate="true" /><lighting enable="true" /></settings>
              </Preview>
            </Rect>
            """);
        _preview = Copies.Instantiate(Content.Get<Preview>("Frame"));
    }

    [Fact]
    public void ShowsACopyOnAStageOfItsOwnUntilItIsReleased()
    {
        _preview.Show();
        // The message ends with details of the object, which the split cuts off before comparing.
        Assert.Equal("[UI3DPreview] Preview source not set!", Assert.Single(TakeErrors()).Message.Split(" [Frame")[0]);

        // The child is there to show that the layer is set on the whole copy and not just on its
        // root.
        new SceneObject("Whisker", _cat.Transform);
        _preview.SetSource(_cat);
        Assert.Null(_preview.Environment);
        _preview.Show();
        var stage = _preview.Environment!;
        var target = stage.Target!;
        Assert.NotSame(_cat, target);
        Assert.Equal(("Preview_Cat", 9, 9), (stage.Object.Name, target.Layer, target.Transform.Children[0].Object.Layer));
        // The frame of 300 by 200 at a render scale of 0.5 gives 150 by 100.
        Assert.Equal(((150, 100), 150), (_preview.TextureSize, _preview.Texture2D.Width));
        Assert.Same(_preview.Sprite, _preview.Image.Sprite);

        // With false the object itself goes on the stage instead of a copy. The old copy is hidden
        // at once but destroyed only with the frame.
        _preview.SetSource(_cat, false);
        Assert.Same(_cat, stage.Target);
        Assert.False(target.ActiveSelf);
        // Setting the same object again must not treat it as the old target and destroy it.
        _preview.SetSource(_cat, false);
        Frames(1);
        Assert.True(_cat.IsAlive() && !target.IsAlive());

        _preview.Release();
        Frames(1);
        // The stage now owns the cat, so releasing destroys both.
        Assert.False(stage.IsAlive() || _cat.IsAlive());
        Assert.Null(_preview.Image.Sprite);
        // The nearest free place is taken, because far out a picture gets coarse.
        var place = stage.Transform.Position;
        _preview.SetSource(new SceneObject("Dog"));
        _preview.Show();
        Assert.Equal(place, _preview.Environment!.Transform.Position);
        var next = Copies.Instantiate(Content.Get<Preview>("Frame"));
        next.SetSource(new SceneObject("Cow"));
        next.Show();
        // The first stage still holds its place, so the second one stands 200 units further along
        // X.
        Assert.Equal(200, next.Environment!.Transform.Position.X - place.X);
        _preview.Object.Destroy();
        Frames(1);
        Assert.Null(SceneObject.FindByName("Preview_Dog"));
    }

    [Fact]
    public void SettingsReachTheCameraAndTheLightAtOnce()
    {
        _preview.SetSource(_cat);
        _preview.Show();
        var camera = _preview.Environment!.Camera.Object.Get<Camera>()!;
        var light = _preview.Environment.Light.Object;
        // The camera component stays disabled and sees only the preview's layer.
        Assert.Equal((false, LayerMask.Of(9), true), (camera.Enabled, camera.CullingMask, light.ActiveSelf));
        _preview.Settings.Camera.Position = new Vector3(0, 3, -3);
        _preview.Settings.Camera.LookAtTarget = true;
        _preview.Settings.Lighting.Enable = false;
        // From (0, 3, -3) the view to the origin is (0, -3, 3), whose normalised Y is -3 / √18, or
        // -√0.5.
        Assert.Equal(-MathF.Sqrt(0.5f), camera.Transform.Forward.Y, 4);
        Assert.False(light.ActiveSelf);
    }

    [Fact]
    public void DrawsOnlyAsOftenAsItMay()
    {
        _preview.SetSource(_cat);
        _preview.Show();
        var camera = _preview.Environment!.Camera.Object.Get<Camera>()!;
        // Three frames make 0.03 seconds, too short for the limit. The fourth reaches 0.04 and
        // draws, which is when the camera gets its target.
        Frames(3, 0.01f);
        Assert.Null(camera.Target);
        Frames(1, 0.01f);
        Assert.Same(_preview.Texture2D, camera.Target);
    }
}
