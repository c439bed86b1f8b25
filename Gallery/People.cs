using System.Numerics;
using Engine;

namespace Gallery;

public sealed class People : Entry
{
    public override string About => "the people of the city";

    public override void Show()
    {
        var floor = new SceneObject("Floor").Add<MeshRenderer>();
        floor.Mesh = Primitives.Plane(400, 400, Color.Parse("#B9B2A4"));
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Orthographic = true;
        camera.Size = 3.2f;
        camera.Transform.SetPose(new Vector3(0, 12, -12), Rotations.FromEuler(38, 0, 0));
        for (var i = 0; i < 5; i++)
        {
            var person = Copies.Instantiate(Content.Get<SceneObject>("Templates/People/Person"));
            person.Transform.SetPose(new Vector3(i * 1.2f - 2.4f, 0, 0), Rotations.FromEuler(0, i * 45, 0));
        }
    }
}
