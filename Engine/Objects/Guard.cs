using System;

namespace Engine;

/// <summary>Calls foreign code so that its failure is logged with a name and the frame goes on.</summary>
internal static class Guard
{
    /// <summary>Every handler hears the event, whatever the others do.</summary>
    public static void Raise<T>(Action<T>? handlers, T argument)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                handler(argument);
            }
            catch (Exception failure)
            {
                Log.Exception(failure, handler.Target ?? argument);
            }
        }
    }

    /// <inheritdoc cref="Raise{T}"/>
    public static void Raise(Action? handlers)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                handler();
            }
            catch (Exception failure)
            {
                Log.Exception(failure, handler.Target);
            }
        }
    }

    public static void Run<T>(T target, Action<T> call) where T : notnull
    {
        try
        {
            call(target);
        }
        catch (Exception failure)
        {
            Log.Exception(failure, target);
        }
    }
}
