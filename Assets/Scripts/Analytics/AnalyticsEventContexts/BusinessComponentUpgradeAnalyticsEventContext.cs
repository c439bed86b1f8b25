/*
 * Turns a component upgrade into an event name and a JSON payload.
 */
using System.Text.Json.Nodes;

namespace Tarnwick.Analytics.AnalyticsEventContexts;

/// <summary>A component of a business has reached a new level.</summary>
public readonly record struct BusinessComponentUpgradeAnalyticsEventContext(string BusinessID, string ComponentID, int ComponentLVL) : IAnalyticEventContext
{
    public string EventName => AnalyticsConstants.Events.BUSINESS_COMPONENT_UPGRADE;

    /// <summary>
    /// Each read builds and serializes a new object, and a null id is written as JSON null.
    /// </summary>
    public string Context => new JsonObject { ["BusinessID"] = BusinessID, ["ComponentID"] = ComponentID, ["ComponentLVL"] = ComponentLVL }.ToJsonString();
}
