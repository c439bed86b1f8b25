using System.Numerics;
using Engine;

namespace Gallery;

public sealed class Street : Entry
{
    public override string About => "a corner of the city";

    public override void Show()
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Transform.SetPose(new Vector3(-8, 22, -22), Rotations.FromEuler(45, 20, 0));
        var ground = new Mesh
        {
            Vertices = [new(-60, 0, -60), new(-60, 0, 60), new(60, 0, 60), new(60, 0, -60)],
            Triangles = [0, 1, 2, 0, 2, 3],
            Colors = [Color.Parse("#9BE07F"), Color.Parse("#9BE07F"), Color.Parse("#9BE07F"), Color.Parse("#9BE07F")],
        };
        ground.RecalculateNormals();
        ground.RecalculateBounds();
        new SceneObject("Ground").Add<MeshRenderer>().Mesh = ground;
        Put("Models/Street/Crate", 0, 0);
        Put("Models/Street/Crate", 1.2f, 0.3f, 20);
        Put("Models/Resources/Tree", -3, 2);
        Put("Models/Resources/Tree", 3, 5, 30);
    }

    private static SceneObject Put(string model, float x, float z, float heading = 0)
    {
        var item = new SceneObject(model);
        item.Transform.SetPose(new Vector3(x, 0, z), Rotations.FromEuler(0, heading, 0));
        item.Add<MeshRenderer>().Mesh = Content.Get<Model>(model);
        return item;
    }
}
