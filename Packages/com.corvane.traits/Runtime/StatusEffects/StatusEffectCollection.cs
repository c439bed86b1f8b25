/*
 * Holds an entity's effects in lists by type name and takes them through their life. Add applies,
 * files and announces an effect at once, while Remove only queues it. OnUpdate first lets the
 * queued ones leave, then ages and ticks the timed ones; an effect that expires there is queued
 * too, and so stays held until the next update. Clear doesn't wait for the queue.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Corvane.Traits.StatusEffects;

public class StatusEffectCollection : IStatusEffectCollection
{
    private readonly ITraitsHandler _traits;
    private readonly Dictionary<string, List<StatusEffectEntity>> _effects = [];

    // Each update walks over a copy, so that whatever it calls may add, queue and clear.
    private readonly List<StatusEffectEntity> _walked = [];
    private List<StatusEffectEntity> _expiredEffects = [];
    private List<StatusEffectEntity> _leaving = [];
    /// <summary>
    /// True while Clear runs, so that an effect that calls Clear from its own Remove doesn't make
    /// the others leave twice.
    /// </summary>
    private bool _clearing;

    /// <summary>The effects that an entity is born with are neither applied nor announced.</summary>
    public StatusEffectCollection(ITraitsHandler traits, List<StatusEffectRecord> records)
    {
        _traits = traits;
        foreach (var record in records) File(record.CreateEntity(traits));
    }

    public event Action<StatusEffectEventArgs>? OnAdded;
    public event Action<StatusEffectEventArgs>? OnRemoved;

    /// <summary>
    /// Each read builds a new array, so callers can walk it while effects come and go; Clear relies
    /// on this.
    /// </summary>
    public IReadOnlyList<StatusEffectEntity> Values => _effects.Values.SelectMany(effects => effects).ToArray();

    public void OnUpdate(float deltaTime)
    {
        (_expiredEffects, _leaving) = (_leaving, _expiredEffects);
        // After the swap, _leaving holds what was queued before this update and _expiredEffects
        // takes what is queued from now on. Effects that queue others while leaving therefore
        // can't prolong the loop.
        try
        {
            // Each is taken out before it leaves, so that one that fails isn't removed twice.
            while (_leaving.Count > 0)
            {
                var effect = _leaving[0];
                _leaving.RemoveAt(0);
                Leave(effect);
            }
        }
        finally
        {
            // After a failure the others leave in the next update.
            _expiredEffects.InsertRange(0, _leaving);
            // The lists swap again at the next update, and anything left in here would then be
            // queued a second time.
            _leaving.Clear();
        }

        _walked.Clear();
        foreach (var effects in _effects.Values) _walked.AddRange(effects);
        // Holds is asked just before each turn, because an earlier effect's tick may have cleared
        // the collection. Effects added by a tick aren't in the copy and start at the next update.
        foreach (var effect in _walked)
            if (effect.Timed && Holds(effect)) Advance(effect, deltaTime);
    }

    /// <summary>
    /// Groups are keyed by the effect's own class name, so asking for a base class doesn't find
    /// effects of derived classes.
    /// </summary>
    public bool Has<T>() where T : StatusEffectEntity => _effects.ContainsKey(typeof(T).Name);

    public T? Get<T>(string id) where T : StatusEffectEntity => Get<T>().Find(effect => effect.Id == id);

    /// <summary>
    /// The key has no namespace, so OfType drops effects of another class with the same name. The
    /// list is a copy.
    /// </summary>
    public List<T> Get<T>() where T : StatusEffectEntity =>
        _effects.TryGetValue(typeof(T).Name, out var effects) ? effects.OfType<T>().ToList() : [];

    public void Add(StatusEffectRecord record) => Add(record.CreateEntity(_traits));

    public void Add(IEnumerable<StatusEffectRecord> records)
    {
        foreach (var record in records) Add(record);
    }

    public void Add(StatusEffectEntity entity)
    {
        // Apply comes first: if it throws, the effect is neither held nor announced. OnAdded comes
        // last, so its handlers already find the effect in Values.
        entity.Apply();
        File(entity);
        OnAdded?.Invoke(new StatusEffectEventArgs(entity));
    }

    public void Add(IEnumerable<StatusEffectEntity> entities)
    {
        foreach (var entity in entities) Add(entity);
    }

    public void Remove(StatusEffectRecord record)
    {
        if (Values.FirstOrDefault(effect => effect.Id == record.Id) is { } found) Remove(found);
    }

    public void Remove(IEnumerable<StatusEffectRecord> records)
    {
        foreach (var record in records) Remove(record);
    }

    public void Remove(StatusEffectEntity entity) => _expiredEffects.Add(entity);

    public void Remove(IEnumerable<StatusEffectEntity> entities) => _expiredEffects.AddRange(entities);

    /// <summary>
    /// Only queues; the effects still count as held until the next update.
    /// </summary>
    public void RemoveAll() => Remove(Values);

    public void Clear()
    {
        if (_clearing) return;
        _clearing = true;
        var held = Values;
        try
        {
            foreach (var effect in held) effect.Remove();
        }
        finally
        {
            // What one of them added on leaving was applied, and so stays.
            foreach (var effect in held) Unfile(effect);
            // Reset even when a Remove throws, or later calls to Clear would return without doing
            // anything.
            _clearing = false;
        }
    }

    private void File(StatusEffectEntity effect)
    {
        if (_effects.TryGetValue(effect.Type, out var effects)) effects.Add(effect);
        else _effects.Add(effect.Type, [effect]);
    }

    private void Unfile(StatusEffectEntity effect)
    {
        // The group goes with its last effect, because Has looks only at the key.
        if (_effects.TryGetValue(effect.Type, out var effects) && effects.Remove(effect) && effects.Count == 0) _effects.Remove(effect.Type);
    }

    private bool Holds(StatusEffectEntity effect) =>
        _effects.TryGetValue(effect.Type, out var effects) && effects.Contains(effect);

    private void Leave(StatusEffectEntity effect)
    {
        effect.Remove();
        if (!_effects.TryGetValue(effect.Type, out var effects)) return;
        effects.Remove(effect);
        OnRemoved?.Invoke(new StatusEffectEventArgs(effect));
        // Looked up again, since a handler of OnRemoved may have added an effect of this type or
        // cleared the collection. Only a group that is still empty goes.
        if (_effects.GetValueOrDefault(effect.Type) is []) _effects.Remove(effect.Type);
    }

    private void Advance(StatusEffectEntity effect, float deltaTime)
    {
        // Time is added before the checks, so that they see the age at the end of this step. At
        // most one tick follows, however long deltaTime is.
        effect.CurrentDuration += deltaTime;
        if (effect.TickAvailable)
        {
            effect.Tick();
            effect.LastTickTime = effect.CurrentDuration;
        }
        // The tick may have cleared the collection; queuing the effect then would have it leave a
        // second time.
        if (effect.Expired && Holds(effect)) Remove(effect);
    }
}
