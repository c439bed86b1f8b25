using Tarnwick.Economy.Items.Core;

namespace Tarnwick.Economy.Items.Vehicles;

public sealed class VehicleItemRecord : ItemRecord;
