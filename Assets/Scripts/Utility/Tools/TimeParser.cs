using System;

namespace Tarnwick;

/// <summary>Short texts for lengths of time: "1min 30sec", "2h 1min". Nothing for less than a second.</summary>
public static class TimeParser
{
    public static string ParseTime(int seconds)
    {
        var time = TimeSpan.FromSeconds(seconds);
        return seconds switch
        {
            < 1 => "",
            < 60 => $"{seconds}sec",
            < 3600 => Join($"{time.Minutes}min", time.Seconds, "sec"),
            _ => Join($"{seconds / 3600}h", time.Minutes, "min"),
        };
    }

    private static string Join(string first, int rest, string unit) => rest == 0 ? first : $"{first} {rest}{unit}";
}
