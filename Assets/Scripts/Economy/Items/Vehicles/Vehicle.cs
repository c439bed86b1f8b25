using System.Numerics;
using Tarnwick.Economy.Items.Core;

namespace Tarnwick.Economy.Items.Vehicles;

// TODO: Driving and upgrades are missing.
/// <summary>The player's car, as it stands in a level.</summary>
public sealed class Vehicle : EquipableItem
{
    public void Teleport(Vector3 position, Quaternion rotation) => Transform.SetPose(position, rotation);
}
