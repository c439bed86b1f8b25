using Engine;

namespace Gallery;

public sealed class Street : Entry
{
    public override string About => "a corner of the city";

    public override void Show()
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Clear = ClearMode.Color;
        camera.Background = Color.Parse("#A4B8C8");
    }
}
