namespace Engine;

/// <summary>
/// Binds the services of its scene or template. All installers of a context run in tree order before any service is created. Their
/// own dependencies come from the parent context.
/// </summary>
public abstract class Installer : Component
{
    protected internal Container Container { get; internal set; } = null!;

    public abstract void InstallBindings();
}

/// <summary>Binds services for its own object and its children. Use it for things that can appear more than once in a scene.</summary>
public abstract class ObjectInstaller : Installer
{
    /// <summary>Call this when the object has nothing to show. It then gets no services and stays inactive.</summary>
    protected void StayOff() => Container.Context.StayOff();
}
