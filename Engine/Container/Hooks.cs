namespace Engine;

/// <summary>
/// Called once when the context starts, in binding order, before the start hooks of its components.
/// This and the other hooks count only where the binding includes the interfaces.
/// </summary>
public interface IInitialize
{
    void Initialize();
}

/// <summary>Called each frame, after the update hooks.</summary>
public interface ITick
{
    void Tick();
}
