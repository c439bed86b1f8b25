using System;
using System.Linq;

namespace Engine;

public enum LogKind
{
    Information,
    Warning,
    Error,
    Exception,
}

public readonly record struct LogLine(LogKind Kind, string Message, string Stack);

/// <summary>The log. Every line is written to the console and raised as an event on the game thread.</summary>
public static class Log
{
    /// <summary>The lines of .NET and of the test runner, which are much the same around every error.</summary>
    private static readonly string[] Surroundings = ["   at System.", "   at Xunit."];

    public static event Action<LogLine>? OnLine;

    public static void Information(string message, object? about = null) => Write(LogKind.Information, message, about, "");

    public static void Warning(string message, object? about = null) => Write(LogKind.Warning, message, about, "");

    public static void Error(string message, object? about = null) => Write(LogKind.Error, message, about, ReadStack());

    /// <summary>An error whose message names its place itself.</summary>
    internal static void Mistake(string message) => Write(LogKind.Error, message, null, "");

    public static void Exception(Exception failure, object? about = null) =>
        Write(LogKind.Exception, $"{failure.GetType().Name}: {failure.Message}", about, failure.ToString());

    private static string ReadStack() => string.Join('\n', Environment.StackTrace.Split('\n')
        .Where(static line => !Array.Exists(Surroundings, start => line.StartsWith(start, StringComparison.Ordinal))));

    private static void Write(LogKind kind, string message, object? about, string stack)
    {
        var line = new LogLine(kind, about is null ? message : $"{message} [{about}]", stack);
        if (!MainThread.IsCurrent)
        {
            MainThread.Post(() => Deliver(line));
            return;
        }
        Deliver(line);
    }

    private static void Deliver(LogLine line)
    {
        var stream = line.Kind is LogKind.Information ? Console.Out : Console.Error;
        stream.WriteLine(line.Kind is LogKind.Exception ? $"{line.Message}\n{line.Stack}" : line.Message);
        // A listener that throws must neither hide the line from the others nor cause an endless loop by logging its own
        // failure.
        foreach (var listener in OnLine?.GetInvocationList() ?? [])
        {
            try
            {
                ((Action<LogLine>)listener)(line);
            }
            catch (Exception failure)
            {
                Console.Error.WriteLine(failure);
            }
        }
    }
}
