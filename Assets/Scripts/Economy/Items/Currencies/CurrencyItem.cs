/*
 * Builds each currency's entity from its authored record and takes its count from the wallet. The
 * entity does not follow the wallet by itself: the balance is read when it is made and again on
 * Patch, while a repeated Get returns it unrefreshed. The item payloads passed in are ignored,
 * because the wallet is the source of the amount.
 */
using System.Collections.Generic;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Misc;
using Tarnwick.Server.Inventory;

namespace Tarnwick.Economy.Items.Currencies;

public sealed class CurrencyItemRecord : ItemRecord
{
    [Authored] public string Title { get; private set; } = "";

    [Authored] public string Description { get; private set; } = "";

    [Authored] public Rarity? Rarity { get; private set; }

    /// <summary>Played when a node of it is hit.</summary>
    [Authored] public string Sound { get; private set; } = "Wood";
}

public sealed class CurrencyItemEntity(ItemDescription about, string sound) : ItemEntity(about)
{
    public string Sound => sound;
}

/// <summary>The player's balances as items. The server has no definitions of them: all but the amount is authored.</summary>
public sealed class CurrencyItemRepository(EconomySystem economySystem, AssetManager assetManager, ILogger logger) : IItemRepository
{
    /// <summary>
    /// Fills the stack limit that defined kinds take from the server. Nothing here clamps a balance
    /// to it.
    /// </summary>
    private const int MaxStack = 999999999;

    private readonly Dictionary<string, IItemEntity> _values = [];

    public IReadOnlyDictionary<string, IItemEntity> Values => _values;

    public bool Holds(ItemRecord record) => record is CurrencyItemRecord;

    public IItemEntity? Get(ItemId id)
    {
        if (_values.TryGetValue(id, out var known)) return known;
        if (!assetManager.Database.TryGet<CurrencyItemRecord>(id.RecordId, out var record))
        {
            logger.Error($"Currency record {id.RecordId} was not found in asset database.");
            return null;
        }
        // The id is rebuilt from the record, so the entity carries no instance id.
        var about = new ItemDescription(new ItemId(record.Id), record.Title, record.Description, record.Sprite)
        {
            Rarity = record.Rarity,
            MaxStack = MaxStack,
            Sets = new Dictionary<string, ItemSetEntity>(),
        };
        var entity = new CurrencyItemEntity(about, record.Sound) { Count = Balance(record.Id) };
        _values.Add(id, entity);
        return entity;
    }

    public IItemEntity? Get(ItemId id, InventoryItemPayload item) => Get(id);

    /// <summary>
    /// The wallet must already hold the new balance when this runs, or the old amount is written
    /// again.
    /// </summary>
    public void Patch(IItemEntity entity, InventoryItemPayload item) => entity.Count = Balance(entity.Id.RecordId);

    /// <summary>
    /// A missing wallet or entry reads as 0, so an entity made before the wallet is there shows 0
    /// until its count is next set.
    /// </summary>
    private long Balance(string id) => economySystem.Wallet?.GetValueOrDefault(id) ?? 0;
}
