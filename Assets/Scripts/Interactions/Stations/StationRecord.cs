using System.Collections.Generic;
using Engine;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Recipes;

namespace Tarnwick.Interactions.Stations;

public enum StationStrategyType
{
    Workshop = 0,
    ToolUpgrade = 1,
}

/// <summary>A kind of station.</summary>
public sealed class StationRecord : Asset, IIdentifiable
{
    [Authored(Required = true)] public string Id { get; private set; } = "";

    /// <summary>What a workshop station makes. A tool bench needs none.</summary>
    [Authored] public List<RecipeItemRecord> Recipes { get; private set; } = [];
}
