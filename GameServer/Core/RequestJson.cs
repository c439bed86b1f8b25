using System;
using System.Collections.Generic;
using System.Text.Json;
using Tarnwick.Server.Core;

namespace GameServer.Core;

/// <summary>Parses the body of every request, so that no handler has to check the length of its lists itself.</summary>
internal static class RequestJson
{
    public static T Parse<T>(ReadOnlySpan<byte> body)
    {
        try
        {
            RefuseLongLists(body);
            return JsonSerializer.Deserialize<T>(body, WireJson.Options) ?? throw ServerError.BadInput("The body is null.");
        }
        catch (JsonException e)
        {
            throw ServerError.BadInput(e.Message);
        }
    }

    private static void RefuseLongLists(ReadOnlySpan<byte> body)
    {
        // Each entry takes at least two bytes, so a short body needs no check.
        if (body.Length <= 2 * WireLimits.MostEntries) return;
        var reader = new Utf8JsonReader(body);
        var outerCounts = new Stack<int>();
        var count = 0;
        while (reader.Read())
        {
            if (reader.TokenType is JsonTokenType.PropertyName) continue;
            if (reader.TokenType is JsonTokenType.EndArray or JsonTokenType.EndObject) count = outerCounts.Pop();
            else if (++count > WireLimits.MostEntries) throw ServerError.BadInput($"A list may have at most {WireLimits.MostEntries} entries.");
            else if (reader.TokenType is JsonTokenType.StartArray or JsonTokenType.StartObject)
            {
                outerCounts.Push(count);
                count = 0;
            }
        }
    }
}
