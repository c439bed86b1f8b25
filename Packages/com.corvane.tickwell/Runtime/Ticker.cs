/*
 * Raises three events at fixed periods, each from an endless routine of its own. Construct has to
 * come before enabling, because Enabling hands the routines to the manager. The ids are constants,
 * so two enabled tickers can't share one manager.
 */
using System;
using System.Collections;
using Engine;

namespace Corvane.Tickwell;

/// <summary>Ticks while its object is enabled. The game uses <c>Tarnwick.Core.Ticker</c> instead.</summary>
public sealed class Ticker : Component, ITicker
{
    public const float POINT_TICK_RATE = 0.1f;
    public const float HALF_TICK_RATE = 0.5f;
    public const float FULL_TICK_RATE = 1.0f;

    private const string POINT_TICK = "Clock/PointTick";
    private const string HALF_TICK = "Clock/HalfTick";
    private const string FULL_TICK = "Clock/FullTick";

    private IRoutineManager _routineManager = null!;

    public event Action? OnPointTick;
    public event Action? OnHalfTick;
    public event Action? OnFullTick;

    public void Construct(IRoutineManager routineManager) => _routineManager = routineManager;

    protected override void Enabling()
    {
        // The lambda reads the event at each tick, so handlers that subscribe later are reached
        // too.
        _routineManager.Run(POINT_TICK, Tick(POINT_TICK_RATE, () => OnPointTick?.Invoke()));
        _routineManager.Run(HALF_TICK, Tick(HALF_TICK_RATE, () => OnHalfTick?.Invoke()));
        _routineManager.Run(FULL_TICK, Tick(FULL_TICK_RATE, () => OnFullTick?.Invoke()));
    }

    /// <summary>
    /// Frees the ids; otherwise Run would throw at the next enabling.
    /// </summary>
    protected override void Disabling()
    {
        _routineManager.Kill(POINT_TICK);
        _routineManager.Kill(HALF_TICK);
        _routineManager.Kill(FULL_TICK);
    }

    /// <summary>
    /// Waits first, so the first tick comes one period after enabling.
    /// </summary>
    private static IEnumerator Tick(float period, Action tick)
    {
        var wait = new WaitRealSeconds(period);
        while (true)
        {
            yield return wait;
            Guard.Run(tick);
        }
    }
}
