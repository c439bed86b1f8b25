/*
 * Runs three endless coroutines on the process manager, with periods of 0.1, 0.5 and 1 second,
 * each raising its own event. Each coroutine runs under a handle of its own, so that Dispose can
 * kill exactly what Initialize started.
 */
using System;
using System.Collections;
using Corvane.ProcessManagement;
using Corvane.Tickwell;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Core;

/// <summary>Ticks in real time while a session lasts. A tick that falls into a halt is not made up for.</summary>
public sealed class Ticker(ProcessManager processManager) : ITicker, IInitialize, IDisposable
{
    private readonly ProcessHandle _pointTickProcess = new("Ticker/PointTick");
    private readonly ProcessHandle _halfTickProcess = new("Ticker/HalfTick");
    private readonly ProcessHandle _fullTickProcess = new("Ticker/FullTick");

    public event Action? OnPointTick;
    public event Action? OnHalfTick;
    public event Action? OnFullTick;

    public void Initialize()
    {
        // The lambda reads the event at each tick, so handlers that subscribe after Initialize are
        // called too.
        processManager.Run(_pointTickProcess, Tick(0.1f, () => OnPointTick.TryInvoke()));
        processManager.Run(_halfTickProcess, Tick(0.5f, () => OnHalfTick.TryInvoke()));
        processManager.Run(_fullTickProcess, Tick(1, () => OnFullTick.TryInvoke()));
    }

    public void Dispose()
    {
        processManager.Kill(_pointTickProcess);
        processManager.Kill(_halfTickProcess);
        processManager.Kill(_fullTickProcess);
    }

    private static IEnumerator Tick(float period, Action tick)
    {
        var wait = new WaitRealSeconds(period);
        while (true)
        {
            // The wait comes before the call, so the first tick falls one period after the start
            // and not at once.
            yield return wait;
            tick();
        }
    }
}
