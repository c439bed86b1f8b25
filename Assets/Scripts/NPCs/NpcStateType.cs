namespace Tarnwick.Npcs;

public enum NpcStateType
{
    /// <summary>Moves and fights.</summary>
    Dynamic = 0,

    Static = 1,
}
