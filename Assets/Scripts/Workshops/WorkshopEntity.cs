/*
 * Holds the workshop's state and raises events as it changes. Patch copies in what the server
 * reports, while Upgrade and Unlock apply a single step locally. The events of the workspaces are
 * passed on, so a listener subscribes here once for all slots. Level selects CurrentUpgrade, from
 * which the experience cap, the crafting limit and the speed follow, so Level has to be set before
 * Experience.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Businesses;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Workshops;

/// <summary>
/// A null field leaves the entity's present value alone.
/// </summary>
public readonly record struct WorkshopPatch(
    bool? Unlocked = null, int? InitialWorkspaces = null, int? Level = null, int? Experience = null, HashSet<WorkshopRecipeEntity>? AvailableRecipes = null);

/// <summary>The player's one workshop: its level, recipes and crafting slots.</summary>
public sealed class WorkshopEntity
{
    /// <summary>
    /// GetAvailableWorkspace offers only slots 0 to 2 for new crafts. Later slots can still show a
    /// craft that the server lists.
    /// </summary>
    public const int AVAILABLE_RESOURCE_WORKSPACES = 3;

    public WorkshopEntity(int size, UpgradeDefinition[] upgrades, HashSet<WorkshopRecipeEntity> recipes)
    {
        (Upgrades, Recipes) = (upgrades, recipes);
        Workspaces = [.. Enumerable.Range(0, size).Select(slot => new WorkshopWorkspaceEntity(slot))];
        foreach (var workspace in Workspaces)
        {
            // The lambda reads the event when it is raised, so listeners that subscribe after
            // construction are reached too.
            workspace.OnStarted += started => OnStarted.TryInvoke(started);
            workspace.OnCompleted += completed => OnCompleted.TryInvoke(completed);
            workspace.OnClaim += Earn;
            workspace.OnClaimed += () => OnClaimed.TryInvoke();
        }
    }

    public event Action? OnUnlocked;
    public event Action? OnExperienceChanged;
    public event Action? OnUpgraded;
    public event Action? OnRecipesUpdated;
    public event Action<WorkshopWorkspaceEntity>? OnStarted;
    public event Action<WorkshopWorkspaceEntity>? OnCompleted;
    public event Action<WorkshopWorkspaceEntity>? OnClaim;
    public event Action? OnClaimed;

    public string Id => "Workshop";

    public bool Unlocked { get; private set; }

    public WorkshopWorkspaceEntity[] Workspaces { get; }

    /// <summary>One entry for each level, starting with level 1.</summary>
    public UpgradeDefinition[] Upgrades { get; }

    public HashSet<WorkshopRecipeEntity> Recipes { get; }

    public HashSet<WorkshopRecipeEntity> AvailableRecipes { get; private set; } = [];

    public int Level { get; private set; } = 1;

    /// <summary>The experience earned at this level. It stops at what the level requires.</summary>
    public int Experience
    {
        get;
        private set
        {
            // With 90 of 100 earned, a claim worth 25 gives 100, and the other 15 are lost.
            field = Math.Min(value, RequiredExperience);
            OnExperienceChanged.TryInvoke();
        }
    }

    public UpgradeDefinition CurrentUpgrade => Upgrades[Level - 1];

    /// <summary>
    /// Level counts from 1, so as an index it points at the entry after the current one. At the
    /// last level that is past the end and gives null.
    /// </summary>
    public UpgradeDefinition? NextUpgrade => Upgrades.ElementAtOrDefault(Level);

    public int RequiredExperience => CurrentUpgrade.RequiredExperience;

    public int CraftingLimit => CurrentUpgrade.CraftingLimit;

    /// <summary>
    /// The setter caps Experience, so equality means that the level is full.
    /// </summary>
    public bool UpgradeAvailable => Experience == RequiredExperience && NextUpgrade is not null;

    public IEnumerable<WorkshopWorkspaceEntity> UnlockedWorkspaces => Workspaces.Where(workspace => workspace.State == WorkshopWorkspaceState.Unlocked);

    public IEnumerable<WorkshopWorkspaceEntity> ActiveWorkspaces => Workspaces.Where(workspace => workspace.Active);

    /// <summary>The experience that the running crafts will bring.</summary>
    public int CraftingExperience => Workspaces.Sum(workspace => workspace.Experience);

    /// <summary>
    /// Recipe isn't null here, because a workspace sets and clears it together with the timer that
    /// makes it active.
    /// </summary>
    public IEnumerable<WorkshopRecipeEntity> RecipesCrafting => ActiveWorkspaces.Select(workspace => workspace.Recipe!).Distinct();

    public IEnumerable<WorkshopRecipeEntity> LockedRecipes => Recipes.Except(AvailableRecipes);

    public void Patch(WorkshopPatch patch)
    {
        // The level only rises here if the reply to an upgrade was lost.
        var upgraded = Unlocked && patch.Level > Level;
        // The check above had to read the old values: a first patch that takes a locked workshop
        // from level 1 to 4 doesn't count as an upgrade.
        Unlocked = patch.Unlocked ?? Unlocked;
        // With a size of 2, slots 0 and 1 are unlocked and the others locked.
        if (patch.InitialWorkspaces is { } size)
            foreach (var workspace in Workspaces) workspace.State = workspace.Id < size ? WorkshopWorkspaceState.Unlocked : WorkshopWorkspaceState.Locked;
        // The clamp keeps CurrentUpgrade within the array. This comes before Experience, whose cap
        // would otherwise be that of the old level.
        Level = Math.Clamp(patch.Level ?? Level, 1, Upgrades.Length);
        if (patch.Experience is { } experience) Experience = experience;
        // The set is taken over, not copied, and Upgrade later adds to it.
        AvailableRecipes = patch.AvailableRecipes ?? AvailableRecipes;
        OnRecipesUpdated.TryInvoke();
        // Raised last, so that listeners find the new level, experience and recipes in place.
        if (upgraded) OnUpgraded.TryInvoke();
    }

    public void Upgrade()
    {
        // Needs a NextUpgrade. The level rises first, because the experience cap and the recipes
        // added below are read from the level just reached.
        Level++;
        Experience = 0;
        AvailableRecipes.UnionWith(CurrentUpgrade.Recipes);
        OnUpgraded.TryInvoke();
    }

    public void Unlock()
    {
        Unlocked = true;
        OnUnlocked.TryInvoke();
    }

    /// <summary>Returns the seconds that a batch takes at the current level.</summary>
    public int GetRecipeDuration(WorkshopRecipeEntity recipe, int amount) => (int)(amount * recipe.Duration / CurrentUpgrade.CraftingSpeed);

    /// <summary>Returns the first slot that is free, or null.</summary>
    public WorkshopWorkspaceEntity? GetAvailableWorkspace() => Workspaces.Take(AVAILABLE_RESOURCE_WORKSPACES)
        .FirstOrDefault(workspace => workspace is { Active: false, Reserved: false, State: not WorkshopWorkspaceState.Locked });

    /// <summary>
    /// Runs while the workspace still holds its job, since Claim raises OnClaim before it clears
    /// the slot. A slot that is cleared without a claim never gets here and earns nothing.
    /// </summary>
    private void Earn(WorkshopWorkspaceEntity workspace)
    {
        Experience += workspace.Experience;
        OnClaim.TryInvoke(workspace);
    }

    /// <summary>One level. Its experience, businesses and cost are what it takes to reach the next one; its recipes come with reaching it.</summary>
    public sealed record UpgradeDefinition(
        int RequiredExperience,
        BusinessUpgradeBusinessRequirement[] RequiredBusinesses,
        ItemContainer[] Cost,
        float CraftingSpeed,
        int CraftingLimit,
        HashSet<WorkshopRecipeEntity> Recipes);
}
