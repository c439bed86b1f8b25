using System.Numerics;
using Engine;

namespace Gallery;

public sealed class Town : Entry
{
    public override string About => "the first level as the player sees it at x and z, from so many metres: ./look town picture.png 1 20 -6 40";

    public override void Show()
    {
        Copies.Instantiate(Content.Get<SceneObject>("Templates/Levels/ChapterOne/Town"));
        var camera = new SceneObject("Camera").Add<Camera>();
        var distance = Number(2, 40);
        (camera.Near, camera.Far) = (distance / 10, distance * 4);
        camera.Transform.Rotation = Rotations.FromEuler(42.5f, 25, 0);
        camera.Transform.Position = new Vector3(Number(0, 20), 1.4f, Number(1, -6)) - camera.Transform.Forward * distance;
        new SceneObject("Air").Add<Atmosphere>().HazeAmount = distance > 60 ? 0 : 0.85f;
    }
}
