/*
 * Builds recipe entities from the server's config when they are first asked for, and returns the
 * same instance for an id from then on. Recipes have no equality of their own, so sets and lookups
 * compare them by reference; an entity made elsewhere for the same id would not match.
 */
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Recipes;
using Tarnwick.Server.Workshops;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Workshops;

/// <summary>A recipe of the workshop. Input, output, duration and experience are those of one unit.</summary>
public sealed class WorkshopRecipeEntity : IRecipe
{
    public required string Id { get; init; }

    public required string Category { get; init; }

    /// <summary>The workshop level that makes it available, or 0 if it needs a blueprint.</summary>
    public int UnlockedAtLevel { get; init; }

    public bool UnlockedByLevel => UnlockedAtLevel != 0;

    public required ItemContainer[] Input { get; init; }

    public required Reward Output { get; init; }

    /// <summary>The item that views show for this recipe.</summary>
    public IItemEntity Product => Output.Items[0].Item!;

    public int Duration { get; init; }

    public int Experience { get; init; }
}

public sealed class WorkshopRecipeRepository(WorkshopSystem system, ILogger logger, ItemMapper itemMapper, RewardMapper rewardMapper)
{
    private readonly Dictionary<string, WorkshopRecipeEntity> _recipes = [];

    public WorkshopRecipeEntity? Get(string id)
    {
        if (_recipes.TryGetValue(id, out var known)) return known;

        // The config must be loaded by now. Nothing is cached for an unknown id, so each request
        // for it logs again.
        if (!system.Config!.Recipes.TryGetValue(id, out var recipe))
        {
            logger.Error($"Recipe {id} was not found in server codex. It belongs in workshop.json.");
            return null;
        }

        // A cached entity keeps the values of the config that it was built from.
        return _recipes[id] = new WorkshopRecipeEntity
        {
            Id = id,
            Category = recipe.Category,
            UnlockedAtLevel = recipe.Level,
            Input = itemMapper.Map(recipe.Input),
            Output = rewardMapper.Map(recipe.Output),
            Duration = recipe.Duration,
            Experience = recipe.Experience,
        };
    }

    /// <summary>
    /// Unknown ids give null and are dropped by OfType, so the set can be smaller than the list.
    /// </summary>
    public HashSet<WorkshopRecipeEntity> Get(IEnumerable<string> ids) => [.. ids.Select(Get).OfType<WorkshopRecipeEntity>()];
}
