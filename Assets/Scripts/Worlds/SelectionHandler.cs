using System;
using Tarnwick.Worlds.Districts.Args;

namespace Tarnwick.Worlds;

#pragma warning disable CS0067 // Nothing raises the event yet.

// TODO: Nothing on the map can be selected yet.
public sealed class SelectionHandler
{
    public event Action<DistrictSelectionArgs>? OnSelectedDistrictChange;
}
