using System.Text.Json.Nodes;

namespace Tarnwick.Analytics.AnalyticsEventContexts;

public enum UpgradeType
{
    Instant = 0,
    Simple = 1,
}

/// <summary>The player has started the upgrade of a business, or has bought it outright.</summary>
public readonly record struct BusinessUpgradedAnalyticsEventContext(string BusinessID, int BusinessLVL, UpgradeType Type) : IAnalyticEventContext
{
    public string EventName => AnalyticsConstants.Events.BUSINESS_UPGRADE;

    public string Context => new JsonObject { ["BusinessID"] = BusinessID, ["BusinessLVL"] = BusinessLVL, ["UpgradeType"] = (int)Type }.ToJsonString();
}
