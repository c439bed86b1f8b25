using System;
using Engine;
using Tarnwick.Core;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Interactions.PickupNodes;

/// <summary>A kind of pickup. Its name is "PickupNode_" and the id under which the server defines its reward.</summary>
public sealed class PickupNodeRecord : Asset, IIdentifiable
{
    public string Id => Name;
}

public sealed class PickupNodeEntity(PickupNodeId id, Reward reward)
{
    public event Action? OnPickedUp;

    public PickupNodeId Id => id;
    public Reward Reward => reward;
    public bool Collected { get; private set; }

    public void Pickup()
    {
        Collected = true;
        OnPickedUp.TryInvoke();
    }
}
