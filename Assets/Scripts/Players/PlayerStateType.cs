namespace Tarnwick.Players;

public enum PlayerStateType
{
    Dynamic = 0,

    /// <summary>The player neither moves nor fights, and the controls are off.</summary>
    Static = 1,
}
