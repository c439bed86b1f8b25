namespace Engine;

/// <summary>The transform of everything on a canvas: a rectangle placed by anchors within its parent.</summary>
public class RectTransform : Transform
{
    internal RectTransform(SceneObject item) : base(item) { }
}
