using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Currencies;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Economy;

/// <summary>Everything that the player owns. Views follow its three events.</summary>
public sealed class InventoryEntity
{
    private readonly OrderedDictionary<string, IItemEntity> _items = [];
    private readonly Dictionary<string, CurrencyItemEntity> _currencies = [];

    public event Action<IItemEntity>? OnAdded;

    /// <summary>Raised whenever the server names an item or a cost is taken, even if the count stays the same.</summary>
    public event Action<IItemEntity>? OnUpdated;

    /// <summary>Raised with how many more of the item the server names than before.</summary>
    public event Action<IItemEntity, long>? OnGained;

    /// <summary>Raised for pieces that were burned. Items that stack stay, with a count of 0.</summary>
    public event Action<IItemEntity>? OnRemoved;

    public IReadOnlyList<IItemEntity> Items => _items.Values;
    public IReadOnlyCollection<CurrencyItemEntity> Currencies => _currencies.Values;
    public IEnumerable<IItemEntity> Values => Items.Concat(Currencies);

    public bool TryGetItem(string id, [NotNullWhen(true)] out IItemEntity? entity) => _items.TryGetValue(id, out entity);

    public bool TryGetCurrency(string id, [NotNullWhen(true)] out CurrencyItemEntity? entity) => _currencies.TryGetValue(id, out entity);

    /// <summary>Finds the stack, the currency or the first owned instance of a record.</summary>
    public IItemEntity? Find(string recordId)
    {
        if (_items.TryGetValue(recordId, out var stack)) return stack;
        if (_currencies.TryGetValue(recordId, out var currency)) return currency;
        foreach (var item in _items.Values)
            if (item.Id.RecordId == recordId) return item;
        return null;
    }

    /// <summary>True when the player owns anything of the entity's record.</summary>
    public bool Contains(IItemEntity entity) => Find(entity.Id.RecordId) is not null;

    public void Add(IItemEntity entity)
    {
        if (entity is CurrencyItemEntity currency) _currencies.Add(entity.Id, currency);
        else _items.Add(entity.Id, entity);
        OnAdded.TryInvoke(entity);
    }

    public void Remove(IItemEntity entity)
    {
        if (_items.Remove(entity.Id)) OnRemoved.TryInvoke(entity);
    }

    public void Update(IItemEntity entity) => OnUpdated.TryInvoke(entity);

    public void Gain(IItemEntity entity, long amount) => OnGained.TryInvoke(entity, amount);
}
