using System;

namespace Corvane.Tickwell;

/// <summary>Regular ticks in real time, whatever the time scale.</summary>
public interface ITicker
{
    /// <summary>Every 0.1 s.</summary>
    event Action? OnPointTick;

    /// <summary>Every 0.5 s.</summary>
    event Action? OnHalfTick;

    /// <summary>Every second.</summary>
    event Action? OnFullTick;
}
