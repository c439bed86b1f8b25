namespace Tarnwick.UIManagement.InfoPopups;

public enum InfoPopupAnimation
{
    /// <summary>Rises into its place, and on out of it.</summary>
    Jump = 0,

    /// <summary>Pops up in the world and drifts off, each time another way.</summary>
    Hit = 1,
}
