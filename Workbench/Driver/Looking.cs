using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Engine;

namespace Workbench;

// An object is named by the end of its path. See ObjectPath for the patterns.
public static partial class Driver
{
    /// <summary>The first active interface object of that path, or null.</summary>
    public static SceneObject? Shown(string path) => AllShown(path).FirstOrDefault()?.Object;

    public static void WaitFor(string path) => RunUntil(() => Shown(path) is not null, path);

    /// <summary>The text of the label of that path, or null while it doesn't show.</summary>
    public static string? Text(string path) => AtMostOne(AllShown(path), path)?.Get<Label>() is { Enabled: true } label ? label.Text : null;

    /// <summary>All visible texts in the objects of that path, or without a path all that there are.</summary>
    public static string[] Texts(string? path = null) =>
        [.. VisibleLabels().Where(label => path is null || ObjectPath.IsInside(label.Transform, path)).Select(label => label.Text)];

    /// <summary>Waits for an active component of that class. If there are several, the path of one of them or of a parent must choose.</summary>
    public static T Find<T>(string? path = null) where T : Component
    {
        var name = $"{typeof(T).Name} {path}".TrimEnd();
        T? found = null;
        RunUntil(() => (found = AtMostOne(FindAll<T>(path), name)) is not null, name);
        return found!;
    }

    /// <summary>All components of that class on active objects, now.</summary>
    public static List<T> FindAll<T>(string? path = null) where T : Component
    {
        GameRun.ClaimThread();
        var found = new List<T>();
        foreach (var root in Scenes.All.SelectMany(scene => scene.Roots)) Collect(root.Transform);
        return found;

        void Collect(Transform at)
        {
            if (!at.Object.ActiveInHierarchy) return;
            if ((at as T ?? at.Get<T>()) is { } component && (path is null || ObjectPath.IsInside(at, path))) found.Add(component);
            for (var i = 0; i < at.Children.Count; i++) Collect(at.Children[i]);
        }
    }

    /// <summary>The pixel in the middle of an interface object, on the screen or in the world.</summary>
    public static Vector2 Middle(string path) => OnScreen(AtMostOne(AllShown(path), path) ?? throw new DriverException($"{path} doesn't show.")).Center;

    /// <summary>Draws the game into a PNG file of the window's size. The first picture opens a hidden window, so it needs a display.</summary>
    public static void Picture(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        if (!Window.IsOpen) Window.Open("Tarnwick", Window.Width, Window.Height, visible: false);
        Window.Draws = true;
        // The first frame makes the textures and render targets that the second one shows.
        Frames(1);
        Window.SavePicture(file);
        Frames(1);
        Window.Draws = false;
    }

    /// <summary>The labels that have a text and aren't faded out.</summary>
    public static IEnumerable<Label> VisibleLabels() =>
        FindAll<Label>().Where(label => label is { Enabled: true, Text.Length: > 0, Color.A: > 0 } && Opacity(label.Transform) > 0);

    /// <summary>What the game shows and which errors it has logged, for the message of a failure.</summary>
    public static string Describe()
    {
        var buttons = FindAll<RectTransform>().Where(rect => rect.Get<IPointerClick>() is not null && Opacity(rect) > 0);
        return string.Join('\n', [
            $"  Scenes: {string.Join(", ", Scenes.All.Skip(1))}",
            $"  Texts: {string.Join(" | ", Texts().Take(60))}",
            $"  Buttons: {string.Join(", ", buttons.Select(button => ObjectPath.Of(button, 3)).Distinct().Take(40))}",
            .. GameRun.ErrorsSoFar.DistinctBy(error => error.Message).Take(5).Select(error => $"  Logged: {error.Message}"),
        ]);
    }

    private static List<RectTransform> AllShown(string path) => FindAll<RectTransform>().FindAll(rect => ObjectPath.Matches(rect, path));

    private static T? AtMostOne<T>(List<T> found, string name) where T : Component =>
        found.Count > 1 ? throw new DriverException(Ambiguity(found, name)) : found.FirstOrDefault();

    private static string Ambiguity(IEnumerable<Component> found, string name) =>
        $"\"{name}\" is ambiguous: {string.Join(", ", found.Take(10).Select(one => ObjectPath.Of(one.Transform)))}.";

    private static float Opacity(Transform start)
    {
        var opacity = 1f;
        for (var at = start; at is not null; at = at.Parent)
            opacity *= at.Get<Canvas>() is { Enabled: false } ? 0 : at.Get<CanvasGroup>()?.Alpha ?? 1;
        return opacity;
    }

    private static Rect OnScreen(RectTransform rect) => rect.GetScreenRect();
}
