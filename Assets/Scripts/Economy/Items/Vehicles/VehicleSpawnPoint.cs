using Engine;

namespace Tarnwick.Economy.Items.Vehicles;

/// <summary>Where one kind of vehicle parks in a level.</summary>
public sealed class VehicleSpawnPoint
{
    [Authored(Required = true)] public VehicleItemRecord VehicleRecord { get; private set; } = null!;
    [Authored] public Transform? SpawnPoint { get; private set; }
}
