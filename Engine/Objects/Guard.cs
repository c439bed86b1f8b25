using System;

namespace Engine;

/// <summary>Calls hooks and handlers. If one throws, the exception is logged with its name and the frame continues.</summary>
internal static class Guard
{
    /// <summary>Raises an event. If one handler throws, the others are still called.</summary>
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
