/*
 * Checks small value helpers: ranges, colours, points on a sphere, unset values and lists. Each
 * test stands alone; where chance plays a part, it draws often enough or seeds the generator
 * first.
 */
using System;
using System.Linq;
using System.Numerics;
using Corvane.Utility;
using Engine;

namespace Packages.Tests.Utility;

public class ValueTests
{
    [Fact]
    public void RangesDrawBothEnds()
    {
        // With 200 draws from three values, missing one by chance is practically impossible.
        var draws = Enumerable.Range(0, 200).Select(_ => new IntRange(3, 5).Random).ToHashSet();
        Assert.Equal([3, 4, 5], draws.Order());
        Assert.Equal(5, new FloatRange(5).Random);
        // Whole-number means are cut towards zero: 1.5 gives 1, and -1.5 gives -1.
        Assert.Equal((1, 1.5f, -1), (new IntRange(1, 2).Mean, new FloatRange(1, 2).Mean, new IntRange(-3, 0).Mean));
    }

    [Fact]
    public void RangesCompareByTheirEnds()
    {
        // Zero and negative zero are equal but differ in their bits, so the hash codes have to be
        // made to agree.
        Assert.Equal(new FloatRange(0, 0), new FloatRange(0, -0f));
        Assert.Equal(new FloatRange(0, 0).GetHashCode(), new FloatRange(0, -0f).GetHashCode());
        Assert.False(new FloatRange(1, 2).Equals((object)new IntRange(1, 2)));
        Assert.False(FloatRange.Default.Contains(float.NaN));
    }

    [Fact]
    public void WritesColoursAsHex()
    {
        Assert.Equal("FF8000", new Color(1, 0.5f, 0).ToHex());
        // Channels are limited to 0 to 1 first, so 7 becomes FF and -1 becomes 00. Half of 255 is
        // rounded up to 80.
        Assert.Equal("FF8000FF", new Color(7, 0.5f, -1).ToHexAlpha());
    }

    [Fact]
    public void SpreadsPointsOverASphere()
    {
        var points = 200.ToFibonacciSphere();
        Assert.All(points, point => Assert.Equal(1, point.Length(), 1e-4));
        // Evenly spread points cancel each other out, while a cluster would give a long sum.
        Assert.True(points.Aggregate(Vector3.Zero, (sum, point) => sum + point).Length() < 1);
        Assert.True(points[0].Z > 0.99f && points[^1].Z < -0.99f);
    }

    [Fact]
    public void TellsUnsetValues()
    {
        Assert.True(default(DateTime).Default());
        Assert.True(default((int, string?)).Default());
        Assert.True((0, "").NotDefault());
    }

    [Fact]
    public void ShufflesInPlaceWithoutLoss()
    {
        // Keeps the order the same in each run, so the comparison below can't fail by chance.
        Rng.Seed(1);
        var list = Enumerable.Range(0, 50).ToList();
        list.Shuffle();
        Assert.NotEqual(Enumerable.Range(0, 50), list);
        Assert.Equal(Enumerable.Range(0, 50), list.Order());
        Assert.Null(Array.Empty<string>().Random());
    }
}
