using Corvane.Traits;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Objectives;

namespace Tarnwick.Economy.Items.Vehicles;

public sealed class VehicleItemRecord : ItemRecord
{
    /// <summary>The vehicle as it stands in a level.</summary>
    [Authored(Required = true)] public AssetReference Template { get; private set; }

    /// <summary>The vehicle as screens show it.</summary>
    [Authored] public AssetReference VisualTemplate { get; private set; }

    /// <summary>The open trunk, shown at the end of a run.</summary>
    [Authored] public AssetReference TrunkTemplate { get; private set; }

    /// <summary>The vehicle is broken until this objective is complete. Without it, the vehicle is never broken.</summary>
    [Authored] public ObjectiveRecord? Repair { get; private set; }

    /// <summary>It needs the attributes "level" and "star-level" with their maximum stats.</summary>
    [Authored(Required = true)] public TraitRecord Traits { get; private set; } = null!;
}
