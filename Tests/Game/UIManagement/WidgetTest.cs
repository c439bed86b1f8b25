using System.Numerics;
using Engine;

namespace Tarnwick.Tests.UIManagement;

/// <summary>Templates of the kit as the gallery shows them, and a finger to press them with.</summary>
public abstract class WidgetTest : GameTest
{
    /// <summary>Widgets run on real time, so all of this happens while the game stands still. The gallery's pages are written for a tall window.</summary>
    protected WidgetTest()
    {
        Time.Scale = 0;
        Window.Resize(720, 1280);
    }

    protected static T Show<T>(string template) where T : class => Show(new Gallery.Page(template)).GetInChildren<T>()!;

    protected static SceneObject Show(Gallery.Page page)
    {
        page.Show();
        Frames(2);
        return page.Shown;
    }

    protected static Vector2 PlaceOf(Component widget) => new(widget.Transform.Position.X, widget.Transform.Position.Y);

    protected static void Press(Vector2 place, int frames = 1)
    {
        Input.PressTouch(0, place);
        Frames(frames);
    }

    protected static void Release(int frames = 1)
    {
        Input.ReleaseTouch(0);
        Frames(frames);
    }

    /// <summary>Waits afterwards until the next click counts.</summary>
    protected static void Tap(Component widget, int framesAfter = 12)
    {
        Press(PlaceOf(widget));
        Release(framesAfter);
    }
}
