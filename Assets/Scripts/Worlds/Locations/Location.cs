using System;
using Engine;

namespace Tarnwick.Worlds.Locations;

#pragma warning disable CS0067 // Nothing raises the event yet.

// TODO: A location has no entity and no marker yet.
public class Location : Component
{
    public event Action? OnClaim;
}
