/*
 * Checks where cameras end up after given amounts of time: blending between virtual cameras,
 * aiming, following, shaking and avoiding walls. The first test builds a scene from XML and drives
 * a CameraBrain through it; the others create objects in code and call UpdateState on a view
 * directly, with the world's up direction and the seconds that have passed. A delta of 0 puts a
 * view in its place at once, and later deltas let damping, shakes and returns play out. Expected
 * positions are worked out by hand from the numbers in each setup.
 */
using System.Numerics;

namespace Engine.Tests;

public class CameraBrainTests : ContentTest
{
    [Fact]
    public void TheLastEnabledViewIsBlendedToOverItsOwnTime()
    {
        // The one custom blend runs from Near to Far, lasting a second with a straight ease, so
        // progress equals elapsed time. The way back is left undefined on purpose.
        Write("Cameras.xml", """
            <Object name="Cameras">
              <Object name="World"><Camera /><CameraBrain><customBlends>
                <CameraBlend from="Near" to="Far" duration="1" ease="0 0, 1 1" /></customBlends></CameraBrain></Object>
              <Object name="Near" position="0 0 0"><VirtualCamera fieldOfView="20" /></Object>
              <Object name="Far" position="10 0 0" euler="0 90 0"><VirtualCamera fieldOfView="40" enabled="false" /></Object>
            </Object>
            """);
        var root = Copies.Instantiate(Content.Get<SceneObject>("Cameras"));
        var brain = root.GetInChildren<CameraBrain>()!;
        var (near, far) = (root.Transform.Find("Near")!.Get<VirtualCamera>()!, root.Transform.Find("Far")!.Get<VirtualCamera>()!);
        Step(0.1f);
        Assert.Equal((0f, 20f, false), See());

        near.Enabled = false;
        far.Enabled = true;
        // Steps the brain without letting a frame pass: the blend has begun, but the picture is
        // still wholly that of Near.
        brain.Step();
        Assert.Equal((0f, 20f, true), See());
        for (var i = 0; i < 5; i++) Step(0.1f);
        // Five steps of 0.1 are half the blend: x is halfway from 0 to 10, and the field of view
        // halfway from 20 to 40.
        Assert.Equal((5f, 30f, true), See());
        // The view that fades still follows its camera.
        near.Transform.Position = new Vector3(4, 0, 0);
        // No time passes, so the blend stays at one half, now between x = 4 and x = 10, which
        // gives 7.
        Step(0);
        Assert.Equal((7f, 30f, true), See());

        // Nothing defines the way back: it cuts.
        far.Enabled = false;
        near.Enabled = true;
        brain.Step();
        Assert.Equal((4f, 20f, false), See());
        near.Enabled = false;
        Step(0.1f);
        // With no view enabled, the camera keeps the last picture instead of jumping elsewhere.
        Assert.Equal((4f, 20f, false), See());

        void Step(float delta)
        {
            Frames(1, delta);
            brain.Step();
        }

        (float, float, bool) See() =>
            (System.MathF.Round(brain.Transform.Position.X, 3), System.MathF.Round(brain.Get<Camera>()!.FieldOfView, 3), brain.Blending);
    }

    [Fact]
    public void AComposerHoldsItsTargetAtAPlaceOnTheScreen()
    {
        var target = new SceneObject("target").Transform;
        target.Position = new Vector3(3, 1, 20);
        var item = new SceneObject("view");
        var composer = item.Add<Composer>();
        composer.ScreenY = 0.25f;
        // A zone 0.2 wide reaches 0.1 to either side of the wanted place, in fractions of the
        // screen.
        composer.SoftZoneHeight = composer.SoftZoneWidth = 0.2f;
        var view = item.Add<VirtualCamera>();
        view.LookAt = target;
        // The camera shares the view's object, so WorldToScreen shows what the view has framed.
        var camera = item.Add<Camera>();
        view.UpdateState(Vector3.UnitY, 0);
        Expect(0.5f, 0.25f);

        // A jump leaves it at the edge of the soft zone, not outside.
        target.Position += new Vector3(4, 0, 0);
        // A millisecond leaves damping almost no time to turn the view, so the zone's limit
        // decides: 0.5 + 0.1 = 0.6 across.
        view.UpdateState(Vector3.UnitY, 0.001f);
        Expect(0.6f, 0.25f);

        // Compares in fractions of the window, so the result doesn't depend on its size.
        void Expect(float x, float y)
        {
            var seen = camera.WorldToScreen(target.Position);
            Assert.Equal((x, y), (System.MathF.Round(seen.X / Window.Width, 2), System.MathF.Round(seen.Y / Window.Height, 2)));
        }
    }

    [Fact]
    public void AFollowerTrailsTheSameWayAtAnyFrameRate()
    {
        var places = new System.Collections.Generic.List<Vector3>();
        foreach (var rate in (int[])[30, 60, 144])
        {
            var target = new SceneObject("target").Transform;
            var view = new SceneObject("view").Add<FreeLookCamera>();
            view.Follow = target;
            view.UpdateState(Vector3.UnitY, 0);
            for (var frame = 1; frame <= rate; frame++)
            {
                // At every rate the target covers 5 units in one second; just the number of steps
                // differs.
                target.Position = new Vector3(5f * frame / rate, 0, 0);
                view.UpdateState(Vector3.UnitY, 1f / rate);
            }
            places.Add(view.View.Position);
        }
        // The end places must agree within a millimetre's worth of units, whichever rate cut up
        // the second. Damping that took a fixed share of the distance each frame would fail here.
        Assert.All(places, place => Assert.True(Vector3.Distance(place, places[0]) < 0.001f, $"{place} and {places[0]}"));
        // The target ends at x = 5, so the view has to trail it by 0.3 to 0.6 units rather than
        // stick to it.
        Assert.InRange(places[0].X, 4.4f, 4.7f);
    }

    [Fact]
    public void AJoltShakesTheLiveViewForAMomentIfItIsNear()
    {
        var camera = new SceneObject("camera").Add<VirtualCamera>();
        camera.Object.Add<CameraShake>();
        // A jolt 12 units away is too far to be felt, and one right at the camera is over after a
        // second. That second also clears the way for the nearer jolt measured next.
        Assert.Equal((0f, 0f), (Shaken(at: 12), Shaken(at: 0, after: 1)));
        Assert.InRange(Shaken(at: 5), 0.001f, 0.071f);

        // Sets off a jolt at the given distance and returns how far the view is moved. The camera
        // rests at the origin, so the length of its position is the shake itself. No frame runs in
        // between: adding the component is enough.
        float Shaken(float at, float after = 0.02f)
        {
            var effect = new SceneObject("effect");
            effect.Transform.Position = Vector3.UnitZ * at;
            effect.Add<CameraJolt>();
            camera.UpdateState(Vector3.UnitY, after);
            return camera.View.Position.Length();
        }
    }

    [Fact]
    public void AWallBringsTheViewCloserUntilItIsGone()
    {
        var target = new SceneObject("target").Transform;
        var item = new SceneObject("view");
        // Without an offset the line from target to view runs straight along z, through the middle
        // of the wall.
        item.Add<CameraWalls>().TargetOffset = Vector3.Zero;
        var view = item.Add<VirtualCamera>();
        view.Follow = target;
        item.Transform.Position = new Vector3(0, 0, -10);
        var wall = new SceneObject("wall");
        wall.Transform.Position = new Vector3(0, 0, -5);
        wall.Add<BoxCollider>();
        Frames(3);
        // The view wants to be at -10, but the wall centred on -5 stands between, so it is brought
        // to the target's side of it.
        Assert.Equal(-4.1f, See(0.1f), 2);
        wall.SetActive(false);
        Frames(3);
        // Once the wall is gone the view moves back gradually: after 0.1 seconds it is on its way,
        // and five more seconds bring it to -10 again.
        Assert.InRange(See(0.1f), -9, -4.5f);
        Assert.Equal(-10, See(5), 2);

        float See(float delta)
        {
            view.UpdateState(Vector3.UnitY, delta);
            return view.View.Position.Z;
        }
    }
}
