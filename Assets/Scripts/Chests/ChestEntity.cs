using System;
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Tarnwick.Server.Payloads;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Chests;

/// <summary>The variants that a kind of chest may show in a heist or raid. Both ends are included.</summary>
public readonly record struct ChestEntry([property: JsonPropertyName("min")] int Min, [property: JsonPropertyName("max")] int Max);

public sealed class ChestEntity(ChestId id, IReadOnlyDictionary<string, ChestEntity.Variant> variants)
{
    public event Action? OnOpened;

    public ChestId Id => id;
    public IReadOnlyDictionary<string, Variant> Variants => variants;
    public DateTime OpenedAt { get; private set; }
    public bool Opened => OpenedAt != default;

    public void Open(DateTime openedAt)
    {
        OpenedAt = openedAt;
        OnOpened.TryInvoke();
    }

    public readonly record struct Variant(RewardDefinitionPayload Reward, ChestVisualRecord? Visual);
}
