using System;
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using Tarnwick.Server.Inventory;

namespace GameServer.Features.Inventory;

/// <summary>What the player owns, apart from currencies.</summary>
internal sealed class Items(InventoryData data, ItemStats stats) : INewAccountHandler, IOwnershipSource
{
    public void OnAccountCreated(Call call)
    {
        foreach (var (id, amount) in data.Server.Start) Add(call, id, amount);
        call.State<InventoryState>().Untold.Clear();
    }

    public bool Owns(Call call, string kind, string id) => kind is ItemKinds.Tool or ItemKinds.Vehicle && Count(call, id) > 0;

    public bool Knows(string id) => data.Config.Items.ContainsKey(id);

    public InventoryItemPayload Definition(string id) =>
        data.Config.Items.TryGetValue(id, out var item) ? item : throw ServerError.BadInput($"There is no item {id}.");

    public OwnedItem? Find(Call call, string instanceId) => call.State<InventoryState>().Items.GetValueOrDefault(instanceId);

    public long Count(Call call, string id) => Definition(id).Stackable
        ? Find(call, id)?.Count ?? 0
        : call.State<InventoryState>().Items.Values.Count(item => item.Id == id);

    public void Add(Call call, string id, long amount)
    {
        var definition = Definition(id);
        if (amount < 0) throw ServerError.BadInput($"{amount} of {id} cannot be given.");
        if (!definition.Stackable)
        {
            for (var i = 0; i < amount; i++) AddInstance(call, New(definition));
            return;
        }
        var items = call.State<InventoryState>().Items;
        if (!items.TryGetValue(id, out var item)) items[id] = item = new OwnedItem { Id = id, Count = 0, OwnedAt = call.Now };
        item.Count = Math.Min(definition.MaxCount, item.Count + amount);
        Changed(call, id, id);
    }

    /// <summary>A fresh item of a kind that does not stack.</summary>
    public static OwnedItem New(InventoryItemPayload definition)
    {
        var item = new OwnedItem { Id = definition.Id };
        if (definition.Category is ItemKinds.Tool or ItemKinds.Vehicle) item.Numbers["level"] = 1;
        if (definition.Category == ItemKinds.Vehicle) item.Numbers["shards"] = 0;
        return item;
    }

    public static string NewInstanceId() => Guid.NewGuid().ToString("N");

    /// <summary>Adds an item and returns its instance id.</summary>
    public string AddInstance(Call call, OwnedItem item, string? instanceId = null)
    {
        instanceId ??= NewInstanceId();
        item.OwnedAt = call.Now;
        call.State<InventoryState>().Items.Add(instanceId, item);
        Changed(call, instanceId, item.Id);
        var properties = Definition(item.Id).NumericProperties;
        if (properties.GetValueOrDefault("auto-equip") != 0) call.State<EquipmentState>().Slots[(int)properties["equipment-slot"]] = instanceId;
        return instanceId;
    }

    /// <summary>Takes items that stack.</summary>
    public void Take(Call call, string id, long amount)
    {
        if (amount < 0 || !Definition(id).Stackable || Count(call, id) < amount) throw new Refusal($"There is not enough of {id}.");
        if (amount == 0) return;
        Find(call, id)!.Count -= amount;
        Changed(call, id, id);
    }

    public void RemoveInstance(Call call, string instanceId)
    {
        if (call.State<InventoryState>().Items.Remove(instanceId, out var item)) Changed(call, instanceId, item.Id);
    }

    /// <summary>Marks an item whose numbers were changed, so that the next reply tells it.</summary>
    public void Changed(Call call, string instanceId, string id)
    {
        var state = call.State<InventoryState>();
        if (state.Items.TryGetValue(instanceId, out var item)) item.UpdatedAt = call.Now;
        state.Untold[instanceId] = id;
    }

    /// <summary>Has the next reply tell these stacks again, for a client that repeats a report because it never got the first reply.</summary>
    public void Retell(Call call, IEnumerable<string>? ids)
    {
        var state = call.State<InventoryState>();
        foreach (var id in ids?.Where(state.Items.ContainsKey) ?? []) state.Untold[id] = id;
    }

    /// <summary>Everything owned. What a designer has taken out of the game stays in the player's state, but nobody sees it.</summary>
    public IEnumerable<KeyValuePair<string, OwnedItem>> Owned(Call call) => call.State<InventoryState>().Items.Where(item => Knows(item.Value.Id));

    /// <summary>
    /// The "inventory" of a reply: every item that changed since the last such reply. Changes of calls whose own reply
    /// has no room for items wait here for the next one.
    /// </summary>
    public Dictionary<string, InventoryItemPayload> TellChanges(Call call)
    {
        var state = call.State<InventoryState>();
        var changes = state.Untold.Where(u => Knows(u.Value)).ToDictionary(u => u.Key, u => Payload(call, u.Key, u.Value));
        state.Untold.Clear();
        return changes;
    }

    public InventoryItemPayload Payload(Call call, string key, string id) => Payload(key, Find(call, key) ?? new OwnedItem { Id = id, Count = 0 });

    public InventoryItemPayload Payload(string key, OwnedItem item)
    {
        var definition = Definition(item.Id);
        var itemStats = stats.Of(definition, item);
        return definition with
        {
            InstanceId = definition.Stackable ? "" : key,
            Count = item.Count,
            OwnedTimeSec = item.OwnedAt,
            UpdateTimeSec = item.UpdatedAt,
            Power = ItemStats.Power(definition, item, itemStats),
            Stats = itemStats,
            Attributes = item.Attributes,
            StringProperties = item.Texts,
            NumericProperties = item.Numbers,
        };
    }
}
