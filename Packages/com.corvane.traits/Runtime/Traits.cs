using Engine;

namespace Corvane.Traits;

/// <summary>Carries a handler on a scene object. The object's owner makes it and keeps it going.</summary>
public class Traits : Component
{
    [Authored] private TraitRecord record = null!;

    public TraitsHandler Handler { get; private set; } = null!;

    public void Initialize() => Handler = new TraitsHandler(record);

    public void OnUpdate(float deltaTime) => Handler.OnUpdate(deltaTime);
}
