/*
 * Reports an opened screen, with the bare screen name as the event's details instead of JSON.
 */
namespace Tarnwick.Analytics.AnalyticsEventContexts;

public readonly record struct ScreenOpenAnalyticsEventContext(string ScreenName) : IAnalyticEventContext
{
    public string EventName => AnalyticsConstants.Events.SCREEN_OPEN;

    public string Context => ScreenName;
}
