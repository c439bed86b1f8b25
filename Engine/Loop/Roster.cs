using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>
/// The callbacks of a phase, in the order in which they were added. They can be added and removed while it runs: a new one
/// is first called in the next run, and a removed one is no longer called. An exception is logged, and the others still run.
/// </summary>
internal sealed class Roster<T> where T : class
{
    private readonly List<T?> _members = [];
    private int _running;

    public void Add(T member) => _members.Add(member);

    public void Remove(T member)
    {
        var index = _members.IndexOf(member);
        if (index < 0) return;
        if (_running > 0) _members[index] = null;
        else _members.RemoveAt(index);
    }

    public void Clear()
    {
        for (var i = 0; i < _members.Count; i++) _members[i] = null;
        Tidy();
    }

    public void Run(Action<T> call)
    {
        _running++;
        var count = _members.Count;
        for (var i = 0; i < count; i++)
            if (_members[i] is { } member) Guard.Run(member, call);
        _running--;
        Tidy();
    }

    private void Tidy()
    {
        if (_running == 0) _members.RemoveAll(static member => member is null);
    }
}
