using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>A component of a pooled object implements this to receive the arguments of each spawn.</summary>
public interface ISpawned<in T1, in T2>
{
    void OnSpawned(T1 first, T2 second);

    void OnDespawned();
}

/// <summary>
/// Spawns injected copies of a template and takes them back. Every <see cref="ISpawned{T1,T2}"/> of a copy is notified both times.
/// The owner must reset any other state of the copy.
/// </summary>
public class SpawnPool<T, T1, T2>(Container container, T template, Transform? parent = null) : SpawnPool where T : Component
{
    private readonly Stack<T> _idle = new();
    private readonly HashSet<T> _spawned = [];

    public void Grow(int count)
    {
        for (var i = 0; i < count; i++) _idle.Push(Copies.InstantiateDormant(template.Object, parent).Get<T>()!);
    }

    public T Spawn(T1 first, T2 second)
    {
        // Other code may have destroyed an idle copy.
        while (_idle.TryPeek(out var waiting) && !waiting.IsAlive()) _idle.Pop();
        if (_idle.Count == 0) Grow(1);
        var copy = _idle.Pop();
        _spawned.Add(copy);
        Count(template.Name, 1);
        container.InjectOnce(copy.Object);
        copy.Object.SetActive(true);
        foreach (var part in copy.Object.GetAllInChildren<ISpawned<T1, T2>>()) part.OnSpawned(first, second);
        return copy;
    }

    /// <summary>Returns a copy to the pool. Objects that this pool didn't spawn are ignored.</summary>
    public void Despawn(T copy)
    {
        if (!_spawned.Remove(copy)) return;
        Count(template.Name, -1);
        if (!copy.IsAlive()) return;
        foreach (var part in copy.Object.GetAllInChildren<ISpawned<T1, T2>>()) part.OnDespawned();
        copy.Object.SetActive(false);
        _idle.Push(copy);
    }
}

/// <summary>Counts the copies that all pools have spawned.</summary>
public abstract class SpawnPool
{
    private static readonly Dictionary<string, int> Out = [];

    private protected SpawnPool() { }

    private protected static void Count(string template, int change) => Out[template] = Out.GetValueOrDefault(template) + change;

    /// <summary>Bind this in the outermost context to report, at the end, which copies were never returned.</summary>
    public sealed class Check : IDisposable
    {
        public void Dispose()
        {
            foreach (var (template, count) in Out)
                if (count > 0) Log.Warning($"{count} copies of {template} were never given back to their pool");
            Out.Clear();
        }
    }
}
