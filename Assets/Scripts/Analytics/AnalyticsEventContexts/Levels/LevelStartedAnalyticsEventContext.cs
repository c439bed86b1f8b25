namespace Tarnwick.Analytics.AnalyticsEventContexts.Levels;

/// <summary>The services count each objective of the main story as a level. This event reports its start.</summary>
public readonly record struct LevelStartedAnalyticsEventContext(int ObjectiveIndex, string ObjectiveID) : IAnalyticEventContext
{
    public string EventName => "LevelStarted";

    public string Context => "";
}
