using System.Text.Json.Nodes;

namespace Tarnwick.Analytics.AnalyticsEventContexts;

public enum SkipSource
{
    Free = 0,
    HardCurrency = 1,
    SolfCurrency = 2,
    AD = 3,
}

/// <summary>The player has skipped a timer. The amount is what the skip cost.</summary>
public readonly record struct TimerSkipAnalyticsEventContext(string ID, int Amount, SkipSource Source) : IAnalyticEventContext
{
    public string EventName => AnalyticsConstants.Events.TIMER_SKIP;

    public string Context => new JsonObject { ["ID"] = ID, ["Amount"] = Amount, ["Type"] = (int)Source }.ToJsonString();
}
