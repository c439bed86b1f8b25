/*
 * Builds the town level with its ChapterSeven life and aims a camera at a chosen point. Show reads
 * x, z, distance and quality from arguments 0 to 3. Build and Watch are public and static so that
 * Street can stage its people on the same ground.
 */
using System.Numerics;
using Engine;

namespace Gallery;

public sealed class Town : Entry
{
    public override string About => "the town as the player sees it at x and z, from so many metres, at a quality: ./look town picture.png 1 20 -6 40 2";

    public override void Show()
    {
        Quality.Level = (int)Number(3, 2);
        Build();
        var distance = Number(2, 40);
        Watch(new Vector2(Number(0, 20), Number(1, -6)), distance);
        // A map is of no use in the haze.
        if (distance > 60) new SceneObject("Clear air").Add<Atmosphere>().HazeAmount = 0;
    }

    public static void Build()
    {
        Copies.Instantiate(Content.Get<SceneObject>("Templates/Levels/Town/Town"), inject: RestServices);
        Copies.Instantiate(Content.Get<SceneObject>("Templates/Levels/Town/Life/ChapterSeven"), inject: RestServices);
    }

    /// <summary>No game runs here, so components that need its services are switched off.</summary>
    private static void RestServices(SceneObject copy)
    {
        // Only a public Construct method counts here, and two public overloads would make
        // GetMethod throw.
        foreach (var component in copy.GetAllInChildren<Component>())
            if (component.GetType().GetMethod("Construct") is not null) component.Enabled = false;
    }

    /// <summary>From the direction of the game's own camera.</summary>
    public static Camera Watch(Vector2 place, float distance)
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        (camera.Near, camera.Far) = (distance / 10, distance * 4);
        camera.Transform.Rotation = Rotations.FromEuler(42.5f, 25, 0);
        // Backs away from the target along the view direction, so the point at height 1.4 stays in
        // the middle of the picture at any distance. The Y of place is the world's z.
        camera.Transform.Position = new Vector3(place.X, 1.4f, place.Y) - camera.Transform.Forward * distance;
        return camera;
    }
}
