namespace Tarnwick.Gacha;

public enum GachaTransitionReturnType
{
    Gameplay = 1,
    Drone = 2,
}

// TODO: The gacha is not built yet, so nothing opens.
/// <summary>Takes the player to the gacha and back.</summary>
public sealed class GachaTransitionManager
{
    public void Open(GachaTransitionReturnType returnType) { }
}
