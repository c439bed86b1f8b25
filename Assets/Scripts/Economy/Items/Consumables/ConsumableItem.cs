/*
 * Turns a consumable's authored record and server definition into an entity that heals a pawn. The
 * base repository finds both sources, calls Create and keeps the entity under its id. The server's
 * numbers are stored as they come, and Use interprets them against the target's health at that
 * moment. Every consumable record yields a heal entity here, whatever its own class.
 */
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Combat;
using Tarnwick.Server.Inventory;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Economy.Items.Consumables;

public abstract class ConsumableItemRecord : ItemRecord;

public sealed class HealConsumableItemRecord : ConsumableItemRecord;

/// <summary>The server knows them by these numbers.</summary>
public enum ConsumptionType
{
    Flat = 0,
    PercentOfMissing = 1,
    PercentOfMax = 2,
}

/// <summary>An item that acts on a pawn. Using it does not change its count.</summary>
public interface IConsumableItemEntity : IItemEntity
{
    /// <summary>The item is used on the player whenever he gains it.</summary>
    bool AutoUse { get; }

    void Use(Pawn target);
}

public sealed class HealConsumableItemEntity(ItemDescription about, ConsumptionType consumptionType, float amount) : ItemEntity(about), IConsumableItemEntity
{
    public bool AutoUse => true;
    public ConsumptionType ConsumptionType => consumptionType;

    /// <summary>Health points, or a share such as 0.25 for the two percent types.</summary>
    public float Amount => amount;

    public void Use(Pawn target)
    {
        // A dead target ends the call before anything happens, so listeners get no update either.
        if (!target.Alive) return;
        var hp = target.Entity.Traits.Hp;
        // With a maximum of 200 and 120 points left, an amount of 0.25 heals 20 as a share of what
        // is missing and 50 as a share of the maximum.
        float? heal = consumptionType switch
        {
            ConsumptionType.Flat => amount,
            ConsumptionType.PercentOfMissing => (hp.Max - hp.Value) * amount,
            ConsumptionType.PercentOfMax => hp.Max * amount,
            _ => null,
        };
        // The cast in Create accepts any number, so a type without an enum member only shows up
        // here, as an error without healing.
        if (heal is null)
        {
            Log.Error($"Invalid consumption type specified for {Id.Value}");
            return;
        }
        // The cast drops the fraction, so 12.9 heals 12.
        target.Heal(new HealInfo((int)heal));
        RaiseUpdate();
    }
}

public sealed class ConsumableItemRepository(
    InventorySystem inventorySystem, AssetManager assetManager, RarityMapper rarityMapper, ItemSetMapper itemSetMapper, ILogger logger)
    : DefinedItemRepository<ConsumableItemRecord, HealConsumableItemEntity>(inventorySystem, assetManager, rarityMapper, itemSetMapper, logger)
{
    protected override string MissingRecord(string id) => $"Consumable item record {id} was not found in asset database.";

    /// <summary>
    /// The count of 1 holds for an item without server data; otherwise the base class patches in
    /// the server's count right after this returns.
    /// </summary>
    protected override HealConsumableItemEntity Create(ConsumableItemRecord record, InventoryItemPayload definition, ItemDescription about) =>
        new(about, (ConsumptionType)(int)definition.NumericProperties["consumption_type"], (float)definition.NumericProperties["amount"]) { Count = 1 };
}
