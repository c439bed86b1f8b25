/*
 * Defines goons as items and builds their entities. Create joins three sources: the record gives
 * the speciality, the definition's "pawn" property names the pawn record, and its numeric
 * properties become modifiers. These values are set once at creation, so the state of an owned
 * goon changes nothing here.
 */
using Corvane.Traits.Modifiers;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Pawns;
using Tarnwick.Server.Inventory;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Economy.Items.Goons;

/// <summary>A goon's speciality.</summary>
public sealed class Speciality : Asset, IIdentifiable
{
    /// <summary>
    /// The asset's name serves as the id, so renaming the asset changes it.
    /// </summary>
    public string Id => Name;
}

public sealed class GoonItemRecord : ItemRecord
{
    [Authored] public Speciality? Speciality { get; private set; }
}

/// <summary>A character that the player owns as an item.</summary>
public sealed class GoonItemEntity(ItemDescription about) : ItemEntity(about)
{
    public required PawnRecord Pawn { get; init; }
    public required Speciality? Speciality { get; init; }
    public required StatModifier[] Modifiers { get; init; }
}

public sealed class GoonItemRepository(
    InventorySystem inventorySystem, AssetManager assetManager, RarityMapper rarityMapper, ItemSetMapper itemSetMapper, ModifierMapper modifierMapper,
    ILogger logger)
    : DefinedItemRepository<GoonItemRecord, GoonItemEntity>(inventorySystem, assetManager, rarityMapper, itemSetMapper, logger)
{
    protected override string MissingRecord(string id) => $"Goon item record {id} was not found in asset database.";

    protected override GoonItemEntity? Create(GoonItemRecord record, InventoryItemPayload definition, ItemDescription about)
    {
        var pawnId = definition.StringProperties["pawn"];
        // The lookup can fail when the server names a pawn that this build lacks. Then the error
        // is logged and null is returned instead of a goon without a pawn.
        if (Database.TryGet<PawnRecord>(pawnId, out var pawn))
            return new(about) { Count = 1, Pawn = pawn, Speciality = record.Speciality,
                Modifiers = [.. modifierMapper.Map(definition.NumericProperties).Values] };
        Logger.Error($"Pawn record {pawnId} was not found in asset database.");
        return null;
    }

    /// <summary>
    /// Empty because pawn, speciality and modifiers are init-only and come from the record and
    /// definition.
    /// </summary>
    protected override void Patch(GoonItemEntity entity, InventoryItemPayload item) { }
}
