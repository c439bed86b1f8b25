using System.Collections.Generic;

namespace PlexoraSpace;

/// <summary>Collects the errors of a run, each once.</summary>
public static class PlexoraDebug
{
    private const int Most = 100;

    private static readonly List<ExceptionReport> Collected = [];

    public static IReadOnlyList<ExceptionReport> Pending => Collected;

    public static void Report(string exception, string stackTrace)
    {
        var report = new ExceptionReport(exception, stackTrace);
        if (Collected.Count < Most && !Collected.Contains(report)) Collected.Add(report);
    }

    internal static void Clear() => Collected.Clear();
}

public readonly record struct ExceptionReport(string Exception, string StackTrace);
