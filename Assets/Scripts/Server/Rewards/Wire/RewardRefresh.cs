using System.Collections.Generic;
using System.Text.Json.Serialization;

namespace Tarnwick.Server.Rewards;

public sealed class RewardRefreshRequest
{
    [JsonPropertyName("include_config")] public bool IncludeConfig { get; set; }
}

public sealed class RewardRefreshResponse
{
    [JsonPropertyName("config"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public RewardSystemConfig? Config { get; set; }

    /// <summary>By gacha and rarity: the number of draws since that rarity last came.</summary>
    [JsonPropertyName("pity")] public Dictionary<string, IReadOnlyDictionary<string, long>>? Pity { get; set; }
}
