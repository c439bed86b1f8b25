/*
 * Carries the equipment calls as JSON, both ways.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace Tarnwick.Server.Equipments;

/// <summary>
/// Slot never reaches the wire. EquipmentSystem uses it as the key once the server has agreed, so
/// set it: left out, it counts as slot 0.
/// </summary>
public record struct EquipmentEquipRequestPayload
{
    /// <summary>The server knows the slot from the item.</summary>
    [JsonIgnore] public int Slot { get; set; }
    [JsonPropertyName("item_instance_id")] public required string InstanceId { get; set; }
}

public record struct EquipmentClearSlotRequestPayload
{
    [JsonPropertyName("slot")] public required int Slot { get; set; }
}

public record struct EquipmentResponsePayload
{
    /// <summary>Instance id by slot.</summary>
    [JsonPropertyName("equipment")] public Dictionary<int, string>? Equipment { get; set; }
}
