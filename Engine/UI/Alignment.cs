using System.Numerics;

namespace Engine;

public enum Alignment
{
    TopLeft = 0,
    Top = 1,
    TopRight = 2,
    Left = 3,
    Center = 4,
    Right = 5,
    BottomLeft = 6,
    Bottom = 7,
    BottomRight = 8,
}

public static class AlignmentExtensions
{
    /// <summary>The alignment as a point: 0 0 is the lower left corner, 1 1 the upper right one.</summary>
    public static Vector2 Part(this Alignment alignment) => new((int)alignment % 3 * 0.5f, 1 - (int)alignment / 3 * 0.5f);
}
