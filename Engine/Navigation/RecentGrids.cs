using System;
using System.Collections.Generic;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Caches the last walk grids by everything that went into them, because the same few scenes are loaded again and again.</summary>
internal static class RecentGrids
{
    private const int Kept = 2;

    private static readonly List<(float[] Input, WalkGrid Grid, Rooms Rooms)> Recent = [];

    public static (WalkGrid Grid, Rooms Rooms) Get(List<Collider> ground, List<Collider> all, float radius, float height, float step)
    {
        List<float> input = [radius, height, step, ground.Count];
        foreach (var collider in ground) Describe(collider, input);
        foreach (var collider in all) Describe(collider, input);

        var known = Recent.FindIndex(entry => CollectionsMarshal.AsSpan(input).SequenceEqual(entry.Input));
        if (known >= 0)
        {
            Recent.Add(Recent[known]);
            Recent.RemoveAt(known);
        }
        else
        {
            var grid = WalkGridBuilder.Build(ground, all, radius, height, step);
            Recent.Add(([.. input], grid, new Rooms(grid)));
            if (Recent.Count > Kept) Recent.RemoveAt(0);
        }
        return (Recent[^1].Grid, Recent[^1].Rooms);
    }

    private static void Describe(Collider collider, List<float> numbers)
    {
        numbers.Add(WalkGridBuilder.AreaOf(collider));
        foreach (var piece in collider.Pieces) piece.Describe(numbers);
    }
}
