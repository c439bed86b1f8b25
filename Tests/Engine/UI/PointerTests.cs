/*
 * Checks which element a pointer hits and what presses and drags then do. The hit tests build
 * canvases with MakeCanvas and AddBox and read the names found under a point, topmost first. The
 * press tests send a touch through Drag, a frame per event, and collect clicked buttons in _heard,
 * which TakeHeard reads and empties. Positions are given from the middle of the window.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Engine.Tests.UI;

public class PointerTests : EngineTest
{
    private readonly List<string> _heard = [];

    [Fact]
    public void APressGoesToWhatTheEyeSeesOnTop()
    {
        var canvas = MakeCanvas(0);
        var low = AddBox(canvas, "low", 0, 0);
        AddBox(canvas, "high", 20, 0);
        var above = AddBox(MakeCanvas(5), "above", 40, 0);
        Frames(1);
        Assert.Equal("above, high, low", Hits(0, 0));
        // The boxes are 100 wide around 0, 20 and 40, so -45 lies in the first alone.
        Assert.Equal("low", Hits(-45, 0));

        above.Object.Add<CanvasGroup>().BlocksRays = false;
        Assert.Equal("high, low", Hits(0, 0));

        // Lifted out by an order of its own, and hit only with a raycaster of its own.
        var lifted = low.Object.Add<Canvas>();
        (lifted.OverrideSorting, lifted.SortingOrder) = (true, 9);
        Frames(1);
        Assert.Equal("high", Hits(0, 0));
        low.Object.Add<CanvasRaycaster>();
        Assert.Equal("low, high", Hits(0, 0));
        // Switching off the outer canvas also silences the nested one, though that one has a
        // raycaster of its own and the box keeps its size.
        canvas.Get<Canvas>()!.Enabled = false;
        Frames(1);
        Assert.Equal(("", new Vector2(100)), (Hits(0, 0), low.Size));
        canvas.Get<Canvas>()!.Enabled = true;
        Destruction.Destroy(lifted);
        Frames(2);
        Assert.Equal("high, low", Hits(0, 0));

        low.Object.Add<RectMask>();
        AddBox(low, "inner", 60, 0);
        Frames(1);
        Assert.Equal("high, inner, low", Hits(45, 0));
        // The inner box reaches from 10 to 110, but its parent's mask ends at 50. At 65 only the
        // other box, up to 70, is left.
        Assert.Equal("high", Hits(65, 0));
    }

    [Fact]
    public void APanelInTheWorldIsHitThroughItsCamera()
    {
        var camera = new SceneObject("camera").Add<Camera>();
        camera.Transform.Position = new Vector3(0, 0, -10);
        var panel = (RectTransform)new SceneObject("panel", null, true).Transform;
        var canvas = panel.Object.Add<Canvas>();
        (canvas.Mode, canvas.WorldCamera) = (CanvasMode.World, camera);
        panel.SizeDelta = new Vector2(200, 200);
        panel.LocalScale = new Vector3(0.01f);
        panel.SetPose(Vector3.Zero, Rotations.FromEuler(0, 60, 0));
        panel.Object.Add<CanvasRaycaster>();
        AddBox(panel, "button", 50, 0);
        Frames(1);
        // Five units inside the button's upper right corner. On a panel turned by 60 degrees this
        // fails if the tilt or the perspective is left out.
        var corner = camera.WorldToScreen(panel.ToWorldPoint(new Vector3(95, 45, 0)));
        Assert.Equal("button", HitsAt(new Vector2(corner.X, corner.Y)));
        Assert.Equal("", HitsAt(new Vector2(corner.X + 15, corner.Y)));

        // The window lies over all panels, a near panel over a far one, and what the camera doesn't show isn't there.
        var far = Copies.Instantiate(canvas);
        (far.WorldCamera, far.Transform.Position, far.Transform.Children[0].Name) = (camera, Vector3.UnitZ, "far");
        // Its order of -5 is the lowest, and it must still come before the panels in the world.
        AddBox(MakeCanvas(-5), "window", 0, 0);
        Frames(1);
        Assert.Equal("window, button, far", Hits(10, 0));
        panel.Object.Layer = 5;
        camera.CullingMask = ~(1 << 5);
        Assert.Equal("window, far", Hits(10, 0));
        // The camera still looks along +Z, so from here both panels are behind it.
        camera.Transform.Position = new Vector3(0, 0, 10);
        Assert.Equal("window", Hits(10, 0));
    }

    [Fact]
    public void AClickNeedsDownAndUpOnTheSameEnabledButton()
    {
        var canvas = MakeCanvas(0);
        var first = AddButton(canvas, "first", -200, 0);
        AddButton(canvas, "second", 200, 0);
        Frames(1);
        Drag((-200, 0), (-200, 0));
        Drag((-200, 0), (200, 0));
        Drag((-200, 0), (-200, 40));
        // Two clicks out of three drags: the second ended on the other button, while the third
        // moved by 40 and stayed within the box, which reaches 50 from its middle.
        Assert.Equal("first, first", TakeHeard());

        // A button that is switched on while the finger is down never took the press.
        first.Enabled = false;
        // The callback runs between press and release, so the button is enabled only for the
        // release.
        Drag((-200, 0), (-200, 0), () => first.Enabled = true);
        first.Interactable = false;
        Drag((-200, 0), (-200, 0));
        first.Interactable = true;
        canvas.Object.Add<CanvasGroup>().Interactable = false;
        Drag((-200, 0), (-200, 0));
        Assert.Equal("", TakeHeard());
    }

    [Fact]
    public void ADragThatBeginsOnAButtonScrolls()
    {
        var canvas = MakeCanvas(0);
        var view = AddBox(canvas, "view", 0, 0, 300, 400);
        var scroll = view.Object.Add<ScrollView>();
        scroll.Content = RectTests.Make("content", view, new Vector2(300, 1000));
        (scroll.Content.AnchorMin, scroll.Content.AnchorMax, scroll.Content.Pivot) = (new Vector2(0.5f, 1), new Vector2(0.5f, 1), new Vector2(0.5f, 1));
        AddButton(scroll.Content, "inside", 0, 400);
        Frames(1);
        // A movement of 5 is too short for a drag, so it stays a click.
        Drag((0, 100), (0, 105));
        Assert.Equal("inside", TakeHeard());
        Assert.Equal(0, scroll.Content.AnchoredPosition.Y);

        Drag((0, 100), (0, 180), () => scroll.Inertia = false);
        Assert.Equal("", TakeHeard());
        // The first half of the way, 40, is spent on starting the drag, which also cancels the
        // click; only the second half moves the content.
        Assert.Equal(40, scroll.Content.AnchoredPosition.Y, 0.01f);
        Drag((0, 0), (0, -300));
        // The second half alone would lead to 40 - 150 = -110. Past the top the content gives way
        // less, and the frames that follow bring it back to 0.
        Assert.InRange(scroll.Content.AnchoredPosition.Y, -100, -20);
        Frames(60);
        Assert.Equal(0, scroll.Content.AnchoredPosition.Y, 0.01f);
        Assert.Equal(1, scroll.VerticalPosition, 0.001f);

        scroll.VerticalPosition = 0;
        // Position 0 is the bottom: 1000 of content less 400 of view.
        Assert.Equal(600, scroll.Content.AnchoredPosition.Y, 0.01f);
        // The wheel acts on what lies under the mouse, so that has to be over the view first.
        Input.MoveMouse(Window.Size / 2);
        Input.TurnWheel(Vector2.UnitY);
        Frames(1);
        Assert.Equal(480, scroll.Content.AnchoredPosition.Y, 0.01f);
    }

    private static RectTransform MakeCanvas(int order)
    {
        var canvas = new SceneObject("canvas", null, true).Add<Canvas>();
        canvas.SortingOrder = order;
        canvas.Object.Add<CanvasRaycaster>();
        return canvas.RectTransform;
    }

    private static RectTransform AddBox(RectTransform parent, string name, float x, float y, float width = 100, float height = 100)
    {
        var box = RectTests.Make(name, parent, new Vector2(width, height));
        box.AnchoredPosition = new Vector2(x, y);
        box.Object.Add<Image>();
        return box;
    }

    private PushButton AddButton(RectTransform parent, string name, float x, float y)
    {
        var button = AddBox(parent, name, x, y).Object.Add<PushButton>();
        button.OnClick.Add(() => _heard.Add(name));
        return button;
    }

    private static string Hits(float x, float y) => HitsAt(Window.Size / 2 + new Vector2(x, y));

    /// <summary>
    /// Keeps the order in which RaycastAll returns the hits, since that order is what the tests
    /// compare.
    /// </summary>
    private static string HitsAt(Vector2 position)
    {
        var hits = new List<CanvasHit>();
        Pointers.RaycastAll(position, hits);
        return string.Join(", ", hits.Select(hit => hit.Object.Name));
    }

    /// <summary>
    /// Presses, moves to the midpoint, moves to the end and releases, with a frame after each so
    /// that it is handled on its own. The optional action runs once the press has been handled.
    /// </summary>
    private static void Drag((float X, float Y) from, (float X, float Y) to, System.Action? meanwhile = null)
    {
        Input.PressTouch(0, Window.Size / 2 + new Vector2(from.X, from.Y));
        Frames(1);
        meanwhile?.Invoke();
        Input.PressTouch(0, Window.Size / 2 + new Vector2(from.X + to.X, from.Y + to.Y) / 2);
        Frames(1);
        Input.PressTouch(0, Window.Size / 2 + new Vector2(to.X, to.Y));
        Frames(1);
        Input.ReleaseTouch(0);
        Frames(1);
    }

    /// <summary>
    /// Empties the list, so the next check sees only clicks made after this one.
    /// </summary>
    private string TakeHeard()
    {
        var heard = string.Join(", ", _heard);
        _heard.Clear();
        return heard;
    }
}
