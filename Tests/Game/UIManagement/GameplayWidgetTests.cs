using System.Numerics;
using Engine;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;

namespace Tarnwick.Tests.UIManagement;

public sealed class GameplayWidgetTests : PlayTest
{
    [Fact]
    public void TheStickShowsUnderTheFingerButNotOnThePauseButton()
    {
        SignIn();
        RunUntil(() => SceneObject.FindByName("GameplayScreen")?.Get<UIScreen>() is { ScreenOpened: true } && Pointers.Raycast(Window.Size / 2) is null, "the view of the street");
        var screen = SceneObject.FindByName("GameplayScreen")!;
        var (stick, pause) = (screen.GetInChildren<Joystick>()!, screen.GetInChildren<PauseButton>()!.RectTransform);
        var place = new Vector2(200, 400);
        Move(place, place + Vector2.One, place + new Vector2(400, 1));
        Assert.Equal(new Vector3(201, 401, 0), Vector3.Round(stick.Transform.Position));
        var knob = (RectTransform)stick.Transform.Find("Stick/Knob")!;
        Assert.Equal((true, 90), (knob.Object.ActiveInHierarchy, knob.AnchoredPosition.X));
        Input.ReleaseTouch(0);
        Frames(20);
        Assert.False(knob.Object.ActiveInHierarchy);

        var face = pause.Find("Body/Face")!.Position;
        Move(new Vector2(face.X, face.Y), place, place * 2);
        Assert.False(stick.Visible);
    }

    private static void Move(params Vector2[] places)
    {
        foreach (var place in places)
        {
            Input.PressTouch(0, place);
            Frames(2);
        }
    }
}
