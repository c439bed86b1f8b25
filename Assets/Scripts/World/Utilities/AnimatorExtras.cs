/*
 * Hashes a trigger name and sets it on the animator, and passes each play or stop call on to the
 * whole array of particle systems or trails. Without an animator the trigger is dropped, and with
 * an empty array nothing happens.
 */
using System;
using Engine;

namespace Tarnwick.Worlds;

/// <summary>Lets authored events and animations set an animator's trigger, and switch particles and trails.</summary>
public sealed class AnimatorExtras : Component
{
    [Authored] private Animator? animator;
    [Authored] private ParticleSystem[] particleSystems = [];
    [Authored] private TrailRenderer[] trailRenderers = [];

    [Callable]
    public void AnimatorSendTrigger(string trigger) => animator?.SetTrigger(Animator.Hash(trigger));

    [Callable]
    public void PlayParticleSystem() => Array.ForEach(particleSystems, particles => particles.Play());

    [Callable]
    public void StopParticleSystem() => Array.ForEach(particleSystems, particles => particles.Stop());

    [Callable]
    public void PlayTrailRenderer() => Array.ForEach(trailRenderers, trail => trail.Emitting = true);

    [Callable]
    public void StopTrailRenderer() => Array.ForEach(trailRenderers, trail => trail.Emitting = false);
}
