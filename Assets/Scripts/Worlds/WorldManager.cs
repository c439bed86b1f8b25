using System;
using System.Threading;
using System.Threading.Tasks;
using Engine;

namespace Tarnwick.Worlds;

#pragma warning disable CS0067 // Nothing raises the events yet.

// TODO: Opening and closing the map is missing.
/// <summary>Changes between a level and the map. The game has no map yet, so it stays closed.</summary>
public sealed class WorldManager
{
    public event Action? OnStartOpen;
    public event Action? OnOpenComplete;
    public event Action? OnStartClose;

    public World World { get; } = new();

    public bool Toggling => World.State is WorldState.Opening or WorldState.Closing;

    public Task OpenAsync(WorldManagerOpenRequest request, CancellationToken canceller)
    {
        request.OnHidden?.Invoke();
        request.OnFailure?.Invoke();
        return Task.CompletedTask;
    }

    public Task CloseAsync(CancellationToken canceller, VirtualCamera? initialCamera = null) => Task.CompletedTask;

    public void CloseImmediately() { }
}
