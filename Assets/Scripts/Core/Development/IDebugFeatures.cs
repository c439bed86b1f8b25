using System;
using System.Collections.Generic;
using System.Threading;

namespace Tarnwick.Core;

// What the tools ask of single features. Each binds its own in the game scene, from its Development folder.

public interface IDebugObjectives
{
    /// <summary>Starts to complete every objective that is tracked now, and waits for none.</summary>
    void CompleteTracked(CancellationToken canceller);
}

public readonly record struct DebugHeist(string Id, string Title, int Order, string DistrictTitle, int DistrictOrder);

public interface IDebugHeists
{
    /// <summary>Every heist of the city, in any order. The list is empty for an unknown city.</summary>
    IEnumerable<DebugHeist> GetHeists(string cityId);

    /// <summary>Offers the heist whether or not the player has reached it.</summary>
    void OpenStartPopup(string heistId, Action? onLoad);
}
