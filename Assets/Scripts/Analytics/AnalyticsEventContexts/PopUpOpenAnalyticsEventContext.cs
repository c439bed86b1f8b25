namespace Tarnwick.Analytics.AnalyticsEventContexts;

public readonly record struct PopUpOpenAnalyticsEventContext(string PopUpName) : IAnalyticEventContext
{
    public string EventName => "PopUpOpen";

    public string Context => PopUpName;
}
