using Engine;

namespace Corvane.Objectives;

/// <summary>Objectives that are met one after the other. The game gets its catalogues from the server instead.</summary>
public class ObjectiveCatalogueRecord : Asset, IObjectiveCatalogueRecord<ObjectiveRecord>
{
    [Authored(Required = true)] public string Id { get; internal set; } = "";
    [Authored] public ObjectiveRecord[] Records { get; internal set; } = [];
}
