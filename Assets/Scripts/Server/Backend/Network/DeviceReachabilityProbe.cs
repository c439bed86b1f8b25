using System;
using System.Linq;
using System.Net.NetworkInformation;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.Backend.Network;

/// <summary>Whether this machine has any network. Its own loopback counts: the game server may run right here.</summary>
public sealed class DeviceReachabilityProbe : INetworkProbe
{
    public static readonly DeviceReachabilityProbe Default = new();

    private DeviceReachabilityProbe()
    {
        Online = Reachable();
        NetworkChange.NetworkAddressChanged += (_, _) => MainThread.Post(Update);
    }

    public event Action? OnChange;

    public bool Online { get; private set; }

    private static bool Reachable() =>
        NetworkInterface.GetAllNetworkInterfaces().Any(network => network.OperationalStatus is not OperationalStatus.Down);

    private void Update()
    {
        var online = Reachable();
        if (online == Online) return;
        Online = online;
        OnChange.TryInvoke();
    }
}
