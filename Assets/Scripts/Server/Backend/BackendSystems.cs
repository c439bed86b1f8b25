/*
 * Collects the systems of a session and starts those that need it, which must be added before
 * InitializeAsync runs.
 */
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;

namespace Tarnwick.Server.Backend;

/// <summary>All server systems of one session, in the order in which they were added.</summary>
public sealed class BackendSystems(string name)
{
    private readonly List<IBackendSystem> _systems = [];

    public string Name { get; } = name;

    public IReadOnlyList<IBackendSystem> Systems => _systems;

    public bool Initialized { get; private set; }

    public void Add(IBackendSystem system) => _systems.Add(system);

    public async Task InitializeAsync(CancellationToken canceller)
    {
        // They start side by side, so none can count on another having finished.
        await Task.WhenAll(_systems.OfType<IStartingBackendSystem>().Select(system => system.InitializeAsync(canceller)));
        // Stays false if any of them fails.
        Initialized = true;
    }
}
