using System;

namespace Engine;

/// <summary>Motion towards a goal that is the same at any frame rate.</summary>
internal static class Glide
{
    /// <summary>A spring that comes to rest without swinging back, about a smooth time later.</summary>
    public static float Settle(float from, float to, ref float velocity, float smoothTime, float delta)
    {
        var pull = 2 / MathF.Max(smoothTime, 0.0001f);
        var rest = MathF.Exp(-pull * delta);
        var away = from - to;
        var push = (velocity + pull * away) * delta;
        velocity = (velocity - pull * push) * rest;
        return to + (away + push) * rest;
    }
}
