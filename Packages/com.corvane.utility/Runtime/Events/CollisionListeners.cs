using Engine;

namespace Corvane.Utility;

/// <summary>Lets content answer when something begins to touch the object.</summary>
public sealed class CollisionEnterListener : Component
{
    [Authored]
    public AuthoredEvent<Contact> OnEnter { get; private set; } = new();

    protected override void ContactBeginning(Contact contact) => OnEnter.Invoke(contact);
}

/// <summary>The same at each step of the physics while it touches.</summary>
public sealed class CollisionStayListener : Component
{
    [Authored]
    public AuthoredEvent<Contact> OnStay { get; private set; } = new();

    protected override void ContactStaying(Contact contact) => OnStay.Invoke(contact);
}

/// <summary>The same when it no longer touches.</summary>
public sealed class CollisionExitListener : Component
{
    [Authored]
    public AuthoredEvent<Contact> OnExit { get; private set; } = new();

    protected override void ContactEnding(Contact contact) => OnExit.Invoke(contact);
}
