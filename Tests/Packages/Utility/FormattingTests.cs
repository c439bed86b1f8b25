/*
 * Checks the texts made from numbers, durations and server times, and the mapping of a value from
 * one range to another. The tests are independent of each other and keep no state; each calls an
 * extension method and compares its result with a fixed one.
 */
using System;
using Corvane.Utility;
using static Corvane.Utility.LongExt.RoundingType;

namespace Packages.Tests.Utility;

public class FormattingTests
{
    /// <summary>
    /// Numbers up to and including maxNumber stay as they are, and so do negative ones. Rounding up
    /// may reach the next unit: 999,999 becomes 1M, not 1000K. Default rounds halves to the even
    /// neighbour, so 2500 gives 2K and 3500 gives 4K.
    /// </summary>
    [Theory]
    [InlineData(9999, "9999")]
    [InlineData(-5_000_000, "-5000000")]
    [InlineData(10_000, "10K")]
    [InlineData(999_999, "999K")]
    [InlineData(1_000_000, "1M")]
    [InlineData(1_000_000_000_000, "1T")]
    [InlineData(long.MaxValue, "9E")]
    [InlineData(1_234_567, "1.2M", 1)]
    [InlineData(1_200_000, "1.20M", 2)]
    [InlineData(12_345_000_000, "12.34B", 2)]
    [InlineData(999_999, "1M", 0, Ceil)]
    [InlineData(1_999_999, "2.0M", 1, Ceil)]
    [InlineData(2500, "2K", 0, Default, 999)]
    [InlineData(3500, "4K", 0, Default, 999)]
    [InlineData(500, "500", 0, Floor, 99)]
    [InlineData(0, "0", 0, Floor, -1)]
    public void ShortensNumbers(
        long number, string expected, int decimals = 0, LongExt.RoundingType rounding = Floor, int maxNumber = 9999) =>
        Assert.Equal(expected, number.ToSuffixed(maxNumber, decimals, rounding));

    /// <summary>
    /// The offset is added before fractions are cut: 59.5 + 1 is shown as 1m:00s. Only two
    /// neighbouring units appear, and both carry the sign.
    /// </summary>
    [Theory]
    [InlineData(0, 1, "0m:01s")]
    [InlineData(0.3, 1, "0m:01s")]
    [InlineData(59.5, 1, "1m:00s")]
    [InlineData(3599, 0, "59m:59s")]
    [InlineData(3600, 0, "1h:00m")]
    [InlineData(86399, 0, "23h:59m")]
    [InlineData(90061, 0, "1d:01h")]
    [InlineData(-89, 0, "-1m:-29s")]
    public void ShowsCountdowns(float seconds, double offset, string expected) =>
        Assert.Equal(expected, seconds.ToTimer(offset));

    [Fact]
    public void ShowsCountdownsInAGivenForm() =>
        Assert.Equal("26:03:05", new TimeSpan(1, 2, 3, 4).ToTimer(1, @"hh\:mm\:ss"));

    [Fact]
    public void ReadsServerTimes()
    {
        // Zero means no time at all, not the start of 1970.
        Assert.Equal(default, 0L.FromUnixTimestamp());
        var second = 1L.FromUnixTimestamp();
        Assert.Equal((new DateTime(1970, 1, 1, 0, 0, 1), DateTimeKind.Utc), (second, second.Kind));
    }

    /// <summary>
    /// Values outside the source range end at the borders of the target. The source may run
    /// backwards, and an empty one gives the lower target value instead of a division by zero.
    /// </summary>
    [Theory]
    [InlineData(5, 0, 10, 0, 1, 0.5)]
    [InlineData(-5, 0, 10, 2, 4, 2)]
    [InlineData(50, 0, 10, 2, 4, 4)]
    [InlineData(5, 10, 0, 0, 8, 4)]
    [InlineData(5, 3, 3, 7, 9, 7)]
    public void RemapsWithinTheTarget(float value, float fromMin, float fromMax, float toMin, float toMax, float expected) =>
        Assert.Equal(expected, value.Remap(fromMin, fromMax, toMin, toMax));
}
