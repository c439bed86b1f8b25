using System;
using System.Globalization;

namespace Corvane.Utility;

public static class LongExt
{
    private static readonly string[] Suffixes = ["", "K", "M", "B", "T", "Q"];

    public enum RoundingType
    {
        /// <summary>To the nearest, halves to the even neighbour.</summary>
        Default = 0,
        Floor = 1,
        Ceil = 2,
    }

    /// <summary>Shortens what lies above <paramref name="maxNumber"/>: 12345 gives "12K".</summary>
    public static string ToSuffixed(
        this long number, int maxNumber = 9999, int decimalPlaces = 0, RoundingType rounding = RoundingType.Floor)
    {
        if (number <= maxNumber || number <= 0) return number.ToString(CultureInfo.InvariantCulture);

        var digits = (int)Math.Floor(Math.Log10(number) + 1);
        var magnitude = (digits - 1) / 3;
        var scale = Math.Pow(10, decimalPlaces);
        var value = Math.Pow(0.001, magnitude) * (scale * number);
        value = rounding switch
        {
            RoundingType.Floor => Math.Floor(value),
            RoundingType.Ceil => Math.Ceiling(value),
            _ => Math.Round(value),
        };
        // Rounded up into the next unit: 999,999 is 1M, not 1000K.
        if (value >= scale * 1000)
        {
            magnitude++;
            value /= 1000;
        }
        var suffix = magnitude < Suffixes.Length ? Suffixes[magnitude] : "E";
        return (value / scale).ToString("0." + new string('0', decimalPlaces), CultureInfo.InvariantCulture) + suffix;
    }

    /// <summary>From the whole seconds of a server; 0 means that the time isn't set.</summary>
    public static DateTime FromUnixTimestamp(this long timestamp) =>
        timestamp == 0 ? DateTime.MinValue : DateTimeOffset.FromUnixTimeSeconds(timestamp).UtcDateTime;
}
