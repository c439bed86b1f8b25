using System;
using System.Threading;

namespace Tarnwick.Core;

// What the tools ask of single features. Each binds its own in the game scene, from its Development folder.

// TODO: The objectives feature must implement this.
public interface IDebugObjectives
{
    /// <summary>Starts to complete every objective that is tracked now, and waits for none.</summary>
    void CompleteTracked(CancellationToken canceller);
}

// TODO: The heists feature must implement this.
public interface IDebugHeists
{
    /// <summary>Offers the heist whether or not the player has reached it.</summary>
    void OpenStartPopup(string heistId, Action? onLoad);
}
