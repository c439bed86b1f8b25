/*
 * Draws the walkable area of a scene in one colour and sets the scene's agents walking over it.
 * Show places the camera and starts ShowScene without waiting for it, so the picture fills in once
 * the scene has loaded. ShowScene uses the scene's own navigation mesh or makes one, then gives
 * each root that has an agent a Wanderer.
 */
using System.Numerics;
using System.Threading.Tasks;
using Engine;

namespace Gallery;

public sealed class Walkable : Entry
{
    public override string About => "where agents can walk in a scene, and some who do: ./look walkable picture.png 3 Scenes/Gallery/Yard 60";

    public override void Show()
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Transform.Rotation = Rotations.FromEuler(50, 20, 0);
        // Backs away from the origin along the view direction, which keeps the origin in the
        // middle. This needs the rotation set above; the distance is 45 unless a second argument,
        // such as 60, is given.
        camera.Transform.Position = -camera.Transform.Forward * (Arguments.Length > 1 ? float.Parse(Arguments[1]) : 45);
        _ = ShowScene(Arguments.Length > 0 ? Arguments[0] : "Scenes/Gallery/Yard");
    }

    private static async Task ShowScene(string id)
    {
        var scene = await Scenes.Load(id);
        NavigationMesh? mesh = null;
        // Keeps the first mesh found and looks at root objects only.
        foreach (var root in scene.Roots) mesh ??= root.Get<NavigationMesh>();
        if (mesh is null)
        {
            // The scene is made active before the object is created, so that the new mesh belongs
            // to it. The frame waited afterwards lets the mesh start up before it is shown.
            Scenes.Active = scene;
            mesh = new SceneObject("Walkable").Add<NavigationMesh>();
            await Tasks.NextFrame();
        }
        new SceneObject("Ground").Add<MeshRenderer>().Mesh = mesh.Show(Color.Parse("#3FA9F5"));
        foreach (var root in scene.Roots)
            if (root.Get<NavigationAgent>() is { } agent) root.Add<Wanderer>().Agent = agent;
    }

    /// <summary>Walks across the middle and back.</summary>
    private sealed class Wanderer : Component
    {
        private readonly NavigationPath _path = new();

        public NavigationAgent Agent { get; set; } = null!;

        protected override void Updating()
        {
            // The length is squared, so 0.01 means a speed of 0.1. Above that the agent is under
            // way and only turns to face its motion, kept level by the zero Y.
            if (Agent.Velocity.LengthSquared() > 0.01f)
            {
                Transform.Rotation = Rotations.Look(Agent.Velocity with { Y = 0 });
                return;
            }
            // Mirrors the position through the origin at height zero: from (12, 1, -5) to (-12, 0,
            // 5). Arriving there makes the next target the way back.
            var there = Transform.Position * new Vector3(-1, 0, -1);
            // Without a walkable point within 5 or a path to it, nothing is set and the next
            // update tries again.
            if (Navigation.Sample(there, 5, out var target) && Agent.CalculatePath(target, _path)) Agent.SetPath(_path);
        }
    }
}
