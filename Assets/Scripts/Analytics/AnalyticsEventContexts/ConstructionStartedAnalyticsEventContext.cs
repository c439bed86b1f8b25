/*
 * Turns the start of a construction into an event name and a JSON payload.
 */
using System.Text.Json.Nodes;

namespace Tarnwick.Analytics.AnalyticsEventContexts;

/// <summary>Work has begun on a construction site.</summary>
public readonly record struct ConstructionStartedAnalyticsEventContext(string ConstructionID) : IAnalyticEventContext
{
    public string EventName => AnalyticsConstants.Events.CONSTRUCTION_STARTED;

    /// <summary>
    /// The serializer escapes quotes in the id, which joined strings wouldn't.
    /// </summary>
    public string Context => new JsonObject { ["ConstructionID"] = ConstructionID }.ToJsonString();
}
