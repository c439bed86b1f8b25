using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Payloads;

namespace GameServer.Core;

/// <summary>Reads a file of game data strictly: an unknown key is a mistake, and one mistake does not hide the next.</summary>
internal static class DataReader
{
    private static readonly JsonSerializerOptions Options = new(StateJson.Options)
    {
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { StartEmpty } },
    };

    /// <summary>An author writes only what a record holds; its other maps and lists are empty, not missing.</summary>
    private static void StartEmpty(JsonTypeInfo type)
    {
        if (type.Type == typeof(RewardPayload)) type.CreateObject = () => RewardPayload.Empty;
        if (type.Type == typeof(InventoryItemPayload)) type.CreateObject = () => InventoryItemPayload.Empty;
    }

    public static object? Read(Type type, DataFile file, DataShorthand shorthand, List<string> mistakes)
    {
        JsonNode? root;
        try
        {
            root = JsonNode.Parse(file.Text, null, DataFile.Options);
        }
        catch (JsonException e)
        {
            mistakes.Add(file.Mistake(e));
            return null;
        }
        shorthand.SpellOut(root, (where, what) => mistakes.Add(file.Mistake(where, what)));
        while (true)
        {
            try
            {
                return root.Deserialize(type, Options);
            }
            catch (JsonException e)
            {
                mistakes.Add(file.Mistake(e.Path ?? "", e.Message.Split(" Path: ")[0]));
                if (!Remove(root, DataFile.Steps(e.Path?.TrimStart('$') ?? ""))) return null;
            }
        }
    }

    /// <summary>Takes a member out of the tree, so that reading gets further.</summary>
    private static bool Remove(JsonNode? root, string[] steps)
    {
        var parent = root;
        foreach (var step in steps.SkipLast(1))
            parent = parent switch
            {
                JsonObject o => o[step],
                JsonArray a when int.TryParse(step, out var index) && index < a.Count => a[index],
                _ => null,
            };
        return steps.Length > 0 && parent is JsonObject owner && owner.Remove(steps[^1]);
    }
}
