using System.Collections.Generic;

namespace Tarnwick.Server.Equipments;

/// <summary>What the player has on, as the server knows it.</summary>
public sealed class EquipmentSystem
{
    /// <summary>Instance ids by slot; none until the server has told.</summary>
    public IReadOnlyDictionary<int, string>? Equipment { get; internal set; }
}
