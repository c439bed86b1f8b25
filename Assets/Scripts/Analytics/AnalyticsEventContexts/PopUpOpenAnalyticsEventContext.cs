/*
 * Reports an opened popup, with the bare popup name as the event's details instead of JSON.
 */
namespace Tarnwick.Analytics.AnalyticsEventContexts;

public readonly record struct PopUpOpenAnalyticsEventContext(string PopUpName) : IAnalyticEventContext
{
    public string EventName => AnalyticsConstants.Events.POP_UP_OPEN;

    public string Context => PopUpName;
}
