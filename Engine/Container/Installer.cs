namespace Engine;

/// <summary>
/// Binds the services of the scene or template that it came with. All installers of a context run in the order
/// of the tree, before anything is made. Their own dependencies come from the parent context.
/// </summary>
public abstract class Installer : Component
{
    protected internal Container Container { get; internal set; } = null!;

    public abstract void InstallBindings();
}

/// <summary>
/// Binds services for its own object and all below it. Whatever can stand in a scene more than once has one.
/// </summary>
public abstract class ObjectInstaller : Installer
{
    /// <summary>For an object that has nothing to show: it gets no services and stays switched off.</summary>
    protected void StayOff() => Container.Context.StayOff();
}
