/*
 * Builds the town, puts a chosen sky over it and looks at it from a fixed place.
 */
using System.Numerics;
using Engine;

namespace Gallery;

public sealed class Sky : Entry
{
    public override string About => "a sky of Templates/Weather over the town, at a heading: ./look sky picture.png 1 EveningSky 25";

    public override void Show()
    {
        Quality.Level = 2;
        Town.Build();
        Copies.Instantiate(Content.Get<SceneObject>("Templates/Weather/SkyRenderer"));
        // Only a first argument that starts at 'A' or later counts as a name; "25" gives DaySky.
        Copies.Instantiate(Content.Get<SceneObject>($"Templates/Weather/{(Arguments is [[>= 'A', ..] name, ..] ? name : "DaySky")}"));
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.FieldOfView = 60;
        camera.Transform.SetPose(new Vector3(14, 9, -30), Rotations.FromEuler(-2, Number(1, 25), 0));
    }
}
