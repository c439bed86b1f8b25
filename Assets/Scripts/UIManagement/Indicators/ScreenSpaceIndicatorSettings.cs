using Engine;

namespace Tarnwick.UIManagement.Indicators;

/// <summary>What an indicator does while its target is in view.</summary>
public enum InsideBoundsBehaviour
{
    Snap = 0,
    Hide = 1,
}

/// <summary>The paddings are the distances, in canvas units, that the indicator keeps to the edges of the window.</summary>
/// <param name="GivesWay">It hides where it would cover one that doesn't give way.</param>
/// <param name="Goal">Where the player has to walk, if that isn't the target itself.</param>
public record struct ScreenSpaceIndicatorSettings(
    Transform? Target, AssetReference Sprite, InsideBoundsBehaviour InsideBoundsBehaviour, string? Title = null,
    float TopPadding = 0, float RightPadding = 0, float BottomPadding = 0, float LeftPadding = 0, bool GivesWay = false, Transform? Goal = null);
