using System.Numerics;

namespace Tarnwick.UIManagement;

/// <summary>For code that has no <see cref="UIManager"/> at hand.</summary>
public static class ScreenToDisplayRatio
{
    /// <summary>What a pixel of the window measures on the game's canvas.</summary>
    public static Vector2 Value { get; internal set; }
}
