using System.Collections.Generic;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Misc;

namespace Tarnwick.Economy.Items.Equipment;

/// <summary>A piece of gear. Its meshes must be built on the people's skeleton.</summary>
public sealed class EquipmentItemRecord : ItemRecord
{
    [Authored] public AssetReference Template { get; private set; } = "Templates/Items/Equipment";

    /// <summary>Merged into the skin of the pawn that wears the piece.</summary>
    [Authored] public Mesh? Mesh { get; private set; }

    /// <summary>Worn by the figures in dialogues. They wear <see cref="Mesh"/> when it is not set.</summary>
    [Authored] public Mesh? DialogMesh { get; private set; }

    /// <summary>A rarity that is listed here has its own picture and mesh.</summary>
    [Authored] public List<EquipmentLook> Looks { get; private set; } = [];
}

[Authored]
public sealed class EquipmentLook
{
    public Rarity? Rarity { get; set; }
    public AssetReference Sprite { get; set; }
    public Mesh? Mesh { get; set; }
}
