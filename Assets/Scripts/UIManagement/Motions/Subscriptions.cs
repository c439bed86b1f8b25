using System;
using System.Collections.Generic;
using Corvane.Tickwell;
using Engine;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;

namespace Tarnwick.UIManagement.Motions;

/// <summary>
/// Holds the event handlers that a view has added, so that one call removes them all. They are also removed when the
/// owner is destroyed. Every screen and popup has one as <c>WhileOpen</c>.
/// </summary>
public sealed class Subscriptions
{
    private readonly List<Action> _removers = [];

    /// <summary>Without an owner, the handlers stay until <see cref="Clear"/> is called.</summary>
    public Subscriptions() { }

    public Subscriptions(Component owner) => owner.Lifetime.Register(Clear);

    /// <summary>Runs <paramref name="subscribe"/> now and <paramref name="unsubscribe"/> on the next <see cref="Clear"/>.</summary>
    public void Add(Action subscribe, Action unsubscribe)
    {
        subscribe();
        _removers.Add(unsubscribe);
    }

    public void Add(AuthoredEvent source, Action handler) => Add(() => source.Add(handler), () => source.Remove(handler));

    /// <summary>Calls the handler whenever the connection or the trusted time is lost or comes back.</summary>
    public void AddConnection(ISatellite satellite, Action handler)
    {
        Add(() => satellite.OnConnected += handler, () => satellite.OnConnected -= handler);
        Add(() => satellite.OnDisconnected += handler, () => satellite.OnDisconnected -= handler);
        Add(() => satellite.OnAvailable += handler, () => satellite.OnAvailable -= handler);
        Add(() => satellite.OnUnavailable += handler, () => satellite.OnUnavailable -= handler);
    }

    /// <summary>Calls the handler whenever an item enters the inventory, changes or leaves it.</summary>
    public void AddInventory(Inventory inventory, Action handler)
    {
        var items = inventory.Entity;
        Action<IItemEntity> changed = _ => handler();
        Add(() => items.OnAdded += changed, () => items.OnAdded -= changed);
        Add(() => items.OnUpdated += changed, () => items.OnUpdated -= changed);
        Add(() => items.OnRemoved += changed, () => items.OnRemoved -= changed);
    }

    public void AddEverySecond(ITicker ticker, Action handler) => Add(() => ticker.OnFullTick += handler, () => ticker.OnFullTick -= handler);

    public void Clear()
    {
        foreach (var remove in _removers) remove();
        _removers.Clear();
    }
}
