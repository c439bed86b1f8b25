/*
 * Turns a location's optional JSON settings into typed values once, at construction. Each property
 * looks up its key and has the element's kind checked before it is read, so a null dictionary and
 * an absent key both end in the default.
 */
using System;
using System.Collections.Generic;
using System.Text.Json;
using Tarnwick.Chests;
using Tarnwick.Npcs;

namespace Tarnwick.Worlds.Locations;

/// <summary>Reads the "additional_properties" of a location. A value that is missing or of another type gets its default.</summary>
public sealed class LocationProperties(IReadOnlyDictionary<string, JsonElement>? values)
{
    public int SuggestedToolLevel { get; } = Integer(values?.GetValueOrDefault("suggested_tool_level"));
    public int SuggestedCombatPower { get; } = Integer(values?.GetValueOrDefault("suggested_combat_power"));
    public NpcStatScale NpcStatScale { get; } = ParseNpcScale(values?.GetValueOrDefault("npc_stats_scale"));

    public IReadOnlyDictionary<string, ChestEntry> Chests { get; } =
        values?.GetValueOrDefault("chests") is { ValueKind: JsonValueKind.Object } chests ? chests.Deserialize<Dictionary<string, ChestEntry>>()! : [];

    /// <summary>
    /// An absent key yields an element of kind Undefined, which fails the pattern as null does.
    /// 12.5 is a number but not a whole one, so it also gives 0.
    /// </summary>
    private static int Integer(JsonElement? value) => value is { ValueKind: JsonValueKind.Number } number && number.TryGetInt64(out var whole) ? (int)whole : 0;

    private static NpcStatScale ParseNpcScale(JsonElement? value) =>
        value is { ValueKind: JsonValueKind.Object } scale ? new NpcStatScale(Factor(scale, "damage"), Factor(scale, "health")) : NpcStatScale.Default;

    private static float Factor(JsonElement scale, string name)
    {
        // Case is ignored, and a match that isn't a number is passed over. A scale with only
        // "Damage": 2 gives 2 for damage and the default for health.
        foreach (var member in scale.EnumerateObject())
            if (member.Name.Equals(name, StringComparison.OrdinalIgnoreCase) && member.Value.ValueKind == JsonValueKind.Number) return member.Value.GetSingle();
        return NpcStatScale.DEFAULT_NPC_STAT_SCALE;
    }
}
