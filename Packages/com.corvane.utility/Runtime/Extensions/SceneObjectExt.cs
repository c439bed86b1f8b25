using Engine;

namespace Corvane.Utility;

public static class SceneObjectExt
{
    /// <summary>Sets the object's own flag, whatever its parents are, and touches nothing when it is set already.</summary>
    public static void TrySetActive(this SceneObject item, bool value)
    {
        if (item.ActiveSelf != value) item.SetActive(value);
    }

    public static void SetLayerRecursive(this SceneObject item, int layer) => item.Transform.SetLayerRecursive(layer);

    public static bool LayerMaskContainsLayer(this LayerMask mask, int layer) => mask.Has(layer & 31);
}
