/*
 * Switches two opposite sets of meshes and objects: Run and Reset both go through Apply, which
 * gives one set the reverse of the other. No earlier state is remembered, so Reset turns on the
 * whole first set, even what was off before Run. DroneObjectToggler shares the static Switch
 * methods.
 */
using Corvane.Utility;
using Engine;

namespace Tarnwick.Worlds;

/// <summary>Switches parts of a level to another look and back, such as a roof that is lifted.</summary>
public sealed class ObjectToggler : Component
{
    [Authored] private MeshRenderer[] meshesToDisable = [];
    [Authored] private MeshRenderer[] meshesToEnable = [];
    [Authored] private SceneObject[] gameObjectsToDisable = [];
    [Authored] private SceneObject[] gameObjectsToEnable = [];

    [Callable]
    public void Run() => Apply(true);

    [Callable]
    public void Reset() => Apply(false);

    internal static void Switch(MeshRenderer[] meshes, bool on)
    {
        // Destroyed entries are skipped, so the rest still switch.
        foreach (var mesh in meshes)
            if (mesh.IsAlive()) mesh.Enabled = on;
    }

    internal static void Switch(SceneObject[] objects, bool on)
    {
        foreach (var item in objects)
            if (item.IsAlive()) item.TrySetActive(on);
    }

    private void Apply(bool run)
    {
        Switch(meshesToDisable, !run);
        Switch(meshesToEnable, run);
        Switch(gameObjectsToDisable, !run);
        Switch(gameObjectsToEnable, run);
    }
}
