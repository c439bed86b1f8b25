using System;
using System.Collections.Generic;
using System.Runtime.InteropServices;
using System.Security.Cryptography;

namespace Engine;

/// <summary>
/// Caches walk grids by everything that went into them, because the same few scenes are loaded again and again: the last ones in
/// memory, all of them on disk.
/// </summary>
internal static class RecentGrids
{
    /// <summary>Increase it when the same scenery results in another grid, so that cached grids are made again.</summary>
    private const string Version = "1";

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
        var key = BuildCache.Key(Version, Convert.ToBase64String(SHA256.HashData(MemoryMarshal.AsBytes(input.AsSpan()))));
        var grid = WalkGrid.Unpack(BuildCache.Get("Walkable", key, () => WalkGridBuilder.Build(scenery).Pack(), megabytes: 128), scenery.StepHeight);
        var rooms = new Rooms(grid);
        lock (Recent)
        {
            Recent.Add((input, grid, rooms));
            if (Recent.Count > Kept) Recent.RemoveAt(0);
        }
        return (grid, rooms);
    }
}
