/*
 * Holds the authored addresses from which the directory of game servers can be read. Callers go
 * through Config, which yields the Production record; ServerStatusService fetches from its Url.
 */
using Engine;

namespace Tarnwick.Core.Server;

/// <summary>Where the directory of game servers is found.</summary>
public sealed class ServerRecord : Asset
{
    [Authored(Required = true)] public ServerConfigRecord Local { get; private set; } = null!;
    [Authored(Required = true)] public ServerConfigRecord Development { get; private set; } = null!;
    [Authored(Required = true)] public ServerConfigRecord Production { get; private set; } = null!;
    [Authored] public bool UseLocal { get; private set; }

    public ServerConfigRecord Config => Production;
}
