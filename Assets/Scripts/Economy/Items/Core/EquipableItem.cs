using Engine;
using Tarnwick.Pawns;

namespace Tarnwick.Economy.Items.Core;

/// <summary>The object of an item that a pawn has on.</summary>
public class EquipableItem : Component
{
    public Pawn Pawn { get; private set; } = null!;
    public IEquipmentEntity Entity { get; private set; } = null!;

    public void Construct(Pawn pawn, IEquipmentEntity entity) => (Pawn, Entity) = (pawn, entity);

    public virtual void SetRendererLayer(int layer)
    {
        foreach (var renderer in Object.GetAllInChildren<Renderer>()) renderer.Object.Layer = layer;
    }
}
