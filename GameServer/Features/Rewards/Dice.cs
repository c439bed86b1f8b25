using System;
using System.Collections.Generic;
using System.Linq;

namespace GameServer.Features.Rewards;

/// <summary>Random numbers for rewards.</summary>
internal static class Dice
{
    /// <summary>Tests put a seeded one here, so that a run can be repeated.</summary>
    public static Random Source { get; set; } = Random.Shared;

    /// <summary>From min to max in steps of multiple, both ends included.</summary>
    public static long Range(long min, long max, long multiple)
    {
        var step = Math.Max(1, multiple);
        return min + Source.NextInt64((max - min) / step + 1) * step;
    }

    public static double Range(double min, double max, double multiple) =>
        multiple > 0 ? min + Source.NextInt64((long)((max - min) / multiple) + 1) * multiple : min + Source.NextDouble() * (max - min);

    /// <summary>Picks an entry at random, by weight.</summary>
    public static T Pick<T>(IReadOnlyCollection<T> entries, Func<T, long> weight)
    {
        var ticket = Source.NextInt64(entries.Sum(weight));
        return entries.First(entry => (ticket -= weight(entry)) < 0);
    }

    /// <summary>Several entries by weight, each at most so often; 0 is no limit.</summary>
    public static IEnumerable<T> Draw<T>(IEnumerable<T> entries, Func<T, long> weight, long draws, long mostOfOne)
    {
        var left = entries.Select(entry => new Lot<T>(entry)).ToList();
        for (var i = 0; i < draws && left.Count > 0; i++)
        {
            var lot = Pick(left, l => weight(l.Entry));
            if (++lot.Drawn == mostOfOne) left.Remove(lot);
            yield return lot.Entry;
        }
    }

    private sealed class Lot<T>(T entry)
    {
        public T Entry => entry;
        public long Drawn { get; set; }
    }
}
