using System;
using System.Numerics;

namespace Engine;

/// <summary>Motion that closes in on its goal by the same share in every span of time, at any frame rate.</summary>
internal static class Glide
{
    /// <summary>How much of the way is done after some seconds, when the smooth time covers most of it.</summary>
    public static float Share(float smoothTime, float delta) => smoothTime <= 0 ? 1 : 1 - MathF.Exp(-delta * 3 / smoothTime);

    public static Vector3 Towards(Vector3 from, Vector3 to, float smoothTime, float delta) => Vector3.Lerp(from, to, Share(smoothTime, delta));
}
