using System;
using System.Globalization;

namespace Corvane.Utility;

public static class TimeSpanExt
{
    /// <summary>
    /// Countdown text such as "2d:05h", "3h:07m" or "5m:09s". The offset in seconds is added first: with 1, the part of a
    /// second that is left still shows as a whole one.
    /// </summary>
    public static string ToTimer(this TimeSpan timeSpan, double offset = 1.0, string? format = null)
    {
        var span = timeSpan + FromSeconds(offset);
        // A format that starts with the hours has no place for days, so they count as hours.
        if (span.Days > 0 && format is ['h', ..]) format = $"'{(int)span.TotalHours}'{format.TrimStart('h')}";
        if (format is not null) return span.ToString(format, CultureInfo.InvariantCulture);
        return span switch
        {
            { Days: >= 1 } => Show($"{span.Days}d:{span.Hours:D2}h"),
            { Hours: < 1 } => Show($"{span.Minutes}m:{span.Seconds:D2}s"),
            _ => Show($"{span.Hours}h:{span.Minutes:D2}m"),
        };

        static string Show(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Countdown text such as "05:07:09". Whole days count as hours.</summary>
    public static string ToClock(this TimeSpan timeSpan) => timeSpan.ToTimer(0, @"hh\:mm\:ss");

    /// <summary>Rounded to whole milliseconds, halves away from zero.</summary>
    internal static TimeSpan FromSeconds(double seconds) =>
        TimeSpan.FromMilliseconds(Math.Round(seconds * 1000, MidpointRounding.AwayFromZero));
}
