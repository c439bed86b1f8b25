using System;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Worlds;

/// <summary>Updates something on the map whenever the map opens, and lets it listen to events only while the map is open.</summary>
public sealed class WorldFollower : IDisposable
{
    private readonly World _world;
    private readonly Action? _onOpen;
    private readonly Action<Subscriptions>? _listen;
    private readonly Subscriptions _whileOpen = new();

    /// <param name="onOpen">Runs when the map starts to open, and at once if it has already.</param>
    /// <param name="listen">Runs when the map has opened. What it subscribes is removed when the map has closed.</param>
    public WorldFollower(World world, Action? onOpen = null, Action<Subscriptions>? listen = null)
    {
        (_world, _onOpen, _listen) = (world, onOpen, listen);
        if (world.State is WorldState.Opening or WorldState.Opened) onOpen?.Invoke();
        if (world.State is WorldState.Opened) Listen();
        world.OnOpen += onOpen;
        world.OnOpened += Listen;
        world.OnClosed += _whileOpen.Clear;
    }

    public void Dispose()
    {
        _whileOpen.Clear();
        _world.OnOpen -= _onOpen;
        _world.OnOpened -= Listen;
        _world.OnClosed -= _whileOpen.Clear;
    }

    private void Listen()
    {
        _whileOpen.Clear();
        _listen?.Invoke(_whileOpen);
    }
}
