/*
 * Starts the game at a chapter and, if an x is given, moves the player there. The arguments are
 * chapter, x, z and distance; NaN stands for a missing x, since 0 is a place too.
 */
using System.Numerics;
using Engine;

namespace Gallery;

public sealed class Chapter : Entry
{
    public override string About => "a chapter as it begins, with the player at x and z, or from so many metres: ./look chapter picture.png 1 3 34 12 60";

    public override void Show()
    {
        Start((int)Number(0, 1));
        var x = Number(1, float.NaN);
        if (!float.IsNaN(x)) Visit(new Vector2(x, Number(2, 0)), Number(3, 0));
    }

    public static void Start(int number)
    {
        Play(number == 1 ? "" : $"chapter {number}");
        Quality.Level = 2;
    }

    public static void Visit(Vector2 place, float distance)
    {
        var above = new Vector3(place.X, 3, place.Y);
        // Without ground below, the player is put at height 3.
        Teleport(Physics.Raycast(new Ray(above, -Vector3.UnitY), out var ground, layers: LayerMask.Of("Ground")) ? ground.Point : above);
        if (distance > 0) Town.Watch(place, distance).DrawOrder = 100;
    }
}
