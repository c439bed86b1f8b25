namespace Tarnwick.Analytics.AnalyticsEventContexts.Levels;

/// <summary>The services count each objective of the main story as a level. This event reports its end.</summary>
public readonly record struct LevelCompletedAnalyticsEventContext(int ObjectiveIndex, string ObjectiveID) : IAnalyticEventContext
{
    public string EventName => "LevelComplete";

    public string Context => "";
}
