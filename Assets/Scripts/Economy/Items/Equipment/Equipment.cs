using Tarnwick.Economy.Items.Core;

namespace Tarnwick.Economy.Items.Equipment;

/// <summary>A worn piece of gear. It draws nothing itself, because its mesh is merged into the pawn's skin.</summary>
public sealed class Equipment : EquipableItem
{
    public override void SetRendererLayer(int layer) => Object.Layer = layer;
}
