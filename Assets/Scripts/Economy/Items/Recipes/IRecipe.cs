using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;

namespace Tarnwick.Economy.Items.Recipes;

/// <summary>Turns items into a reward after a time.</summary>
public interface IRecipe
{
    string Id { get; }
    ItemContainer[] Input { get; }
    Reward Output { get; }

    /// <summary>In seconds.</summary>
    int Duration { get; }
}

public sealed record RecipeEntity(string Id, ItemContainer[] Input, Reward Output, int Duration) : IRecipe;
