/*
 * Defines one record for each shape that an objective's requirements can take, all under one
 * marker interface. ObjectivesRequirementConverter picks the record from the objective's type, so
 * a new record also needs a case there before it is ever read.
 */
using System.Text.Json.Serialization;

namespace Tarnwick.Server.Objectives;

/// <summary>
/// Has no members, so code must test for the concrete record to get at the values, and the
/// converter must write by runtime type.
/// </summary>
public interface IObjectiveRequirementsPayload;

public record struct BusinessObjectiveRequirementsPayload : IObjectiveRequirementsPayload
{
    [JsonPropertyName("business")] public string BusinessId { get; set; }
}

public record struct BusinessComponentObjectiveRequirementsPayload : IObjectiveRequirementsPayload
{
    [JsonPropertyName("business")] public string BusinessId { get; set; }
    [JsonPropertyName("component")] public string ComponentId { get; set; }
}

public record struct ConstructionObjectiveRequirementsPayload : IObjectiveRequirementsPayload
{
    /// <summary>
    /// Written with this capital C, but read in any casing, because the converter reads
    /// requirements with case-insensitive names.
    /// </summary>
    [JsonPropertyName("Complete_all_stages")] public bool CompleteAllStages { get; set; }
    [JsonPropertyName("stage_to_complete")] public int StageToComplete { get; set; }
}

public record struct DistrictObjectiveRequirementPayload : IObjectiveRequirementsPayload
{
    [JsonPropertyName("district")] public string DistrictId { get; set; }
    [JsonPropertyName("city")] public string CityId { get; set; }
}

public record struct HeistObjectiveRequirements : IObjectiveRequirementsPayload
{
    [JsonPropertyName("city")] public string CityId { get; set; }
    [JsonPropertyName("district")] public string DistrictId { get; set; }
    [JsonPropertyName("heist")] public string HeistId { get; set; }
}

public record struct ItemObjectiveRequirementsPayload : IObjectiveRequirementsPayload
{
    [JsonPropertyName("item")] public string ItemId { get; set; }
}

public record struct ToolCraftingObjectiveRequirements : IObjectiveRequirementsPayload
{
    [JsonPropertyName("tool_id")] public string ToolId { get; set; }
}

public record struct VehicleObjectiveRequirementsPayload : IObjectiveRequirementsPayload
{
    [JsonPropertyName("vehicle")] public string VehicleId { get; set; }
}

public record struct VisitLevelObjectiveRequirementsPayload : IObjectiveRequirementsPayload
{
    /// <summary>
    /// Null when the key is missing, as a struct's default applies; check before looping.
    /// </summary>
    [JsonPropertyName("levels")] public string[] Levels { get; set; }
}
