using System;

namespace Tarnwick.Workshops;

#pragma warning disable CS0067 // Nothing raises the events yet.

// TODO: Crafting, claiming and upgrading are missing, and the service isn't bound.
public sealed class WorkshopService
{
    private readonly WorkshopEntity _workshop = new();

    public WorkshopEntity Get() => _workshop;
}

// TODO: The workshop has no state yet.
public sealed class WorkshopEntity
{
    public event Action<WorkshopWorkspaceEntity>? OnStarted;
    public event Action<WorkshopWorkspaceEntity>? OnCompleted;
    public event Action<WorkshopWorkspaceEntity>? OnClaim;
    public event Action? OnUpgraded;
}

// TODO: A workspace has no state yet.
public sealed class WorkshopWorkspaceEntity;
