/*
 * Mirrors the player's energies from the server. Listing and spending both return the energies,
 * and Take stores either response and then raises OnChanged.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.Backend;

/// <summary>What the player can do before having to rest, by energy id.</summary>
public sealed class BackendEnergiesSystem(BackendCoreSystem core) : IStartingBackendSystem
{
    public string Name => "BackendEnergiesSystem";

    public IReadOnlyDictionary<string, EnergyPayload> Energies { get; private set; } = new Dictionary<string, EnergyPayload>();

    public event Action? OnChanged;

    public Task InitializeAsync(CancellationToken canceller) => RefreshAsync(canceller);

    public async Task RefreshAsync(CancellationToken canceller) =>
        Take(await core.Call<EnergiesResponse>(BackendRpcConstants.ListEnergies, canceller));

    /// <summary>
    /// Nothing is deducted locally: the amounts come from the response, so a failed call leaves the
    /// old ones in place.
    /// </summary>
    public async Task SpendAsync(IReadOnlyDictionary<string, int> energies, CancellationToken canceller)
    {
        var request = new SpendEnergyRequest { Energies = energies.ToDictionary() };
        Take(await core.Call<SpendEnergyRequest, EnergiesResponse>(BackendRpcConstants.SpendEnergy, request, canceller));
    }

    /// <summary>
    /// The new dictionary is set before the event, so that handlers read the new amounts.
    /// </summary>
    private void Take(EnergiesResponse response)
    {
        Energies = response.Energies;
        OnChanged.TryInvoke();
    }
}
