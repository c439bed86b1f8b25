using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;
using System.Text.RegularExpressions;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Payloads;

namespace GameServer.Core;

/// <summary>Reads a file of game data strictly: an unknown key is a mistake, and one mistake does not hide the next.</summary>
static partial class DataReader
{
    static readonly JsonSerializerOptions Options = new(StateJson.Options)
    {
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { StartEmpty } },
    };

    /// <summary>An author writes only what a record holds; its other maps and lists are empty, not missing.</summary>
    static void StartEmpty(JsonTypeInfo type)
    {
        if (type.Type == typeof(RewardPayload)) type.CreateObject = () => RewardPayload.Empty;
        if (type.Type == typeof(InventoryItemPayload)) type.CreateObject = () => InventoryItemPayload.Empty;
    }

    public static object? Read(Type type, string path, List<string> mistakes)
    {
        var name = Path.GetFileName(path);
        var text = File.ReadAllBytes(path);
        try
        {
            return JsonSerializer.Deserialize(text, type, Options);
        }
        catch (JsonException)
        {
            return ReadPastMistakes(type, name, text, mistakes);
        }
    }

    static object? ReadPastMistakes(Type type, string name, byte[] text, List<string> mistakes)
    {
        JsonNode? root;
        try
        {
            root = JsonNode.Parse(text, null, new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        }
        catch (JsonException e)
        {
            mistakes.Add($"{name}: {e.Message}");
            return null;
        }
        while (true)
        {
            try
            {
                return root.Deserialize(type, Options);
            }
            catch (JsonException e)
            {
                mistakes.Add($"{name}: {e.Path}: {e.Message.Split(" Path: ")[0]}");
                if (!Remove(root, e.Path ?? "")) return null;
            }
        }
    }

    /// <summary>Takes the member at a path such as $.config.items['a.b'].count out of the tree.</summary>
    static bool Remove(JsonNode? root, string path)
    {
        var steps = Step().Matches(path).Select(m => m.Groups["name"].Value + m.Groups["quoted"].Value + m.Groups["index"].Value).ToList();
        var parent = root;
        foreach (var step in steps.SkipLast(1))
            parent = parent switch
            {
                JsonObject o => o[step],
                JsonArray a when int.TryParse(step, out var index) && index < a.Count => a[index],
                _ => null,
            };
        return steps.Count > 0 && parent is JsonObject owner && owner.Remove(steps[^1]);
    }

    [GeneratedRegex(@"\.(?<name>[^.\[]+)|\['(?<quoted>[^']*)'\]|\[(?<index>\d+)\]")]
    private static partial Regex Step();
}
