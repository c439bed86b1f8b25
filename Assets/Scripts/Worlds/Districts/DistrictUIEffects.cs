/*
 * Keeps at most one effect for each particle template, and lends out graphics that the caller
 * hands back through Despawn. An effect's entry is made before its delay and its pooled instance
 * only after it, so it can be stopped while it still waits.
 */
using System.Collections.Generic;
using System.Threading.Tasks;
using Corvane.PoolManagement;
using Corvane.Utility;
using Engine;
using Tarnwick.Core;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Worlds.Districts;

/// <summary>Plays pooled particle effects and graphics on a district's panel.</summary>
public sealed class DistrictUIEffects(ILogger logger, District district, PoolManager poolManager)
{
    private readonly Dictionary<ParticleSystem, Entry> _playing = [];

    /// <summary>Also true while the effect waits for its delay.</summary>
    public bool Playing(ParticleSystem template) => _playing.ContainsKey(template);

    public async Task PlayAsync(ParticleSystem template, Transform parent, float delay)
    {
        var entry = new Entry();
        if (!_playing.TryAdd(template, entry))
        {
            logger.Error($"District UI effect {template.Name} is already playing");
            return;
        }
        if (delay > 0) await Tasks.Delay(delay, district.Lifetime);
        // The effect may have been stopped and started anew during the delay. With a delay of 0.4
        // seconds, a stop at 0.1 and a new play at 0.2, the first call wakes to another entry and
        // leaves the spawning to the second.
        if (_playing.GetValueOrDefault(template) != entry) return;
        entry.Instance = poolManager.Spawn(template);
        entry.Instance.Transform.SetParent(parent, new Orientation());
        entry.Instance.Play();
    }

    public void Stop(ParticleSystem template)
    {
        // An entry without an instance is still in its delay, and removing it is enough to call
        // the effect off.
        if (!_playing.Remove(template, out var entry)) logger.Error($"District UI effect {template.Name} is not playing");
        else if (entry.Instance is { } instance)
        {
            instance.Stop(clear: true);
            poolManager.Return(template, instance);
        }
    }

    public SceneObject Spawn(SceneObject template, Transform parent, int siblingIndex, Orientation orientation)
    {
        var graphic = poolManager.Spawn(template);
        graphic.Transform.SetParent(parent);
        (graphic.Transform.SiblingIndex, graphic.Transform.LocalScale) = (siblingIndex, orientation.Scale);
        graphic.Transform.SetPose(orientation.Position, orientation.Rotation);
        return graphic;
    }

    public void Despawn(SceneObject template, SceneObject instance) => poolManager.Return(template, instance);

    /// <summary>
    /// Has to compare by reference. As records, two waiting entries would be equal, and PlayAsync
    /// couldn't tell them apart.
    /// </summary>
    private sealed class Entry
    {
        public ParticleSystem? Instance { get; set; }
    }
}
