/*
 * Instantiates an equipment template under a parent that depends on the entity's kind, with pawn
 * and entity bound for that one object.
 */
using Engine;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Equipments;

namespace Tarnwick.Economy.Items.Core;

public readonly record struct ItemCreateRequest(Pawn Pawn, IEquipmentEntity Entity, EquipableItem Template);

/// <summary>Creates the scene object of an item for a pawn. The pawn must have its skin.</summary>
public sealed class ItemFactory(Container container)
{
    public T Create<T>(ItemCreateRequest request) where T : EquipableItem
    {
        var (pawn, entity, template) = request;
        // A vehicle becomes a sibling of its pawn instead of a child, so it does not inherit the
        // pawn's transform.
        var parent = entity switch
        {
            ToolItemEntity => pawn.SkinHandler.Skin!.GetEquipmentPoint(PawnEquipmentSlot.MainHand),
            VehicleItemEntity => pawn.Transform.Parent,
            _ => pawn.Transform,
        };
        // Binding in a child container keeps this pawn and entity out of the shared one.
        var own = container.Child();
        own.Bind<Pawn>().Given(pawn);
        own.Bind<IEquipmentEntity>().Given(entity);
        return (T)own.Instantiate(template, parent);
    }
}
