/*
 * Folds several probes into one online flag. The constructor subscribes to each probe and reads
 * them all once; after that a probe's OnChange leads to Update, which asks all of them again.
 * Dispose ends the subscriptions.
 */
using System;
using System.Linq;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.Backend.Network;

/// <summary>Online while every probe is.</summary>
public sealed class NetworkMonitor : IDisposable
{
    private readonly INetworkProbe[] _probes;

    public NetworkMonitor(INetworkProbe[] probes)
    {
        _probes = probes;
        foreach (var probe in probes) probe.OnChange += Update;
        // With an empty array All gives true, so a monitor without probes is online.
        Online = probes.All(probe => probe.Online);
    }

    public bool Online { get; private set; }

    /// <summary>Raised with the new state.</summary>
    public event Action<bool>? OnConnectivityChange;

    public void Dispose()
    {
        foreach (var probe in _probes) probe.OnChange -= Update;
    }

    private void Update()
    {
        var online = _probes.All(probe => probe.Online);
        // If two probes are offline and one comes back, the result is still false and nobody is
        // told.
        if (online == Online) return;
        Online = online;
        OnConnectivityChange.TryInvoke(online);
    }
}
