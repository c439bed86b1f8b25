/*
 * Checks helpers for scene objects, layouts and cameras on small scenes built by each test. Frames
 * are run where the engine has to catch up first, after a destruction or before a layout is
 * compared. The camera test needs none, since its positions are computed straight from the
 * transforms.
 */
using System.Numerics;
using Corvane.Utility;
using Engine;
using Engine.Tests;

namespace Packages.Tests.Utility;

public sealed class SceneHelperTests : EngineTest
{
    [Fact]
    public void ChildrenAreFoundBeforeGrandchildren()
    {
        var root = new SceneObject("Root");
        // This one exists first and lies under the first child, so a search that went into depth
        // would find it before the nearer one.
        var deep = new SceneObject("Hand", new SceneObject("Arm", root.Transform).Transform);
        var near = new SceneObject("Hand", root.Transform);
        Assert.Same(near.Transform, root.Transform.FindChildRecursive("Hand"));
        Assert.Null(root.Transform.FindChildRecursive("Root"));
        deep.SetActive(false);
        root.SetLayerRecursive(1);
        // The layer also reaches inactive objects. Layer 33 counts as layer 1, as in a 32-bit
        // shift, which takes its count modulo 32.
        Assert.Equal((1, true, false), (deep.Layer, LayerMask.Of(1).LayerMaskContainsLayer(33), LayerMask.None.LayerMaskContainsLayer(1)));
        var wake = near.Add<EmptyComponent>();
        wake.Object.Destroy();
        Frames(1);
        Assert.Null(wake.GetSceneObject());
    }

    [Fact]
    public void LayoutsThatAreOffArrangeOnlyWhenAsked()
    {
        var row = new SceneObject("Row", rect: true).Add<HorizontalLayout>();
        row.Enabled = false;
        row.RectTransform.SizeDelta = new Vector2(300, 100);
        var cell = (RectTransform)new SceneObject("Cell", row.Transform, true).Transform;
        cell.SizeDelta = new Vector2(100, 100);
        new SceneObject("Cell", row.Transform, true);
        Frames(1);
        // Taken after a frame, so that a later change can only come from Rebuild.
        var before = cell.AnchoredPosition;
        row.Rebuild();
        Assert.NotEqual(before, cell.AnchoredPosition);
        Assert.False(row.Enabled);
    }

    [Fact]
    public void PointsOfTheWorldFallOntoTheInterface()
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        var panel = (RectTransform)new SceneObject("Panel", rect: true).Transform;
        panel.Position = new Vector3(30, 10, 0);
        var expected = new Vector2(camera.PixelWidth / 2f - 30, camera.PixelHeight / 2f - 10);
        // Without a camera for the interface the panel lies in pixels: the point appears in the
        // middle of the screen, less the panel's position.
        Assert.Equal(expected, camera.WorldToAnchoredPosition(new Vector3(0, 0, 9), panel));

        // The ray to the point runs along the z axis and meets the panel's plane at x = 0, which
        // is 1 to the left of the panel.
        panel.Position = new Vector3(1, 0, 9);
        Assert.Equal(-1, camera.WorldToAnchoredPosition(new Vector3(0, 0, 20), panel, camera).X, 4);
        // Turned by a quarter, the plane is parallel to the ray and is never met, which gives
        // zero.
        panel.Rotation = Rotations.FromEuler(0, 90, 0);
        Assert.Equal(Vector2.Zero, camera.WorldToAnchoredPosition(new Vector3(0, 0, 20), panel, camera));
    }

    private sealed class EmptyComponent : Component;
}
