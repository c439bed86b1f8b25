using System;
using System.IO;
using System.Threading;
using Engine;
using Microsoft.Extensions.Logging;

namespace Desktop;

/// <summary>The log of the game and its server. A full file becomes "game.log.old", which replaces the previous one.</summary>
public sealed class LogFile(string folder) : ILoggerProvider, ILogger
{
    public const int MostBytes = 512 * 1024;

    private const int LongestEntry = 16 * 1024;

    private readonly Lock _lock = new();

    public string FullName { get; } = Path.Combine(folder, "game.log");

    public void Write(LogLine line) => Write(line.Kind is LogKind.Exception ? $"{line.Message}\n{line.Stack}" : $"{line.Kind}: {line.Message}");

    public void Write(string text)
    {
        lock (_lock)
        {
            try
            {
                Directory.CreateDirectory(folder);
                if (new FileInfo(FullName) is { Exists: true, Length: >= MostBytes } full) full.MoveTo(FullName + ".old", overwrite: true);
                File.AppendAllText(FullName, $"{DateTime.Now:yyyy-MM-dd HH:mm:ss} {text[..Math.Min(text.Length, LongestEntry)]}\n");
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                // A full disk is one of the things that get logged, so it must not cause a second error.
            }
        }
    }

    ILogger ILoggerProvider.CreateLogger(string categoryName) => this;

    IDisposable? ILogger.BeginScope<TState>(TState state) => null;

    bool ILogger.IsEnabled(LogLevel logLevel) => true;

    void ILogger.Log<TState>(LogLevel logLevel, EventId eventId, TState state, Exception? exception, Func<TState, Exception?, string> formatter) =>
        Write($"Server {logLevel}: {formatter(state, exception)}\n{exception}".TrimEnd());

    void IDisposable.Dispose() { }
}
