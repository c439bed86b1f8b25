using System;
using Engine;

namespace Tarnwick.Utility.YieldInstructions;

/// <summary>Lets a routine wait for a condition, but no longer than so many real seconds. Good for one wait.</summary>
public sealed class WaitUntilTimeout(Func<bool> predicate, float timeout) : Wait
{
    private float _timeout = timeout;

    protected override bool KeepWaiting
    {
        get
        {
            _timeout -= Time.RealDelta;
            return _timeout > 0 && !predicate();
        }
    }
}
