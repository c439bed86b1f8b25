/*
 * Checks that a camera's way from world to screen and its way back as a ray agree, in perspective
 * and orthographic view.
 */
using System.Numerics;

namespace Engine.Tests.Rendering;

public sealed class CameraTests : EngineTest
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void APointAndTheRayThroughItsPixelMeet(bool orthographic)
    {
        var camera = new SceneObject("Eye").Add<Camera>();
        camera.Orthographic = orthographic;
        camera.Transform.SetPose(new Vector3(3, 12, -8), Rotations.FromEuler(40, 30, 0));
        // 1 right, 2 up and 20 ahead, so the pixel must lie past the middle on both axes and its
        // depth be 20.
        var point = camera.Transform.ToWorldPoint(new Vector3(1, 2, 20));

        var screen = camera.WorldToScreen(point);
        Assert.True(screen.X > Window.Width / 2f && screen.Y > Window.Height / 2f, $"right and up is {screen}");
        Assert.Equal(20, screen.Z, 3);
        Assert.True(camera.WorldToScreen(camera.Transform.ToWorldPoint(-Vector3.UnitZ)).Z < 0);

        var ray = camera.ScreenToRay(new Vector2(screen.X, screen.Y));
        // The point of the ray closest to the target, given a direction of length 1.
        var nearest = ray.At(Vector3.Dot(point - ray.Origin, ray.Direction));
        Assert.True((nearest - point).Length() < 0.01f, $"{nearest} is not {point}");
    }
}
