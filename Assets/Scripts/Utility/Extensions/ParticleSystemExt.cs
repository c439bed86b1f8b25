using System;
using System.Collections;
using System.Collections.Generic;
using Corvane.Utility;
using Engine;

namespace Tarnwick.Utility.Extensions;

public static class ParticleSystemExt
{
    /// <summary>Makes an effect and places it; run it as a routine.</summary>
    public static IEnumerator Spawn(this ParticleSystem template, SpawnEffectRequest request)
    {
        if (request.Delay > 0) yield return new WaitSeconds(request.Delay);
        var effect = Copies.Instantiate(template, request.Parent);
        if (request.Orientation?.Invoke() is { } place) effect.Transform.SetPose(place.Position, place.Rotation);
        request.OnInstantiate.TryInvoke();
        if (!request.Destroy) yield break;
        yield return WaitForParticles(effect.Object.GetAllInChildren<ParticleSystem>());
        effect.Object.Destroy();
    }

    /// <summary>Until the last particle of all is gone.</summary>
    public static IEnumerator WaitForParticles(IReadOnlyList<ParticleSystem> effects)
    {
        while (AnyAlive()) yield return new WaitRealSeconds(0.1f);

        bool AnyAlive()
        {
            foreach (var effect in effects)
                if (effect.IsAlive() && effect.IsShowing()) return true;
            return false;
        }
    }

    public struct SpawnEffectRequest
    {
        /// <summary>In game time.</summary>
        public float Delay;

        /// <summary>Takes the effect away once all particles are gone.</summary>
        public bool Destroy;

        public Transform? Parent;

        /// <summary>Asked once, when the effect is there. The scale doesn't count.</summary>
        public Func<Orientation>? Orientation;

        public Action? OnInstantiate;
    }
}
