/*
 * Lets a Wanderer press its way through the game from a seed, and turns a failure into a message
 * with the command that repeats the walk.
 */
using System;
using System.Globalization;
using System.Linq;

namespace Tarnwick.Tests.Driving;

/// <summary>Presses whatever shows, to find what nobody has thought of. See the workbench's README for longer walks.</summary>
public sealed class WandererTests : GameTest
{
    private const int Moves = 100;

    public static TheoryData<int> Seeds
    {
        get
        {
            // Without the variable three seeds run. "7" gives seed 7 alone, and "3-5" gives 3, 4
            // and 5, because the last number counts too.
            if (Environment.GetEnvironmentVariable("WANDERER") is not { } wanted) return [0, 4, 10];
            var ends = wanted.Split('-').Select(number => int.Parse(number, CultureInfo.InvariantCulture)).ToArray();
            return [.. Enumerable.Range(ends[0], ends[^1] - ends[0] + 1)];
        }
    }

    [Theory]
    [MemberData(nameof(Seeds))]
    public void WhateverIsPressedTheGameHolds(int seed)
    {
        try
        {
            new Wanderer(seed).Wander(Moves);
        }
        catch (WanderingException failure)
        {
            TakeErrors();
            Assert.Fail($"Play it again with: WANDERER={seed} ./test WandererTests\n{failure.Message}");
        }
    }
}
