using System.Collections.Generic;
using System.Text.Json.Serialization;
using Tarnwick.Server.Payloads;

namespace Tarnwick.Server.Objectives;

public sealed class ObjectiveConfig
{
    /// <summary>Catalogues by collection, then by catalogue id. A collection is a level.</summary>
    [JsonPropertyName("collections")]
    public IReadOnlyDictionary<string, IReadOnlyDictionary<string, ObjectiveCatalogueDefinition>> Collections { get; set; } =
        new Dictionary<string, IReadOnlyDictionary<string, ObjectiveCatalogueDefinition>>();
}

public sealed class ObjectiveCatalogueDefinition
{
    /// <summary>Starts over once all its objectives are claimed.</summary>
    [JsonPropertyName("repeatable")] public bool Repeatable { get; set; }
    [JsonPropertyName("objectives")] public ObjectiveDefinition[] Objectives { get; set; } = [];
}

/// <summary>An objective; its type decides what its requirements hold.</summary>
[JsonConverter(typeof(ObjectivesRequirementConverter))]
public sealed class ObjectiveDefinition
{
    public string Id { get; set; } = "";
    public string Type { get; set; } = "";
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
    public int MaxProgress { get; set; }
    public IObjectiveRequirementsPayload? Requirements { get; set; }
    public RewardPayload Reward { get; set; }
}
