namespace Engine;

/// <summary>Something that a routine yields to be left alone for a while. Yielding it again starts it anew.</summary>
public abstract class Wait
{
    /// <summary>Called each time a routine yields the wait.</summary>
    protected internal virtual void Begin() { }

    /// <summary>Asked once per frame.</summary>
    protected internal abstract bool KeepWaiting { get; }
}

/// <summary>Scaled seconds: never over while the time stands still.</summary>
public sealed class WaitSeconds(float seconds) : Wait
{
    private double _until;

    protected internal override void Begin() => _until = Time.Now + seconds;

    protected internal override bool KeepWaiting => Time.Now < _until || Time.Scale == 0;
}

public sealed class WaitRealSeconds(float seconds) : Wait
{
    private double _until;

    protected internal override void Begin() => _until = Time.RealNow + seconds;

    protected internal override bool KeepWaiting => Time.RealNow < _until;
}

/// <summary>Until everything is drawn.</summary>
public sealed class WaitForEndOfFrame : Wait
{
    protected internal override bool KeepWaiting => false;
}

/// <summary>Until the next physics step; none comes while the time stands still.</summary>
public sealed class WaitForPhysicsStep : Wait
{
    protected internal override bool KeepWaiting => false;
}
