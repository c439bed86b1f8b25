using System;
using Engine;

namespace Corvane.Tickwell;

internal static class Guard
{
    /// <summary>A handler that fails is logged. It must not end the routine that called it, and with it all later ticks.</summary>
    public static void Run(Action action)
    {
        try
        {
            action();
        }
        catch (Exception failure)
        {
            Log.Exception(failure);
        }
    }
}
