namespace Engine;

/// <summary>The base class for your own wait conditions. Yield one in a routine to wait for it; yielding it again restarts it.</summary>
public abstract class Wait
{
    /// <summary>Called each time a routine yields the wait.</summary>
    protected internal virtual void Begin() { }

    /// <summary>Asked once per frame.</summary>
    protected internal abstract bool KeepWaiting { get; }
}

/// <summary>Waits for seconds of game time, which stands still in a pause. Several routines can share one.</summary>
public sealed class WaitSeconds(float seconds)
{
    public float Seconds => seconds;
}

/// <summary>Waits for real seconds. Several routines can share one.</summary>
public sealed class WaitRealSeconds(float seconds)
{
    public float Seconds => seconds;
}

/// <summary>Waits until the frame has been rendered.</summary>
public sealed class WaitForEndOfFrame;

/// <summary>Waits until the next physics step. There is none in a pause.</summary>
public sealed class WaitForPhysicsStep;
