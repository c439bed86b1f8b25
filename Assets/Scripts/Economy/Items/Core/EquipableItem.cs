using Engine;
using Tarnwick.Pawns;

namespace Tarnwick.Economy.Items.Core;

/// <summary>The scene object of an item that a pawn has on.</summary>
public abstract class EquipableItem : Component
{
    public Pawn Pawn { get; private set; } = null!;
    public IEquipmentEntity Entity { get; private set; } = null!;

    public void Construct(Pawn pawn, IEquipmentEntity entity) => (Pawn, Entity) = (pawn, entity);

    public virtual void OnEquipped() { }

    public virtual void OnUnequipped() { }

    public abstract void SetRendererLayer(int layer);
}
