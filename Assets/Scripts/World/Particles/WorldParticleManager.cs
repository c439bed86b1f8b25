/*
 * Turns an effect's key into a loaded template and hands that to WorldParticleSpawner. A string is
 * first looked up as an AssetKey, and both AssetKey overloads pass through Load, which spawns in a
 * callback once the component is there. Unknown keys and failed loads end in a warning.
 */
using System;
using System.Numerics;
using Corvane.Utility;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.AssetManagement.Keys;
using Tarnwick.Core;

namespace Tarnwick.Worlds.Particles;

/// <summary>Plays the one-shot effects of Templates/Effects by their keys.</summary>
public sealed class WorldParticleManager(ILogger logger, WorldParticleSpawner spawner, AssetManager assets)
{
    /// <param name="key">A whole key such as "AssetKey_VFX_Poof", or its end: "FX_Poof".</param>
    /// <param name="position">The place in the world.</param>
    public void SpawnEffect(string? key, Vector3 position)
    {
        if (string.IsNullOrEmpty(key)) return;
        // "FX_Poof" lacks "_VFX_" and becomes "AssetKey_VFX_Poof". "VFX_Poof" lacks the leading
        // underscore, so it would become "AssetKey_VVFX_Poof".
        if (!key.Contains("_VFX_", StringComparison.Ordinal)) key = "AssetKey_V" + key;
        if (assets.Database.Contains(key) && assets.Database.TryGet<AssetKey>(key, out var assetKey)) SpawnEffect(assetKey, position);
        else logger.Warning($"Asset key not found: <color=orange><b>{key}</b></color>");
    }

    public void SpawnEffect(AssetKey? assetKey, Vector3 position) =>
        Load(assetKey, template => spawner.Spawn(new WorldParticleSpawnRequest(position, template)));

    public void SpawnEffect(AssetKey? assetKey, Orientation orientation, Transform? parent) =>
        Load(assetKey, template => spawner.Spawn(template, orientation, parent));

    private void Load(AssetKey? key, Action<ParticleSystem> spawn)
    {
        // A null key is skipped without a warning.
        if (key is not null) assets.RequestComponent(assets.Assets[key], spawn, _ => logger.Warning($"Effect with key: {key.Name} was null."));
    }
}
