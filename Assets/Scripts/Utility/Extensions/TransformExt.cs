using Corvane.Utility;
using Engine;

namespace Tarnwick.Utility.Extensions;

public static class TransformExt
{
    /// <summary>They stay until the end of the frame.</summary>
    public static void DestroyAllChildren(this Transform parent)
    {
        foreach (var child in parent.Children) child.Object.Destroy();
    }

    /// <summary>Hangs it there with a local pose and scale.</summary>
    public static void SetParent(this Transform source, Transform parent, Orientation offset)
    {
        source.SetParent(parent);
        source.LocalPosition = offset.Position;
        source.LocalRotation = offset.Rotation;
        source.LocalScale = offset.Scale;
    }
}
