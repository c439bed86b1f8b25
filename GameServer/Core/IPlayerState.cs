using System.Text.Json;
using Tarnwick.Server.Core;

namespace GameServer.Core;

/// <summary>One feature's state for one player, stored as one JSON document. A new player gets the constructor's values.</summary>
internal interface IPlayerState
{
    /// <summary>The document's name in the state file. Never change it, nor the names of properties: both are stored.</summary>
    static abstract string Name { get; }
}

internal static class StateJson
{
    public static readonly JsonSerializerOptions Options = new(WireJson.Options) { PropertyNamingPolicy = JsonNamingPolicy.SnakeCaseLower };
}
