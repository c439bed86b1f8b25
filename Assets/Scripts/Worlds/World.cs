using System;
using Tarnwick.Worlds.Cities;

namespace Tarnwick.Worlds;

public enum WorldState
{
    Opening = 0,
    Opened = 1,
    Closing = 2,
    Closed = 3,
}

#pragma warning disable CS0067 // Nothing raises the events yet.

// TODO: The map's scene, districts and markers are missing.
/// <summary>The map of the city.</summary>
public sealed class World
{
    public event Action? OnOpen;
    public event Action? OnOpened;
    public event Action? OnClose;
    public event Action? OnClosed;

    public City ActiveCity => null!;

    public SelectionHandler SelectionHandler { get; } = new();

    public WorldState State { get; private set; } = WorldState.Closed;
}
