using System.Collections.Generic;
using System.Text.Json.Serialization;
using Tarnwick.Server.Payloads;
using Tarnwick.Utility.Converters;

namespace Tarnwick.Server.Backend;

/// <summary>What a store item or a consumed item may grant.</summary>
[JsonConverter(typeof(JsonConcreteConverter<RewardDefinitionPayload>))]
public interface IAvailableRewards
{
    RewardDefinitionPayload.Rewards? Guaranteed { get; }
    IReadOnlyList<RewardDefinitionPayload.Rewards>? Weighted { get; }
    long MaxRolls { get; }
}
