/*
 * Implements the logger so that only Error and ErrorFormat have an effect; the other methods are
 * empty. Both send the message to the log and then report it with a stack trace taken on the spot.
 */
using System;
using System.Diagnostics;
using System.Globalization;
using Engine;

namespace Tarnwick.Core;

/// <summary>Writes errors to the engine's log and to the exception reports; drops everything else.</summary>
public sealed class PlexoraLogger : ILogger
{
    public void Info(string message, SceneObject? context = null) { }

    public void Warning(string message, SceneObject? context = null) { }

    public void Error(string message, SceneObject? context = null)
    {
        Log.Error(message, context);
        // Skipping one frame leaves this method out, so the trace starts at the caller.
        Plexora.LogException(message, new StackTrace(1, true).ToString());
    }

    public void DebugFormat(string format, params object?[] args) { }

    public void ErrorFormat(string format, params object?[] args)
    {
        var message = Fill(format, args);
        Log.Error(message);
        Plexora.LogException(message, new StackTrace(1, true).ToString());
    }

    public void InfoFormat(string format, params object?[] args) { }

    public void WarnFormat(string format, params object?[] args) { }

    /// <summary>
    /// If the format asks for more arguments than it gets, the raw parts are joined: "Load {0} {1}"
    /// with 7 becomes "Load {0} {1} 7".
    /// </summary>
    private static string Fill(string format, object?[] args)
    {
        try
        {
            return string.Format(CultureInfo.InvariantCulture, format, args);
        }
        catch (FormatException)
        {
            // The error itself matters more than its form.
            return $"{format} {string.Join(", ", args)}";
        }
    }
}
