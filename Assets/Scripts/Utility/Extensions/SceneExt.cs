using System.Linq;
using Corvane.Utility;
using Engine;

namespace Tarnwick.Utility.Extensions;

public static class SceneExt
{
    public static void Enable(this Scene scene) => Switch(scene, true);

    public static void Disable(this Scene scene) => Switch(scene, false);

    /// <summary>Looks at the root objects only, not below them.</summary>
    public static T? GetComponentFromRoot<T>(this Scene scene) where T : class
    {
        foreach (var root in scene.Roots)
            if (root.Get<T>() is { } found) return found;
        return null;
    }

    // Hooks that run inside the call may add or remove roots.
    private static void Switch(Scene scene, bool active)
    {
        foreach (var root in scene.Roots.ToArray()) root.TrySetActive(active);
    }
}
