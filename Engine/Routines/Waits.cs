namespace Engine;

/// <summary>A condition of one's own that a routine yields to wait for it. Yielding it again starts it anew.</summary>
public abstract class Wait
{
    /// <summary>Called each time a routine yields the wait.</summary>
    protected internal virtual void Begin() { }

    /// <summary>Asked once per frame.</summary>
    protected internal abstract bool KeepWaiting { get; }
}

/// <summary>Scaled seconds from each yield: never over while the time stands still. Routines may share one.</summary>
public sealed class WaitSeconds(float seconds)
{
    public float Seconds => seconds;
}

/// <summary>The same in real seconds.</summary>
public sealed class WaitRealSeconds(float seconds)
{
    public float Seconds => seconds;
}

/// <summary>Until everything is drawn.</summary>
public sealed class WaitForEndOfFrame;

/// <summary>Until the next physics step; none comes while the time stands still.</summary>
public sealed class WaitForPhysicsStep;
