using System;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.Backend.Network;

/// <summary>Whether this machine has any network, its own loopback included.</summary>
public sealed class DeviceReachabilityProbe : INetworkProbe
{
    public static readonly DeviceReachabilityProbe Default = new();

    private DeviceReachabilityProbe() => Device.OnNetworkChanged += () => OnChange.TryInvoke();

    public event Action? OnChange;

    public bool Online => Device.Network != NetworkKind.None;
}
