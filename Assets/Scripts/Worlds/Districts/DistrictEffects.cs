/*
 * Each effect is taken from the pool under its template, placed under the district, and handed
 * back by a process that waits for its particles to run out. One-shot effects start that process
 * at once; looping ones are kept in a table by template and start it only when stopped. Disposal
 * stops the loops and then kills the processes that still wait.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Corvane.PoolManagement;
using Corvane.ProcessManagement;
using Corvane.Utility;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Worlds.Districts;

/// <summary>Plays pooled particle effects in a district, and returns each to its pool when its last particle is gone.</summary>
public sealed class DistrictEffects(District district, PoolManager poolManager, ProcessManager processManager)
{
    private readonly Dictionary<ParticleSystem, ParticleSystem> _looped = [];
    private readonly List<ProcessHandle> _stopProcesses = [];

    public ParticleSystem Spawn(ParticleSystem template, Orientation local)
    {
        // Stays disabled until it has its parent and pose, so it doesn't become active in the
        // wrong place. No return is scheduled here; PlayOnce and Stop do that.
        var effect = poolManager.Spawn(template, enable: false);
        effect.Transform.SetParent(district.Transform);
        (effect.Transform.LocalPosition, effect.Transform.LocalRotation, effect.Transform.LocalScale) = (local.Position, local.Rotation, local.Scale);
        effect.Object.SetActive(true);
        return effect;
    }

    public ParticleSystem PlayOnce(ParticleSystem template, Orientation local)
    {
        var effect = Spawn(template, local);
        effect.Play();
        ReturnWhenOver("DistrictEffects/Auto Stop Effect", template, effect);
        return effect;
    }

    /// <summary>Plays until <see cref="Stop"/>. A template can play only once at a time.</summary>
    public void Play(ParticleSystem template, Orientation local)
    {
        if (_looped.ContainsKey(template)) throw new InvalidOperationException($"District effect {template.Name} is already playing");
        (_looped[template] = Spawn(template, local)).Play();
    }

    public bool Stop(ParticleSystem template)
    {
        // The entry goes at once, so the template can be played again while the old instance still
        // waits for its return.
        if (!_looped.Remove(template, out var effect)) return false;
        effect.Stop(clear: true);
        ReturnWhenOver("DistrictEffects/Stop Effect", template, effect);
        return true;
    }

    /// <summary>Called by the district.</summary>
    public void Dispose()
    {
        // Stop adds to _stopProcesses, so this loop has to run before the kills. Both loops walk
        // copies, because entries are removed along the way.
        foreach (var template in _looped.Keys.ToArray()) Stop(template);
        foreach (var process in _stopProcesses.ToArray()) processManager.Kill(process);
    }

    private void ReturnWhenOver(string name, ParticleSystem template, ParticleSystem effect)
    {
        var process = new ProcessHandle(name);
        _stopProcesses.Add(process);
        processManager.Run(process, ParticleSystemExt.WaitForParticles([effect]), onStop: () =>
        {
            _stopProcesses.Remove(process);
            if (effect.IsAlive()) poolManager.Return(template, effect);
        });
    }
}
