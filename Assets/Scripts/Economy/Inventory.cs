using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Breadcrumbs;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Server.Energies;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Economy;

/// <summary>Tells what the player can afford, and pays. All look-ups go by record id and ignore the instance.</summary>
public sealed class Inventory : Component
{
    private InventoryRepository _repository = null!;
    private BreadcrumbService _breadcrumbs = null!;

    /// <summary>Raised once. A listener that may come late checks <see cref="Loaded"/> first.</summary>
    public event Action? OnLoaded;

    public InventoryEntity Entity { get; private set; } = null!;
    public bool Loaded { get; private set; }

    public void Construct(InventoryRepository repository, BreadcrumbService breadcrumbs) =>
        (_repository, _breadcrumbs, Entity) = (repository, breadcrumbs, repository.Get());

    public IItemEntity? Get(ItemContainer container) => container.ItemId is { } id ? Entity.Find(id.RecordId) : null;

    public bool TryGet(ItemContainer container, [NotNullWhen(true)] out IItemEntity? entity) => (entity = Get(container)) is not null;

    public long GetCount(ItemContainer container) => Get(container)?.Count ?? 0;

    /// <summary>False for an item that the player never had, even when the amount is 0.</summary>
    public bool Enough(ItemContainer container, int multiplier = 1) => Get(container)?.Count >= (long)multiplier * container.Amount;

    /// <summary>The lines of a cost that can't be paid.</summary>
    public IEnumerable<ItemContainer> Missing(IEnumerable<ItemContainer> cost) => cost.Where(line => !Enough(line));

    /// <summary>Lines that name the same item are added up.</summary>
    public bool Enough(IEnumerable<ItemContainer> cost) => cost.GroupBy(Get).All(lines => lines.Key?.Count >= lines.Sum(line => (long)line.Amount));

    /// <summary>Tells how many times the amount can be paid.</summary>
    public long Available(ItemContainer container) => container.Amount == 0 ? 0 : GetCount(container) / container.Amount;

    /// <summary>Lowers the count until the server next names the item. Use <see cref="PayAsync"/> when a call may still fail.</summary>
    public void Remove(ItemContainer container)
    {
        if (Get(container) is ItemEntity item) Shift(item, -container.Amount);
    }

    public void Remove(IEnumerable<ItemContainer> cost)
    {
        foreach (var line in cost) Remove(line);
    }

    /// <summary>
    /// Takes a cost at once, so that counters drop at the press, and then makes the server call that really pays it.
    /// When the call fails, the cost is put back and the failure is thrown on. The cost may include energies.
    /// </summary>
    public async Task<T> PayAsync<T>(IEnumerable<ItemContainer> cost, Func<Task<T>> call)
    {
        var taken = new List<(ItemEntity Item, int Amount, int Revision)>();
        foreach (var line in cost)
        {
            if ((line.Item as EnergyEntity ?? Get(line)) is not ItemEntity item) continue;
            taken.Add((item, line.Amount, item.CountRevision));
            Shift(item, -line.Amount);
        }
        try
        {
            return await call();
        }
        catch
        {
            // A count that the server has sent meanwhile never had this cost taken off.
            foreach (var (item, amount, revision) in taken)
                if (item.CountRevision == revision) Shift(item, amount);
            // The server may have acted although its reply was lost, or refused because our counts were stale.
            _repository.Resync();
            throw;
        }
    }

    /// <inheritdoc cref="PayAsync{T}"/>
    public Task PayAsync(IEnumerable<ItemContainer> cost, Func<Task> call) => PayAsync(cost, async () =>
    {
        await call();
        return true;
    });

    protected override void Starting()
    {
        Loaded = true;
        OnLoaded.TryInvoke();
    }

    private void Shift(ItemEntity item, long amount)
    {
        item.ShiftCount(amount);
        if (item is EnergyEntity) return;
        Entity.Update(item);
        if (item.Count < 1) _breadcrumbs.Dismiss($"{BreadcrumbService.INVENTORY_RESOURCES}.{item.Id.RecordId}");
    }
}
