using System;
using System.Collections;
using System.Collections.Generic;
using System.Numerics;
using Corvane.PoolManagement;
using Corvane.ProcessManagement;
using Corvane.Utility;
using Engine;
using Tarnwick.Core;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Worlds.Particles;

/// <param name="Amount">The number of bursts; 0 keeps the template's.</param>
/// <param name="CompletionOffset">The seconds after which the effect ends; with 0 it ends when its last particle is gone.</param>
public readonly record struct WorldParticleSettings(int Amount, float CompletionOffset);

/// <summary>An effect to play. A timed effect passes the positions of its particles to OnUpdate in every frame.</summary>
public readonly record struct WorldParticleSpawnRequest(
    Vector3 StartPosition, ParticleSystem ParticleSystem, WorldParticleSettings Settings = default,
    Action? OnStart = null, Action<List<Vector3>>? OnUpdate = null, Action? OnComplete = null);

/// <summary>Takes an effect from its pool, places it, and returns it when it is over.</summary>
public sealed class WorldParticleSpawner(ILogger logger, PoolManager poolManager, ProcessManager processManager)
{
    public void Spawn(WorldParticleSpawnRequest request)
    {
        var template = request.ParticleSystem;
        if (!template.PlayOnActivate)
        {
            logger.Warning($"<color=yellow><b>{template.Name}</b></color> does not have playOnAwake set to true. Ignoring spawn request.");
            return;
        }
        var particles = poolManager.Spawn(template, enable: false);
        particles.Transform.Position = request.StartPosition;
        if (request.Settings.Amount != 0) particles.BurstCount = request.Settings.Amount;
        Play(particles, request);
    }

    public void Spawn(ParticleSystem template, Orientation orientation, Transform? parent = null)
    {
        var particles = poolManager.Spawn(template, enable: false);
        var transform = particles.Transform;
        if (parent.IsAlive()) transform.SetParent(parent);
        (transform.LocalPosition, transform.LocalRotation, transform.LocalScale) = (orientation.Position, orientation.Rotation, orientation.Scale);
        Play(particles, new WorldParticleSpawnRequest(default, template));
    }

    private static IEnumerator WaitForEnd(ParticleSystem particles, WorldParticleSpawnRequest request)
    {
        if (request.Settings.CompletionOffset == 0)
            while (particles.IsAlive() && particles.IsShowing()) yield return null;
        var positions = new List<Vector3>();
        for (var remaining = request.Settings.CompletionOffset; remaining > 0 && particles.IsAlive(); remaining -= Time.Delta)
        {
            if (request.OnUpdate is not null && particles.Count > 0)
            {
                positions.Clear();
                particles.GetPositions(positions);
                request.OnUpdate.TryInvoke(positions);
            }
            yield return null;
        }
        request.OnComplete.TryInvoke();
    }

    private void Play(ParticleSystem particles, WorldParticleSpawnRequest request)
    {
        particles.Object.SetActive(true);
        request.OnStart.TryInvoke();
        processManager.Run(new ProcessHandle("WorldParticle/Animation"), WaitForEnd(particles, request), () =>
        {
            if (!particles.IsAlive()) return;
            // The next user of the pooled effect expects the template's shape.
            var template = request.ParticleSystem;
            (particles.Transform.LocalRotation, particles.Transform.LocalScale) = (template.Transform.LocalRotation, template.Transform.LocalScale);
            poolManager.Return(template, particles);
        });
    }
}
