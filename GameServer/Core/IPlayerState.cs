using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json;
using Tarnwick.Server.Core;

namespace GameServer.Core;

/// <summary>One feature's state for one player, stored as one JSON document. A new player gets the constructor's values.</summary>
internal interface IPlayerState
{
    /// <summary>The document's name in the state file. Never change it, nor the names of properties: both are stored.</summary>
    static abstract string Name { get; }
}

internal static class PlayerStates
{
    /// <summary>Two states of one name would overwrite each other.</summary>
    public static void CheckNames(IEnumerable<Type> types)
    {
        var names = new HashSet<object?>();
        foreach (var state in types.Where(type => type.IsClass && type.IsAssignableTo(typeof(IPlayerState))))
        {
            var name = state.GetProperty(nameof(IPlayerState.Name))!.GetValue(null);
            if (!names.Add(name)) throw new InvalidOperationException($"Two features store their state as {name}. The second is {state.Name}.");
        }
    }
}

internal static class StateJson
{
    public static readonly JsonSerializerOptions Options = new(WireJson.Options) { PropertyNamingPolicy = JsonNamingPolicy.SnakeCaseLower };
}
