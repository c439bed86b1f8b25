using Engine;

namespace Corvane.Utility;

public static class RoutineExt
{
    /// <summary>Stops the routine that a field holds, if there is one, and empties the field.</summary>
    public static void StopRoutine(this Component component, ref Routine? routine, bool clear = true)
    {
        if (routine is null || !component.IsAlive()) return;
        component.StopRoutine(routine);
        if (clear) routine = null;
    }
}
