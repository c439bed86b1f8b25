/*
 * Asks the server for the energies again when a refill timer completes or an energy is consumed,
 * and sends it what is spent. Initialize takes the entities from the repository and follows their
 * timers through the start and stop events; Dispose undoes this. The refreshed values don't pass
 * through here: EnergyRepository copies them into the entities when the backend system reports a
 * change.
 */
using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Tarnwick.Utility;
using Utility.Exceptions;

namespace Tarnwick.Server.Energies;

/// <summary>Asks the server anew whenever a unit should have come, and spends.</summary>
public sealed class EnergyManager(ILogger logger, BackendEnergiesSystem energiesSystem, EnergyRepository repository, CancellationToken sessionCanceller)
    : IInitialize, IDisposable
{
    private Dictionary<string, EnergyEntity> _energies = [];

    public IReadOnlyCollection<EnergyEntity> Energies => _energies.Values;

    public void Initialize()
    {
        // The set is taken only here, so the backend system has to know the energies by now.
        _energies = repository.GetAll();
        foreach (var entity in _energies.Values)
        {
            entity.OnStartedGenerating += OnStartedGeneratingEnergy;
            entity.OnStopGenerating += OnStopGeneratingEnergy;
            // A full energy has no countdown, and only the server's next list can start one.
            entity.OnConsumed += RefreshSystem;
            // It may have been refilling before anybody listened.
            if (entity.Timer is not null) OnStartedGeneratingEnergy(entity);
        }
    }

    public void Dispose()
    {
        foreach (var entity in _energies.Values)
        {
            entity.OnStartedGenerating -= OnStartedGeneratingEnergy;
            entity.OnStopGenerating -= OnStopGeneratingEnergy;
            entity.OnConsumed -= RefreshSystem;
            // The stop event no longer reaches this object, so a timer that is still running is
            // let go by hand.
            OnStopGeneratingEnergy(entity);
        }
    }

    /// <summary>
    /// Only tells the server. The entity's own count is lowered by Consume, which this doesn't
    /// call.
    /// </summary>
    public Task SpendAsync(EnergyEntity entity, int amount, CancellationToken canceller) => RpcFailure.Guard(
        "EnergyManager", logger, BackendRpcConstants.SpendEnergy,
        () => energiesSystem.SpendAsync(new Dictionary<string, int> { [entity.Id] = amount }, canceller));

    /// <summary>
    /// The timer can't be null: StartGenerating sets it before raising the event, and Initialize
    /// checks it first.
    /// </summary>
    private void OnStartedGeneratingEnergy(EnergyEntity entity) => entity.Timer!.OnCompleted += RefreshSystem;

    private void OnStopGeneratingEnergy(EnergyEntity entity)
    {
        // The old timer can still be reached because StopGenerating raises its event before it
        // clears the property.
        if (entity.Timer is { } timer) timer.OnCompleted -= RefreshSystem;
    }

    private void RefreshSystem() => Retry.UntilDone(RefreshSystemAsync, sessionCanceller).Forget();

    private async Task RefreshSystemAsync(CancellationToken canceller)
    {
        try
        {
            await energiesSystem.RefreshAsync(canceller);
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            logger.Error($"[EnergyManager] Refresh failed:\n{failure}");
            // The cause is in the log; the caller gets an exception that names just the procedure.
            // Cancellation passes through unchanged.
            throw new RpcException($"[EnergyManager] {BackendRpcConstants.ListEnergies}");
        }
    }
}
