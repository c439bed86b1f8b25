using Engine;

namespace Corvane.Utility;

public static class ObjectExt
{
    /// <summary>Returns the scene object itself, or the one that carries a component. For anything else it returns null.</summary>
    public static SceneObject? GetSceneObject(this EngineObject? thing) => thing switch
    {
        SceneObject item => item,
        Component component when component.IsAlive() => component.Object,
        _ => null,
    };

    public static Transform? GetTransform(this EngineObject? thing) => thing.GetSceneObject()?.Transform;
}
