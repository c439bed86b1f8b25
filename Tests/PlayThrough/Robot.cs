using System;
using System.Diagnostics;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Core;
using Tarnwick.LoadingScreens;
using Tarnwick.Pawns;
using Tarnwick.Players;

namespace PlayThrough;

/// <summary>Plays the running game with mouse and keys, in real time. It looks at anything but changes nothing itself.</summary>
internal sealed class Robot
{
    /// <summary>Seconds. Generous, because a busy machine that draws in software is slow.</summary>
    private const int Patience = 60;

    private long _lastFrame = Stopwatch.GetTimestamp();

    public static GameManager.GameState? State => Service<GameManager>("Game")?.State;

    /// <summary>The street shows and nothing covers it.</summary>
    public static bool IsPlaying => State == GameManager.GameState.Playing && Service<LoadingScreen>("Root") is { Visible: false, Toggling: false };

    public static Pawn Pawn => Service<PlayerSpawner>("Game")!.Player!.Pawn;

    public static Vector3 Position => Pawn.Transform.Position;

    public static CameraManager View => Service<CameraManager>("Game")!;

    /// <summary>None while the scene isn't there.</summary>
    public static T? Service<T>(string scene) where T : class =>
        Scenes.All.FirstOrDefault(found => found.Name == scene && found.Loaded)?.Container?.Get<T>();

    /// <summary>The object of that name in such a view, once it has faded in.</summary>
    public static RectTransform? Seen<TView>(string name) where TView : Component => Scenes.All
        .SelectMany(scene => scene.GetAll<TView>())
        .SelectMany(view => view.Object.GetAllInChildren<RectTransform>())
        .FirstOrDefault(rect => rect.Object.Name == name && rect.Object.ActiveInHierarchy && IsOpaque(rect));

    public void Frame()
    {
        var seconds = (float)Stopwatch.GetElapsedTime(_lastFrame).TotalSeconds;
        _lastFrame = Stopwatch.GetTimestamp();
        FrameLoop.Step(seconds);
    }

    public void Until(Func<bool> condition, string what)
    {
        var waited = Stopwatch.StartNew();
        while (!condition())
        {
            if (waited.Elapsed.TotalSeconds > Patience) throw new TimeoutException($"still waiting for {what}");
            Frame();
        }
    }

    /// <summary>Counted by the frames, so that a slow machine gets as far as a quick one.</summary>
    public void Wait(float seconds)
    {
        for (var waited = 0f; waited < seconds; waited += Time.RealDelta) Frame();
    }

    /// <summary>Waits for the button, and presses where it shows: whatever lies on top gets the click.</summary>
    public void Click<TView>(string button) where TView : Component
    {
        Until(() => Seen<TView>(button) is not null, $"{button} of {typeof(TView).Name}");
        var rect = Seen<TView>(button)!;
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetCorners(corners);
        foreach (var corner in corners)
            if (corner.X < 0 || corner.Y < 0 || corner.X > Window.Width || corner.Y > Window.Height)
                throw new InvalidOperationException($"{button} of {typeof(TView).Name} juts out of the window");
        var middle = rect.ToWorldPoint(new Vector3(rect.Rect.Center, 0));
        PressAt(new Vector2(middle.X, middle.Y));
        LetGo();
    }

    public void Hold(Key key, Func<bool> until, string what)
    {
        Input.Press(key);
        Until(until, what);
        Input.Release(key);
        Frame();
    }

    /// <summary>Puts the mouse down on free screen and steers to a place of the level. It is still down afterwards.</summary>
    public void DragTo(string placeName)
    {
        var goal = Scenes.All.SelectMany(scene => scene.Roots).Single(root => root.Name == "Places").Transform.Find(placeName);
        var path = new NavigationPath();
        if (goal is null || !Navigation.CalculatePath(Position, goal.Position, path)) throw new InvalidOperationException($"no way leads to {placeName}");
        var start = Window.Size * new Vector2(0.5f, 0.28f);
        PressAt(start - Vector2.UnitY);
        // The stick appears where the mouse first moves.
        Input.MoveMouse(start);
        Frame();
        foreach (var place in path.Corners.Skip(1))
            Until(() =>
            {
                var way = (place - Position) with { Y = 0 };
                var ahead = Vector3.Normalize(View.Forward with { Y = 0 });
                Input.MoveMouse(start + Vector2.Normalize(new Vector2(Vector3.Dot(way, View.Right), Vector3.Dot(way, ahead))) * Window.Width * 0.2f);
                return way.Length() < 0.8f;
            }, $"the way from {Position} to {place}");
    }

    public void LetGo()
    {
        Input.Release(MouseButton.Left);
        Frame();
    }

    private void PressAt(Vector2 pixel)
    {
        Input.MoveMouse(pixel);
        Frame();
        Input.Press(MouseButton.Left);
        Frame();
        Frame();
    }

    private static bool IsOpaque(Transform start)
    {
        for (var at = start; at is not null; at = at.Parent)
            if (at.Get<CanvasGroup>() is { Alpha: < 1 } or { Interactable: false } || at.Get<Canvas>() is { Enabled: false }) return false;
        return true;
    }
}
