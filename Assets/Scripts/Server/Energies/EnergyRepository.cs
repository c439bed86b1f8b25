/*
 * Turns the backend system's energy payloads into entities, one for each id, and keeps their
 * counts and refill timers in step with it. Get makes an entity when it is first asked for and
 * caches it; OnSystemUpdated then updates only what is cached. Both leave it to HandleGeneration
 * whether a timer is kept, replaced or removed.
 */
using System;
using System.Collections.Generic;
using Corvane.Tickwell;
using Corvane.Tickwell.Timers;
using Corvane.Utility;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Core.Timers;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Misc;
using Tarnwick.Server.Backend;

namespace Tarnwick.Server.Energies;

/// <summary>All energies, each made once, with a countdown to the next unit while they refill.</summary>
public sealed class EnergyRepository(
    BackendEnergiesSystem energiesSystem, ILogger logger, AssetManager assetManager,
    TimerRepository timerRepository, Supervisor supervisor, ISatellite satellite) : IInitialize, IDisposable
{
    private readonly Dictionary<string, EnergyEntity> _entityCache = [];

    public void Initialize()
    {
        energiesSystem.OnChanged += OnSystemUpdated;
        // An entity that was made before the subscription may have missed a change, so the cache
        // is brought up to date at once.
        OnSystemUpdated();
    }

    public void Dispose() => energiesSystem.OnChanged -= OnSystemUpdated;

    /// <summary>None when the energy is unknown, which is logged.</summary>
    public EnergyEntity? Get(string id)
    {
        if (energiesSystem.Energies.TryGetValue(id, out var energy)) return Get(energy);
        logger.Error($"Energy item record {id} was not found in asset database.");
        return null;
    }

    public EnergyEntity? Get(EnergyPayload energy)
    {
        // A cached entity is returned as it is, without taking over the values of this payload;
        // OnSystemUpdated does that.
        if (_entityCache.TryGetValue(energy.Id, out var known)) return known;
        if (!assetManager.Database.TryGet<ItemRecord>(energy.Id, out var record))
        {
            logger.Error($"Energy item record {energy.Id} was not found in asset database.");
            return null;
        }
        var rarityId = Property("rarity");
        if (!assetManager.Database.TryGet<Rarity>(rarityId, out var rarity))
        {
            logger.Error($"Rarity {rarityId} was not found in asset database.");
            return null;
        }
        var entity = new EnergyEntity(new ItemDescription(new ItemId(energy.Id), Property("title"), Property("description"), record.Sprite)
        {
            Rarity = rarity,
            MaxStack = energy.Maximum,
        });
        // A timer that already exists under this id is taken over, so that HandleGeneration can
        // keep it if it is still running and dispose of it if not.
        if (timerRepository.Get(new TimerId(energy.Id)) is { } timer) entity.StartGenerating(timer);
        entity.Count = energy.Current;
        // An entity that is first asked for after the start needs its countdown too.
        HandleGeneration(entity, energy);
        // Reached only with both record and rarity found. An energy that lacks one isn't cached,
        // so the next call looks it up, and logs it, again.
        _entityCache.Add(energy.Id, entity);
        return entity;

        string Property(string name) => energy.AdditionalProperties?.GetValueOrDefault(name) ?? "";
    }

    /// <summary>Every energy there is, as far as it is known.</summary>
    public Dictionary<string, EnergyEntity> GetAll()
    {
        var all = new Dictionary<string, EnergyEntity>();
        foreach (var (id, energy) in energiesSystem.Energies)
            if (Get(energy) is { } entity) all.Add(id, entity);
        return all;
    }

    private void OnSystemUpdated()
    {
        foreach (var (id, energy) in energiesSystem.Energies)
        {
            // Nobody has asked for this energy yet. Get will build it from the payload that is
            // current by then.
            if (!_entityCache.TryGetValue(id, out var entity)) continue;
            HandleGeneration(entity, energy);
            entity.Count = energy.Current;
        }
    }

    private void HandleGeneration(EnergyEntity entity, EnergyPayload energy)
    {
        var full = energy.Current >= energy.Maximum;
        // With 3 of 5 units, a running timer goes on untouched, while a completed one is replaced
        // below. With 5 of 5, even a running timer is removed and no new one made.
        if (entity.Timer is { Completed: false } && !full) return;
        if (entity.Timer is { } timer)
        {
            supervisor.Dispose(timer);
            // Has to come before StartGenerating: listeners detach from the timer that the entity
            // holds at this moment, which must still be the old one.
            entity.StopGenerating();
        }
        if (full) return;
        // The cast drops the fraction, so 12.6 seconds to the next unit give a timer of 12.
        var seconds = (int)(energy.NextRefillAt.FromUnixTimestamp() - satellite.Time).TotalSeconds;
        entity.StartGenerating(supervisor.Create(new TimerId(energy.Id), seconds));
    }
}
