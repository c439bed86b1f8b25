using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Server.Backend;

namespace Tarnwick.Server.Core;

/// <summary>Reads the whole state of the server once, at the start of a session.</summary>
public sealed class ServerSystemRefreshService(BackendSystems systems)
{
    /// <summary>The game scene may load. Stays false after a failure; the refresh may be tried again.</summary>
    public bool Refreshed { get; private set; }

    public async Task RefreshAsync(CancellationToken canceller)
    {
        var refreshes = systems.Systems.OfType<IRefreshableSystem>().Select(system => system.RefreshAsync(canceller)).ToList();
        refreshes.AddRange(systems.Systems.OfType<BackendEconomySystem>().Select(economy => economy.RefreshWalletAsync(canceller)));
        refreshes.AddRange(systems.Systems.OfType<BackendEnergiesSystem>().Select(energies => energies.RefreshAsync(canceller)));
        await Task.WhenAll(refreshes);
        Refreshed = true;
    }
}
