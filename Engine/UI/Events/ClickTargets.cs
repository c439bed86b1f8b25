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
    /// <param name="targets">The list to fill.</param>
    /// <param name="scrolled">Also finds what a list has to bring into view first.</param>
    public static void Find(List<RectTransform> targets, bool scrolled = false)
    {
        targets.Clear();
        foreach (var canvas in Canvases.Panels) Collect(canvas.RectTransform, targets, scrolled);
        foreach (var canvas in Canvases.Overlays) Collect(canvas.RectTransform, targets, scrolled);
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

    private static void Collect(RectTransform node, List<RectTransform> targets, bool scrolled)
    {
        if (TakesInput(node.Object) && (IsOpen(node) || (scrolled && OpensInList(node)))) targets.Add(node);
        var children = node.Children;
        for (var i = 0; i < children.Count; i++)
            if (children[i] is RectTransform { Object.ActiveSelf: true, Canvas: not { HasOwnMesh: true } } child) Collect(child, targets, scrolled);
    }

    /// <summary>Whether it could be pressed if the lists around it were scrolled to it.</summary>
    private static bool OpensInList(RectTransform target)
    {
        if (ScrollView.Around(target) is not { } list || Pointers.FindTaker<IPointerClick>(FindIn(list, target)) != target.Object) return false;
        while (ScrollView.Around(list.RectTransform) is { } outer)
        {
            if (!IsIn(list, FindIn(outer, list.View))) return false;
            list = outer;
        }
        return IsIn(list, Pointers.Raycast(list.View.GetScreenRect().Center, forKeys: true)?.Object);
    }

    /// <summary>What lies on top in the middle of an item of a list, wherever that is scrolled to.</summary>
    private static SceneObject? FindIn(ScrollView list, RectTransform item) => CanvasHits.FindBelow(list.Content!, item.GetScreenRect().Center)?.Object;

    private static bool IsIn(ScrollView list, SceneObject? hit)
    {
        for (var at = hit?.Transform; at is not null; at = at.Parent)
            if (at == list.Transform) return true;
        return false;
    }

    private static bool TakesInput(SceneObject item)
    {
        foreach (var component in item.Components)
            if (component is IPointerClick { TakesInput: true } && component.ActiveAndEnabled) return true;
        return false;
    }
}
