namespace Tarnwick.Analytics.AnalyticsEventContexts;

public readonly record struct ScreenOpenAnalyticsEventContext(string ScreenName) : IAnalyticEventContext
{
    public string EventName => "ScreenOpen";

    public string Context => ScreenName;
}
