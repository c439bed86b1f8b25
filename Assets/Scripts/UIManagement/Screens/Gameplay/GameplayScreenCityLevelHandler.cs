using Engine;

namespace Tarnwick.UIManagement.Screens;

// TODO: The leave button, the trunk text and the alarm overlay of a run are missing, and the counters aren't hidden in a run.
public sealed class GameplayScreenCityLevelHandler : CanvasComponent
{
    /// <summary>The loot of a run flies here.</summary>
    public RectTransform LeaveButtonRectTransform => RectTransform;
}
