using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Finds what a click or a key could press now.</summary>
public static class ClickTargets
{
    // Between the buttons that usually stand at the edges.
    private static readonly Vector2[] Openings = [new(0.5f, 0.5f), new(0.06f, 0.36f), new(0.94f, 0.36f), new(0.3f, 0.62f), new(0.7f, 0.62f)];

    /// <summary>Whether a view lies over the whole window, so that nothing of the world can be pressed.</summary>
    public static bool WorldIsCovered => System.Array.TrueForAll(Openings, static part =>
        Pointers.Raycast(part * Window.Size) is { Canvas.Root.Mode: CanvasMode.Overlay });

    /// <summary>All of them, on the window and in the world. What is drawn later comes later.</summary>
    public static void Find(List<RectTransform> targets)
    {
        targets.Clear();
        foreach (var canvas in Canvases.Panels) Collect(canvas.RectTransform, targets);
        foreach (var canvas in Canvases.Overlays) Collect(canvas.RectTransform, targets);
    }

    /// <summary>Whether a key that presses its middle reaches it and does something.</summary>
    public static bool IsOpen(RectTransform target) => target.Object.ActiveInHierarchy && At(target.GetScreenRect().Center, forKeys: true) == target;

    /// <summary>What a click at a pixel would press, or a key, or null.</summary>
    public static RectTransform? At(Vector2 pixel, bool forKeys = false)
    {
        if (!new Rect(Vector2.Zero, Window.Size).Contains(pixel)) return null;
        var hit = Pointers.Raycast(pixel, forKeys)?.Object;
        return Pointers.FindTaker<IPointerClick>(hit) is { } taker && TakesInput(taker) ? (RectTransform)taker.Transform : null;
    }

    private static void Collect(RectTransform node, List<RectTransform> targets)
    {
        if (TakesInput(node.Object) && IsOpen(node)) targets.Add(node);
        var children = node.Children;
        for (var i = 0; i < children.Count; i++)
            if (children[i] is RectTransform { Object.ActiveSelf: true, Canvas: not { HasOwnMesh: true } } child) Collect(child, targets);
    }

    private static bool TakesInput(SceneObject item)
    {
        foreach (var component in item.Components)
            if (component is IPointerClick { TakesInput: true } && component.ActiveAndEnabled) return true;
        return false;
    }
}
