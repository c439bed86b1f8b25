using Engine;

namespace Corvane.Utility;

public static class TransformExt
{
    /// <summary>Moves the object and all below it, inactive ones included, to a layer.</summary>
    public static void SetLayerRecursive(this Transform transform, int layer)
    {
        transform.Object.Layer = layer;
        foreach (var child in transform.Children) child.SetLayerRecursive(layer);
    }

    /// <summary>Any descendant of that name. At each level the children come before the grandchildren.</summary>
    public static Transform? FindChildRecursive(this Transform transform, string name)
    {
        if (transform.Find(name) is { } direct) return direct;
        foreach (var child in transform.Children)
            if (child.FindChildRecursive(name) is { } found) return found;
        return null;
    }
}
