using System.Threading.Tasks;
using Engine;
using Tarnwick.Core.Loading;
using Tarnwick.Levels;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Tarnwick.Server.Purchases;

namespace Tarnwick.Core;

/// <summary>Brings the server systems of a new session to life, one step after the other.</summary>
public sealed class SessionStart(Container session, BackendSystems systems)
{
    public async Task Run()
    {
        var steps = session.Get<SessionSteps>();
        var satellite = session.Get<Satellite>();
        var refreshService = session.Get<ServerSystemRefreshService>();
        var unclaimedRun = session.Get<UnclaimedRun>();
        var store = session.Get<StorePurchasingSystem>();
        foreach (var system in session.GetAll<IBackendSystem>()) systems.Add(system);
        await steps.Run("Your account can't be opened", systems.InitializeAsync);
        await steps.Run("The server's clock can't be read", satellite.Sync);
        await steps.Run("Your city can't be loaded", async canceller =>
        {
            await unclaimedRun.ClaimAsync(canceller);
            await refreshService.RefreshAsync(canceller);
        });
        // The player is on the way into the game already: a store that fails only stays closed.
        await store.InitializeAsync();
    }
}
