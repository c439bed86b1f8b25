using System.Collections;
using System.Collections.Generic;
using Corvane.ProcessManagement;
using Corvane.Tickwell;

namespace Tarnwick.Core;

/// <summary>
/// Runs all long work of the game, for as long as the program runs: whoever starts a process also kills it.
/// Handles name the processes; plain texts serve code that knows only <see cref="IRoutineManager"/>.
/// </summary>
public sealed class ProcessManager : Corvane.ProcessManagement.ProcessManager, IRoutineManager
{
    private readonly Dictionary<string, ProcessHandle> _processHandles = [];

    public void Run(string id, IEnumerator routine)
    {
        var handle = new ProcessHandle(id);
        _processHandles.Add(id, handle);
        Run(handle, routine);
    }

    /// <summary>Also true once the routine has ended by itself.</summary>
    public bool Exists(string id) => _processHandles.ContainsKey(id);

    public bool Running(string id) => _processHandles.TryGetValue(id, out var handle) && Running(handle);

    public void Kill(string id)
    {
        if (!_processHandles.TryGetValue(id, out var handle)) return;
        Kill(handle);
        _processHandles.Remove(id);
    }
}
