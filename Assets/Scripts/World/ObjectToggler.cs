using Engine;

namespace Tarnwick.World;

/// <summary>Switches parts of a level to another look and back, such as a roof that is lifted.</summary>
// TODO: The lists of meshes and objects, and switching them, are missing.
public sealed class ObjectToggler : Component
{
    public void Run() { }

    public void Reset() { }
}
