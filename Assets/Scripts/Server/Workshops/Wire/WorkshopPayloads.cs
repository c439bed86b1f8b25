/*
 * Describes the player's workshop and the rules it runs by, as read from JSON. WorkshopPayload is
 * the changing state, with its slots; WorkshopConfig holds the levels and the recipes.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Tarnwick.Server.Payloads;

namespace Tarnwick.Server.Workshops;

/// <summary>
/// WorkshopSystem compares this with its default value to detect a missing workshop. Slots and
/// AvailableRecipes are normally compared by reference, so an empty slots object already makes it
/// differ from the default.
/// </summary>
public record struct WorkshopPayload
{
    [JsonPropertyName("level")] public int Level { get; set; }
    [JsonPropertyName("experience")] public long Experience { get; set; }
    /// <summary>
    /// The JSON object's names are parsed as integers, so "2" becomes key 2. In a default workshop
    /// this is null, not empty, and so is AvailableRecipes.
    /// </summary>
    [JsonPropertyName("slots")] public IReadOnlyDictionary<int, Slot> Slots { get; set; }
    [JsonPropertyName("size")] public int Size { get; set; }
    [JsonPropertyName("available_recipes")] public string[] AvailableRecipes { get; set; }

    public record struct Slot
    {
        [JsonPropertyName("recipe")] public string Recipe { get; set; }
        [JsonPropertyName("amount")] public long Amount { get; set; }
        [JsonPropertyName("timer_ref_id")] public string TimerId { get; set; }
    }
}

public sealed class WorkshopConfig
{
    [JsonPropertyName("initial_size")] public int InitialSize { get; set; }
    [JsonPropertyName("max_size")] public int MaxSize { get; set; }
    /// <summary>
    /// The empty initial values here and below stay when the JSON lacks the property, so readers
    /// then find an empty collection and not null.
    /// </summary>
    [JsonPropertyName("levels")] public Level[] Levels { get; set; } = [];

    /// <summary>For each entry of <see cref="Levels"/>, the business levels that are needed to leave it.</summary>
    [JsonPropertyName("upgrade_business_requirements")] public IReadOnlyDictionary<string, int>[] UpgradeBusinessRequirements { get; set; } = [];

    /// <summary>
    /// RecipePayload has no id of its own, so the key is what identifies a recipe.
    /// </summary>
    [JsonPropertyName("recipes")] public IReadOnlyDictionary<string, RecipePayload> Recipes { get; set; } = new Dictionary<string, RecipePayload>();

    /// <summary>One level. Its experience and cost are what it takes to reach the next one.</summary>
    public record struct Level
    {
        [JsonPropertyName("experience")] public long Experience { get; set; }
        [JsonPropertyName("speed")] public float Speed { get; set; }
        [JsonPropertyName("cost")] public ResourcesPayload Cost { get; set; }
        [JsonPropertyName("make_limit")] public long MakeLimit { get; set; }
    }
}

/// <summary>Input, output, duration and experience are those of one unit.</summary>
public record struct RecipePayload
{
    [JsonPropertyName("category")] public string Category { get; set; }
    [JsonPropertyName("level")] public int Level { get; set; }
    [JsonPropertyName("input")] public ResourcesPayload Input { get; set; }
    /// <summary>
    /// The JSON name is "reward", unlike the property's name; changing it would break reading.
    /// </summary>
    [JsonPropertyName("reward")] public RewardPayload Output { get; set; }
    [JsonPropertyName("duration")] public int Duration { get; set; }
    [JsonPropertyName("experience")] public int Experience { get; set; }
}
