using System.Collections.Generic;
using Engine;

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

    /// <summary>Errors come through <see cref="Report"/> already; only exceptions are taken from the log.</summary>
    internal static void LogCallback(LogLine line)
    {
        if (line.Kind == LogKind.Exception) Report(line.Message, line.Stack);
    }

    internal static void Clear() => Collected.Clear();
}

public readonly record struct ExceptionReport(string Exception, string StackTrace);
