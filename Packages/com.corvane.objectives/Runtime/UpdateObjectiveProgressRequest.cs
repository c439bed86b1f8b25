using Engine;

namespace Corvane.Objectives;

/// <summary>An objective and the progress to add to it.</summary>
public struct UpdateObjectiveProgressRequest
{
    [Authored(Required = true)] internal ObjectiveRecord record;

    [Authored] public int Progress { get; internal set; }
    public readonly string Id => record.Id;
    public readonly string? CatalogueId => record.CatalogueId;
}
