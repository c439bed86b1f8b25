using System;
using System.Linq;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Recipes;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Interactions.Stations;

/// <summary>The job of one station. It outlives its level.</summary>
public sealed class StationEntity(StationId id, IRecipe[] recipes)
{
    public event Action? OnStarted;
    public event Action? OnClaimed;

    public StationId Id => id;

    public IRecipe[] Recipes => recipes;

    /// <summary>The timer of the job from its start until it is claimed, otherwise null.</summary>
    public Timer? Timer { get; private set; }

    /// <summary>What one run of the job's recipe yields.</summary>
    public Reward? Result { get; private set; }

    /// <summary>How many times the job runs its recipe.</summary>
    public int Amount { get; private set; }

    public bool InProgress => Timer is not null;

    public bool Finished => Timer is { Completed: true };

    public void Start(Timer timer, Reward result, int amount)
    {
        (Timer, Result, Amount) = (timer, result, amount);
        OnStarted.TryInvoke();
    }

    public void Claim()
    {
        (Timer, Result) = (null, null);
        OnClaimed.TryInvoke();
    }

    public ItemContainer[] GetRecipeOutputs() => [.. recipes.SelectMany(recipe => recipe.Output.Items)];
}
