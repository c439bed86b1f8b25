using System;
using Engine;

namespace Tarnwick.Utility.Extensions;

/// <summary>
/// How every event of the game is raised: a handler that fails is logged and never breaks the code that raised the
/// event. The handlers after it miss that one raise.
/// </summary>
public static class ActionExt
{
    public static void TryInvoke(this Action? action, SceneObject? context = null)
    {
        if (action is null) return;
        try
        {
            action();
        }
        catch (Exception failure)
        {
            Log.Exception(failure, context);
        }
    }

    public static void TryInvoke<T>(this Action<T>? action, T args, SceneObject? context = null)
    {
        if (action is null) return;
        try
        {
            action(args);
        }
        catch (Exception failure)
        {
            Log.Exception(failure, context);
        }
    }

    public static void TryInvoke<T1, T2>(this Action<T1, T2>? action, T1 first, T2 second, SceneObject? context = null)
    {
        if (action is not null) TryInvoke(() => action(first, second), context);
    }

    /// <summary>For events that fire once. It is cleared first, so a handler can sign up for the next time.</summary>
    public static void TryInvokeOnce(ref Action? once)
    {
        var handlers = once;
        once = null;
        handlers.TryInvoke();
    }
}
