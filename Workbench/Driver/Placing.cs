using System.Numerics;
using Engine;
using Tarnwick.Levels;

namespace Workbench;

public static partial class Driver
{
    /// <summary>Adds a template to the open level as if it had been loaded with it. This shows things that belong to other levels.</summary>
    public static SceneObject Place(string template, Vector3 position)
    {
        var objects = Find<LevelObjects>();
        var scene = objects.Object.Scene!;
        objects.Dissociate();
        var copy = scene.Container!.Instantiate(Content.Get<SceneObject>(template), objects.Transform);
        copy.Transform.Position = position;
        objects.Associate();
        return copy;
    }
}
