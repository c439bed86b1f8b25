using System;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.Backend.Network;

/// <summary>Lets the game itself go offline, as it does when a call can't reach the server.</summary>
public sealed class ForceNetworkProbe(bool online) : INetworkProbe
{
    private bool _online = online;

    public event Action? OnChange;

    public bool Online
    {
        get => _online;
        set
        {
            if (_online == value) return;
            _online = value;
            OnChange.TryInvoke();
        }
    }
}
