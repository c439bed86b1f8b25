/*
 * Spawns effects from a pool, attaches them to the tool and gives them back when their particles
 * are gone. An effect is in _playing from Play to Stop, keyed by its template, and then in _fading
 * until its wait process ends. Destroy clears both and disposes of the instances instead of
 * returning them.
 */
using System.Collections.Generic;
using System.Numerics;
using Corvane.PoolManagement;
using Corvane.ProcessManagement;
using Corvane.Utility;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Economy.Items.Tools;

/// <summary>Plays pooled particle effects on a tool. Each effect plays at most once at a time.</summary>
public sealed class ToolEffects(Transform tool, PoolManager poolManager, ProcessManager processManager)
{
    private readonly Dictionary<ParticleSystem, ParticleSystem> _playing = [];
    private readonly Dictionary<ProcessHandle, (ParticleSystem Template, ParticleSystem Effect)> _fading = [];

    public void Play(ParticleSystem template, Vector3? offset = null, Quaternion? rotation = null)
    {
        if (_playing.ContainsKey(template)) return;
        // Spawned disabled so that it is in place under the tool before it starts to emit.
        var effect = _playing[template] = poolManager.Spawn(template, enable: false);
        effect.Transform.SetParent(tool, new Orientation(offset, rotation));
        effect.Object.SetActive(true);
    }

    /// <summary>The particles that are in the air finish where they are.</summary>
    public void Stop(ParticleSystem template)
    {
        if (!_playing.Remove(template, out var effect)) return;
        // Away from a hidden tool it would begin anew, and for good.
        if (!effect.Object.ActiveInHierarchy)
        {
            poolManager.Return(template, effect);
            return;
        }
        effect.Stop();
        // Detached so that the remaining particles no longer move with the tool.
        effect.Transform.SetParent(null);
        var handle = new ProcessHandle("Tool/Stop Effect");
        // Registered before the process runs, because its callback removes the entry and Destroy
        // needs the handle to kill it.
        _fading.Add(handle, (template, effect));
        processManager.Run(handle, ParticleSystemExt.WaitForParticles([effect]), () =>
        {
            _fading.Remove(handle);
            poolManager.Return(template, effect);
        });
    }

    public void Destroy()
    {
        foreach (var (handle, (template, effect)) in _fading)
        {
            // Killed first, so that no wait goes on for an effect that is disposed of.
            processManager.Kill(handle);
            poolManager.Dispose(template.Object, effect.Object);
        }
        foreach (var (template, effect) in _playing) poolManager.Dispose(template.Object, effect.Object);
        _fading.Clear();
        _playing.Clear();
    }
}
