/*
 * Sends well-formed JSON with extreme values to the server's procedures and fails if any reply has
 * a status of 500 or more. Reflection supplies both sides: request types from the assembly of
 * WireJson, and procedure names from the constants. Fill builds the bodies from the serializer's
 * own type information, so they carry the member names used on the wire.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization.Metadata;
using System.Threading.Tasks;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Tarnwick.Server.Mail.Payloads;
using Tarnwick.Utility.Constants;

namespace GameServer.Tests;

/// <summary>Covers later procedures by itself: it knows them from their ids and their requests from the wire records.</summary>
public class OddBodyTests(DeveloperServer test) : IClassFixture<DeveloperServer>
{
    [Fact]
    public async Task NoProcedureTripsOverABodyOfTheRightShapeWithNonsenseInIt()
    {
        using var player = await test.GuestAsync();
        var requests = typeof(WireJson).Assembly.GetExportedTypes().Where(type => type.Name.EndsWith("Request")).Append(typeof(LetterPayload));
        // Each type is filled with three odd pairs at four depths. Small types come out the same
        // at several depths, hence Distinct.
        var bodies = (
            from request in requests
            from odd in new (string? Text, int Number)[] { (null, 0), ("", int.MinValue), ("../'\"#\0", int.MaxValue) }
            from depth in new[] { 1, 2, 3, 9 }
            select Fill(request, odd.Text, odd.Number, depth)!.ToJsonString()).Distinct().ToList();
        // GetRawConstantValue works on constants only; a public field of another kind in these
        // classes would make it throw.
        var procedures = typeof(ServerRpcConstants).GetNestedTypes().Append(typeof(BackendRpcConstants))
            .SelectMany(group => group.GetFields()).Select(field => (string)field.GetRawConstantValue()!).Append("");

        var tripped = new List<string>();
        // Every body goes to every procedure, not just to the one it was made for. Refusals below
        // 500 are fine.
        foreach (var procedure in procedures)
            foreach (var body in bodies)
            {
                using var reply = await player.PostAsync(procedure, body);
                if ((int)reply.StatusCode >= 500) tripped.Add($"{procedure} {body}");
            }
        Assert.True(tripped.Count == 0, string.Join("\n", tripped.Concat(test.Log.Take(1))));
    }

    /// <summary>Below that depth everything is null.</summary>
    private static JsonNode? Fill(Type type, string? text, int number, int depth)
    {
        // Also ends types that contain themselves. At depth 1 a request with a list of nodes gets
        // [null, null]: the request has depth 1, the list 0, the nodes -1.
        if (depth < 0) return null;
        var info = WireJson.Options.GetTypeInfo(Nullable.GetUnderlyingType(type) ?? type);
        JsonNode? Inner(Type inner) => Fill(inner, text, number, depth - 1);
        // The array calls Inner twice because a JsonNode can have only one parent. A dictionary
        // key cannot be null, so null text becomes an empty key. Numbers and enums alike take the
        // number.
        return info.Kind switch
        {
            JsonTypeInfoKind.Object => new JsonObject(info.Properties.Select(member => KeyValuePair.Create(member.Name, Inner(member.PropertyType)))),
            JsonTypeInfoKind.Dictionary => new JsonObject { [text ?? ""] = Inner(info.ElementType!) },
            JsonTypeInfoKind.Enumerable => new JsonArray(Inner(info.ElementType!), Inner(info.ElementType!)),
            _ => type == typeof(string) ? text : info.Type == typeof(bool) ? true : number,
        };
    }
}
