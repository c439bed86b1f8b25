/*
 * Holds the authored data from which ObjectiveRepository makes an entity.
 */
using Engine;

namespace Corvane.Objectives;

/// <summary>The game uses <c>Tarnwick.Objectives.ObjectiveRecord</c> instead.</summary>
[YieldsShortName]
public class ObjectiveRecord : Asset, IObjectiveRecord
{
    /// <summary>
    /// The repository searches the catalogue's own Records, so an objective that names a catalogue
    /// here must be listed there too, or Get throws.
    /// </summary>
    [Authored] internal ObjectiveCatalogueRecord? catalogue;

    [Authored(Required = true)] public string Id { get; internal set; } = "";
    [Authored] public string Title { get; internal set; } = "";
    [Authored] public AssetReference Sprite { get; internal set; }
    [Authored(Required = true)] public int MaxProgress { get; internal set; }

    /// <summary>Null for an objective outside any catalogue.</summary>
    public string? CatalogueId => catalogue?.Id;
}
