/*
 * Keeps the safe's Yield and fill figures moving between claims, from Initialize until Dispose.
 */
using System;
using Corvane.Tickwell;
using Engine;

namespace Tarnwick.Businesses.Safe;

/// <summary>Recomputes the safe of one business every second, while it can fill.</summary>
public sealed class BusinessSafeRefresherService(BusinessEntity business, ISatellite satellite, ITicker ticker) : IInitialize, IDisposable
{
    public bool Available => !business.Safe.Full && satellite.Available;

    public void Initialize()
    {
        ticker.OnFullTick += Refresh;
        Refresh();
    }

    public void Dispose() => ticker.OnFullTick -= Refresh;

    private void Refresh()
    {
        // With a capacity of 0 the safe never counts as Full, so capacity needs its own check
        // here.
        if (business.Level > 0 && business.Stats.Capacity > 0 && Available) business.Safe.RefreshYield(satellite.Time);
    }
}
