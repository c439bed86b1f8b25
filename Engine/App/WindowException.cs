using System;

namespace Engine;

/// <summary>
/// The machine can't show the game. The message is one sentence for the player. Unlike others, this exception isn't caught
/// by the frame loop.
/// </summary>
public sealed class WindowException(string problem, string advice = "this game needs a driver for OpenGL 3.3")
    : Exception($"{char.ToUpperInvariant(problem[0])}{problem[1..]}: {advice}.")
{
    internal static WindowException NoWindow => new("no window could be opened", "this game needs a display and a driver for OpenGL 3.3");
}
