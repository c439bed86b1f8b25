using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>Caches the last walk grids by everything that went into them, because the same few scenes are loaded again and again.</summary>
internal static class RecentGrids
{
    private const int Kept = 2;

    private static readonly List<(float[] Input, WalkGrid Grid, Rooms Rooms)> Recent = [];

    /// <summary>May be called on any thread.</summary>
    public static (WalkGrid Grid, Rooms Rooms) Get(StandingScenery scenery)
    {
        var input = scenery.Describe();
        lock (Recent)
        {
            var known = Recent.FindIndex(entry => input.AsSpan().SequenceEqual(entry.Input));
            if (known >= 0)
            {
                Recent.Add(Recent[known]);
                Recent.RemoveAt(known);
                return (Recent[^1].Grid, Recent[^1].Rooms);
            }
        }
        var grid = WalkGridBuilder.Build(scenery);
        var rooms = new Rooms(grid);
        lock (Recent)
        {
            Recent.Add((input, grid, rooms));
            if (Recent.Count > Kept) Recent.RemoveAt(0);
        }
        return (grid, rooms);
    }
}
