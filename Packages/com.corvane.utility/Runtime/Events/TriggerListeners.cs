using Engine;

namespace Corvane.Utility;

/// <summary>Lets content answer when something enters the object's trigger.</summary>
public sealed class TriggerEnterListener : Component
{
    [Authored]
    public AuthoredEvent<Collider> OnEnter { get; private set; } = new();

    protected override void TriggerEntering(Collider other) => OnEnter.Invoke(other);
}

/// <summary>The same at each step of the physics while it is inside.</summary>
public sealed class TriggerStayListener : Component
{
    [Authored]
    public AuthoredEvent<Collider> OnStay { get; private set; } = new();

    protected override void TriggerStaying(Collider other) => OnStay.Invoke(other);
}

/// <summary>The same when it leaves.</summary>
public sealed class TriggerExitListener : Component
{
    [Authored]
    public AuthoredEvent<Collider> OnExit { get; private set; } = new();

    protected override void TriggerLeaving(Collider other) => OnExit.Invoke(other);
}
