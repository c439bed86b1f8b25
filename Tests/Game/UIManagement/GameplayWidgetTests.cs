/*
 * Drives the joystick with one finger: it appears where the touch begins, and a touch that begins
 * on the pause button must not bring it up, wherever the finger goes next.
 */
using System.Numerics;
using Engine;
using Tarnwick.UIManagement.Components;

namespace Tarnwick.Tests.UIManagement;

public sealed class GameplayWidgetTests : GameTest
{
    [Fact]
    public void TheStickShowsUnderTheFingerButNotOnThePauseButton()
    {
        Play();
        var stick = Shown("Joystick")!.Get<Joystick>()!;
        var place = new Vector2(200, 400);
        // The finger goes 400 to the right, but the knob stops 90 from its middle.
        Move(place, place + new Vector2(400, 0));
        Assert.Equal(new Vector3(200, 400, 0), Vector3.Round(stick.Transform.Position));
        var knob = (RectTransform)stick.Transform.Find("Stick/Knob")!;
        Assert.Equal((true, 90), (knob.Object.ActiveInHierarchy, knob.AnchoredPosition.X));
        Input.ReleaseTouch(0);
        Frames(20);
        Assert.False(knob.Object.ActiveInHierarchy);

        Move(Middle("Pause/Body/Face"), place, place * 2);
        Assert.False(stick.Visible);
    }

    /// <summary>
    /// Does not lift the finger, so the places form one drag.
    /// </summary>
    private static void Move(params Vector2[] places)
    {
        foreach (var place in places)
        {
            Input.PressTouch(0, place);
            Frames(2);
        }
    }
}
