/*
 * Builds the WorkshopEntity from the server's config: the recipes are resolved first, then each
 * configured level becomes an upgrade definition that picks its own recipes from them.
 */
using System.Linq;
using Tarnwick.Server.Workshops;
using Tarnwick.Utility.Extensions;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Workshops;

public sealed class WorkshopEntityFactory(WorkshopRecipeRepository recipeRepository, BusinessUpgradeRequirementMapper businessMapper, ItemMapper itemMapper)
{
    public WorkshopEntity Create(WorkshopConfig config)
    {
        var recipes = recipeRepository.Get(config.Recipes.Keys);
        // Index 0 is level 1, so a recipe with UnlockedAtLevel 2 goes to index 1, and one with 0
        // to no level.
        var upgrades = config.Levels.Select((level, index) => new WorkshopEntity.UpgradeDefinition(
            level.Experience.ToInt(),
            businessMapper.Map(config.UpgradeBusinessRequirements[index]),
            itemMapper.Map(level.Cost),
            level.Speed,
            level.MakeLimit.ToInt(),
            [.. recipes.Where(recipe => recipe.UnlockedAtLevel == index + 1)]));
        return new WorkshopEntity(config.MaxSize, [.. upgrades], recipes);
    }
}
