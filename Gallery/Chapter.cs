using System.Numerics;

namespace Gallery;

public sealed class Chapter : Entry
{
    public override string About => "a chapter as it begins, with the player at x and z: ./look chapter picture.png 1 3 34 12";

    public override void Show()
    {
        var number = (int)Number(0, 1);
        Play(number == 1 ? "" : $"chapter {number}");
        Teleport(new Vector3(Number(1, 20), Number(3, 0), Number(2, -5.6f)));
    }
}
