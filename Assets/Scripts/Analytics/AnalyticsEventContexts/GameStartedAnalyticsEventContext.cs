namespace Tarnwick.Analytics.AnalyticsEventContexts;

/// <summary>The first level of a session runs.</summary>
public readonly record struct GameStartedAnalyticsEventContext : IAnalyticEventContext
{
    public string EventName => AnalyticsConstants.Events.GAME_STARTED;

    public string Context => "";
}
