using System;

namespace Engine;

/// <summary>Calls foreign code so that its failure is logged with a name and the frame goes on.</summary>
internal static class Guard
{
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
