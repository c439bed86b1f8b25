using System;
using System.Numerics;

namespace Engine;

/// <summary>Motion that closes in on its goal by the same share in every span of time, at any frame rate.</summary>
internal static class Glide
{
    /// <summary>How much of the way is done after some seconds, when the smooth time covers most of it.</summary>
    public static float Share(float smoothTime, float delta) => smoothTime <= 0 ? 1 : 1 - MathF.Exp(-delta * 3 / smoothTime);

    public static Vector3 Towards(Vector3 from, Vector3 to, float smoothTime, float delta) => Vector3.Lerp(from, to, Share(smoothTime, delta));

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
