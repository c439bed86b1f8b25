using System;
using System.Collections.Generic;

namespace Corvane.Traits.StatusEffects;

/// <summary>
/// The effects that one entity is under. Each addition works by itself beside its like; a removal takes effect at the next update.
/// </summary>
public interface IStatusEffectCollection
{
    /// <summary>All effects held now, kind by kind.</summary>
    IReadOnlyList<StatusEffectEntity> Values { get; }

    event Action<StatusEffectEventArgs>? OnAdded;
    event Action<StatusEffectEventArgs>? OnRemoved;

    /// <summary>Removes what is due to leave, then ticks and ages the others.</summary>
    void OnUpdate(float deltaTime);

    bool Has<T>() where T : StatusEffectEntity;
    T? Get<T>(string id) where T : StatusEffectEntity;
    List<T> Get<T>() where T : StatusEffectEntity;

    void Add(StatusEffectRecord record);
    void Add(IEnumerable<StatusEffectRecord> records);
    void Add(StatusEffectEntity entity);
    void Add(IEnumerable<StatusEffectEntity> entities);

    /// <summary>Takes the first effect with the record's id.</summary>
    void Remove(StatusEffectRecord record);
    void Remove(IEnumerable<StatusEffectRecord> records);
    void Remove(StatusEffectEntity entity);
    void Remove(IEnumerable<StatusEffectEntity> entities);
    void RemoveAll();

    /// <summary>Ends all effects at once.</summary>
    void Clear();
}
