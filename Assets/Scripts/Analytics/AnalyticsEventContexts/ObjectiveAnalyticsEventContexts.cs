using System.Text.Json.Nodes;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Equipments;

namespace Tarnwick.Analytics.AnalyticsEventContexts;

/// <summary>The game has begun to track an objective of the main story.</summary>
public readonly record struct ObjectiveStartedAnalyticsEventContext(string Id, Pawn Pawn) : IAnalyticEventContext
{
    public string EventName => AnalyticsConstants.Events.OBJECTIVE_STARTED;

    public string Context => ObjectiveContext.Write(Id, Pawn);
}

/// <summary>The player has claimed an objective of the main story.</summary>
public readonly record struct ObjectiveCompletedAnalyticsEventContext(string Id, Pawn Pawn) : IAnalyticEventContext
{
    public string EventName => AnalyticsConstants.Events.OBJECTIVE_COMPLETED;

    public string Context => ObjectiveContext.Write(Id, Pawn);
}

file static class ObjectiveContext
{
    public static string Write(string id, Pawn pawn) => new JsonObject { ["ObjectiveID"] = id, ["ToolLVL"] = ToolLevel(pawn) }.ToJsonString();

    private static int ToolLevel(Pawn pawn) => pawn.Entity.Equipment.TryGet<ToolItemEntity>(PawnEquipmentSlot.MainHand, out var tool) ? tool.Level : 0;
}
