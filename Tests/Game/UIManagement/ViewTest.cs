using System;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.LoadingScreens;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.Tests.UIManagement;

/// <summary>The real game, looked at and pressed as a player would. Objects are named by the end of their path: "Login/Play".</summary>
public abstract class ViewTest() : PlayTest(start: false)
{
    protected static LoadingScreen Cover => Root<LoadingScreen>();

    protected static ScreenManager Screens => Game<ScreenManager>();

    protected static T Root<T>() => Container("Root")!.Get<T>();

    protected static T Game<T>() => Container("Game")!.Get<T>();

    protected void EnterGame()
    {
        Start(Server.Address);
        SignIn();
        WaitForStreet();
    }

    protected static void WaitForStreet() => RunUntil(() => Playing && !Cover.Object.ActiveSelf && Screens.Active is GameplayScreen, "the street");

    /// <summary>None unless it is switched on.</summary>
    protected static SceneObject? Shown(string path) => Scenes.All.SelectMany(scene => scene.Roots)
        .SelectMany(root => root.GetAllInChildren<RectTransform>())
        .FirstOrDefault(rect => rect.Object.ActiveInHierarchy && PathOf(rect).EndsWith("/" + path, StringComparison.Ordinal))?.Object;

    protected static string? Text(string path) => Shown(path)?.Get<Label>() is { Enabled: true } label ? label.Text : null;

    protected static void WaitFor(string path) => RunUntil(() => Shown(path) is not null, path);

    protected static void Seconds(float seconds) => Frames((int)MathF.Round(seconds * 20), 0.05f);

    protected static Vector2 Middle(string path)
    {
        var rect = (RectTransform)Shown(path)!.Transform;
        var middle = rect.ToWorldPoint(new Vector3(rect.Rect.Center, 0));
        return new Vector2(middle.X, middle.Y);
    }

    /// <summary>With the mouse, once it has come to rest.</summary>
    protected static void Press(string path)
    {
        WaitFor(path);
        Seconds(0.5f);
        Input.MoveMouse(Middle(path));
        Input.Press(MouseButton.Left);
        Frames(2);
        Input.Release(MouseButton.Left);
        Frames(1);
    }

    private static string PathOf(Transform at) => (at.Parent is null ? "" : PathOf(at.Parent)) + "/" + at.Object.Name;
}
