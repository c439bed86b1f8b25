using System.Text.Json.Nodes;

namespace Tarnwick.Analytics.AnalyticsEventContexts;

/// <summary>A vehicle was upgraded. The level is the one after the upgrade.</summary>
public readonly record struct CarUpgradeAnalyticsEventContext(string CarID, int Level) : IAnalyticEventContext
{
    public string EventName => AnalyticsConstants.Events.CAR_UPGRADE;

    public string Context => new JsonObject { ["CarID"] = CarID, ["CarLevel"] = Level }.ToJsonString();
}
