using Tarnwick.Economy.Items.Core;

namespace Tarnwick.Core;

/// <summary>The server's rules for timers, as they stood when the game scene started.</summary>
public interface IConfig
{
    /// <summary>Price of ending a timer at once, for each minute that remains.</summary>
    ItemContainer[] CompleteCost { get; }

    /// <summary>What one watched advertisement takes off a timer.</summary>
    int SkipSeconds { get; }

    /// <summary>No skip is offered when fewer seconds remain.</summary>
    int SkipAdAvailableMin { get; }

    /// <summary>Only ending it at once is offered when more seconds remain.</summary>
    int SkipAdAvailableMax { get; }

    /// <summary>Ending a timer is free when so many seconds remain, or fewer.</summary>
    int AutoComplete { get; }
}
