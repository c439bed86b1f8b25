using System;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Recipes;
using Tarnwick.Interactions.Stations.Strategies;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Workshops;

public enum WorkshopWorkspaceState
{
    Default = 0,
    Unlocked = 1,
    Locked = 2,
}

public sealed record WorkshopMakeRequest(WorkshopRecipeEntity Recipe, int Amount) : IStationMakeRequest
{
    IRecipe IStationMakeRequest.Recipe => Recipe;
}

/// <summary>One crafting slot of the workshop.</summary>
public sealed class WorkshopWorkspaceEntity(int id)
{
    public event Action<WorkshopWorkspaceEntity>? OnStarted;
    public event Action<WorkshopWorkspaceEntity>? OnCompleted;

    /// <summary>The job is being claimed, and can still be read.</summary>
    public event Action<WorkshopWorkspaceEntity>? OnClaim;

    /// <summary>The job is gone.</summary>
    public event Action? OnClaimed;

    public event Action? OnStateChanged;

    /// <summary>The index of the slot.</summary>
    public int Id => id;

    public WorkshopWorkspaceState State
    {
        get;
        set
        {
            field = value;
            OnStateChanged.TryInvoke();
        }
    }

    public WorkshopRecipeEntity? Recipe { get; private set; }

    public int Amount { get; private set; }

    public Reward? Result => Recipe?.Output;

    public Timer? Timer { get; private set; }

    public bool Active => Timer is not null;

    public bool Completed => Timer is { Completed: true };

    /// <summary>The experience that claiming the job gives.</summary>
    public int Experience => (Recipe?.Experience ?? 0) * Amount;

    /// <summary>True while a request for this slot waits for the server.</summary>
    internal bool Reserved { get; set; }

    public void Start(WorkshopMakeRequest request, Timer timer)
    {
        if (timer == Timer) return;

        Timer?.OnCompleted -= RaiseCompleted;
        (Recipe, Amount, Timer) = (request.Recipe, request.Amount, timer);
        timer.OnCompleted += RaiseCompleted;
        OnStarted.TryInvoke(this);
    }

    public void Claim()
    {
        OnClaim.TryInvoke(this);
        Clear();
    }

    /// <summary>Drops the job without earning its experience.</summary>
    public void Clear()
    {
        Timer?.OnCompleted -= RaiseCompleted;
        (Recipe, Amount, Timer) = (null, 0, null);
        OnClaimed.TryInvoke();
    }

    private void RaiseCompleted() => OnCompleted.TryInvoke(this);
}
