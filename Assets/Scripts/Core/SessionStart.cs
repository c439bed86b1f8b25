using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;

namespace Tarnwick.Core;

/// <summary>Brings the server systems of a new session to life, one step after the other.</summary>
public sealed class SessionStart(Container session, BackendSystems systems, CancellationToken canceller)
{
    public async Task Run()
    {
        var satellite = session.Get<Satellite>();
        var refreshService = session.Get<ServerSystemRefreshService>();
        foreach (var system in session.GetAll<IBackendSystem>()) systems.Add(system);
        await systems.InitializeAsync(canceller).Attach(canceller);
        await satellite.Sync(canceller);
        await refreshService.RefreshAsync(canceller);
    }
}
