using System;

namespace Tarnwick.Server.Backend.Network;

/// <summary>One reason why the game may be offline.</summary>
public interface INetworkProbe
{
    bool Online { get; }

    event Action? OnChange;
}
