using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Utility.Showcases;

namespace Workbench;

/// <summary>
/// What the player sees of the interface at one moment, by the path of each object: its text, its picture and how far a list is
/// scrolled. Two of them tell whether something has happened in between. Clocks that run by themselves don't count.
/// </summary>
public sealed partial class Sight
{
    private readonly Dictionary<string, string> _parts = [];
    private readonly Transform? _pressed;
    private readonly bool _withWorld;

    private Sight(Transform? pressed)
    {
        _pressed = pressed;
        _withWorld = pressed?.Object.GetInParents<Canvas>()?.Root is null or { Mode: CanvasMode.World };
        foreach (var scene in Scenes.All)
            foreach (var root in scene.Roots) Visit(root.Transform, scene.Name);
        // The camera goes there, and the place flashes.
        if (Driver.ServicesOf("Game") is { } game && game.TryGet<Showcase>(out var showcase))
            _parts["the showcase"] = $"{showcase.Request.Transform?.Object.Name}";
        // The camera's own shaking and breathing doesn't count.
        if (Driver.FindAll<CameraManager>() is [var camera, ..]) _parts["the camera"] = $"{camera.Position.X:0} {camera.Position.Y:0} {camera.Position.Z:0}";
    }

    /// <param name="pressed">
    /// A button whose own shrinking and darkening doesn't count. If it is on the screen, the panels and bubbles of the world don't count either.
    /// </param>
    public static Sight Take(Transform? pressed = null) => new(pressed);

    /// <summary>The paths whose objects look different, have come or have gone.</summary>
    public IEnumerable<string> ChangesSince(Sight before) =>
        _parts.Keys.Union(before._parts.Keys).Where(path => _parts.GetValueOrDefault(path) != before._parts.GetValueOrDefault(path));

    private void Visit(Transform at, string above, bool gives = false)
    {
        gives |= at == _pressed;
        if (!at.Object.ActiveSelf || at.Get<CanvasGroup>() is { Alpha: 0 }) return;
        if (at.Get<Canvas>() is { } canvas && (!canvas.Enabled || (!_withWorld && canvas.Root.Mode == CanvasMode.World))) return;
        // A list may show the same with other cells of its pool.
        var path = $"{above}/{Pooled().Replace(at.Object.Name, "")}";
        if (at is RectTransform) _parts[path] = $"{_parts.GetValueOrDefault(path)}|{LookOf(at)}{(gives ? "" : MotionOf(at))}";
        for (var i = 0; i < at.Children.Count; i++) Visit(at.Children[i], path, gives);
    }

    private static string MotionOf(Transform at) => $"{at.LocalScale.X:0.0} {at.Get<Graphic>()?.Color}";

    private static string LookOf(Transform at) => string.Concat(
        at.Get<Label>() is { Enabled: true } label ? Time().Replace(label.Text, "") : "",
        at.Get<Image>() is { Enabled: true } image ? image.Sprite?.Name : "",
        at.Get<ScrollView>()?.Content is { } content ? $"{content.AnchoredPosition.X:0} {content.AnchoredPosition.Y:0}" : "");

    [GeneratedRegex(@"\d+[dhms]?(:\d+[dhms]?)+")]
    private static partial Regex Time();

    [GeneratedRegex(@"_\d+$")]
    private static partial Regex Pooled();
}
