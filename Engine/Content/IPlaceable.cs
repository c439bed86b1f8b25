namespace Engine;

/// <summary>An asset that can stand in a scene by itself: files place it like a template, by &lt;Use template="…" /&gt;.</summary>
internal interface IPlaceable
{
    SceneObject MakeObjects(int layer);
}
