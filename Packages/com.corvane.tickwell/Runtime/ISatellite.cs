using System;

namespace Corvane.Tickwell;

/// <summary>The trusted time, and whether it can be trusted now. Events come only when a state changes.</summary>
public interface ISatellite
{
    DateTime Time { get; }

    /// <summary>The time is trustworthy; never without a connection.</summary>
    bool Available { get; }

    bool Connected { get; }

    event Action? OnAvailable;
    event Action? OnUnavailable;
    event Action? OnConnected;
    event Action? OnDisconnected;
}
