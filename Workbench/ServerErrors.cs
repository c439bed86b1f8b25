using System;
using Microsoft.Extensions.Logging;

namespace Workbench;

/// <summary>Puts the server's errors into the game's log, since a refused call only says that the server failed.</summary>
internal sealed class ServerErrors : ILoggerProvider, ILogger
{
    public ILogger CreateLogger(string categoryName) => this;

    public IDisposable? BeginScope<TState>(TState state) where TState : notnull => null;

    public bool IsEnabled(LogLevel logLevel) => logLevel >= LogLevel.Error;

    public void Log<TState>(LogLevel logLevel, EventId eventId, TState state, Exception? exception, Func<TState, Exception?, string> formatter)
    {
        if (exception is not null) Engine.Log.Exception(exception);
    }

    public void Dispose() { }
}
