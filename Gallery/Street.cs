using System.Numerics;
using Engine;

namespace Gallery;

public sealed class Street : Entry
{
    public override string About => "a corner of the city, from a heading and a distance: ./look street picture.png 1 20 50";

    public override void Show()
    {
        Silhouettes.Layer = 20;
        _ = Scenes.Load("Scenes/Gallery/Street");
        var (heading, distance) = (Number(0, 20), Number(1, 50));
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Transform.Rotation = Rotations.FromEuler(40, heading, 0);
        camera.Transform.Position = new Vector3(Number(2, 1), 0, Number(3, -1)) - camera.Transform.Forward * distance;
    }
}
