/*
 * Checks that location properties read from loose JSON fall back to a default, 0 for the tool
 * level and 1 for a scale, instead of throwing.
 */
using System.Collections.Generic;
using System.Text.Json;
using Tarnwick.Npcs;
using Tarnwick.Worlds.Locations;

namespace Tarnwick.Tests.Worlds;

public sealed class LocationPropertiesTests
{
    /// <summary>
    /// The fallback works value by value: in the last row the quoted "7" reads as 0 while health
    /// beside it still reads as 2. A fraction such as 7.5 is no level either.
    /// </summary>
    [Theory]
    [InlineData("null", 0, 1, 1)]
    [InlineData("""{ "suggested_tool_level": 7, "npc_stats_scale": { "Damage": 1.5, "health": 2 } }""", 7, 1.5f, 2)]
    [InlineData("""{ "suggested_tool_level": 7.5, "npc_stats_scale": 3, "chests": null }""", 0, 1, 1)]
    [InlineData("""{ "suggested_tool_level": "7", "npc_stats_scale": { "health": 2 } }""", 0, 1, 2)]
    public void AValueOfAnotherTypeReadsAsMissing(string json, int toolLevel, float damage, float health)
    {
        var properties = new LocationProperties(JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(json));
        Assert.Equal((toolLevel, new NpcStatScale(damage, health)), (properties.SuggestedToolLevel, properties.NpcStatScale));
        Assert.Empty(properties.Chests);
    }
}
