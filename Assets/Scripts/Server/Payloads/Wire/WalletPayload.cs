/*
 * Holds currency amounts by id, or null when the key is missing.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace Tarnwick.Server.Payloads;

public sealed class WalletPayload
{
    [JsonPropertyName("currencies")] public IReadOnlyDictionary<string, long>? Currencies { get; set; }
}
