using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using Corvane.Utility;

namespace Tarnwick.Audio;

/// <summary>Finds the events of a container record by key. Creating it also starts to render their clips in the background.</summary>
public sealed class AudioEventContainer
{
    private readonly Dictionary<string, AudioEvent> _events = [];
    private readonly string _name;

    public AudioEventContainer(AudioEventContainerRecord record, bool preload = true)
    {
        _name = record.AssetId;
        foreach (var pair in record.EventKeyPairs) _events.TryAdd(pair.EventKey, new AudioEvent(pair.EventRecords));
        if (!preload) return;
        foreach (var key in _events.Keys) Preload(key);
    }

    public int Count => _events.Count;

    public bool TryGet(string key, [NotNullWhen(true)] out AudioEvent? audioEvent) => _events.TryGetValue(key, out audioEvent);

    public AudioEvent EventByKey(string key) => TryGet(key, out var found) ? found : throw new KeyNotFoundException($"{_name} has no sound for \"{key}\"");

    /// <summary>The list is empty for a key that the container lacks.</summary>
    public IReadOnlyList<SoundEventRecord> EventRecords(string key) => TryGet(key, out var found) ? found.EventRecords : [];

    public void Preload(string key)
    {
        foreach (var record in EventRecords(key)) record.Preload();
    }

    /// <summary>Calls the action for each animation event that is named like a key. The returned action removes just these callbacks again.</summary>
    public Action Subscribe(AnimatorEvents host, Action<string> action)
    {
        Action unsubscribe = () => { };
        foreach (var key in _events.Keys)
        {
            Action callback = () => action(key);
            host.Add(key, callback);
            unsubscribe += () => host.Remove(key, callback);
        }
        return unsubscribe;
    }
}
