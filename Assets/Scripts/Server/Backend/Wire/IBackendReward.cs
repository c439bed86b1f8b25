/*
 * Describes a granted reward through read-only interfaces, so that its readers don't depend on the
 * payload types behind them. Modifiers and item instances name their concrete type in a converter,
 * because System.Text.Json can't create an interface by itself.
 */
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Payloads;
using Tarnwick.Utility.Converters;

namespace Tarnwick.Server.Backend;

/// <summary>A granted reward, from a feature's reply or from the meta-game backend.</summary>
public interface IBackendReward
{
    IReadOnlyList<IEnergyModifier> EnergyModifiers { get; }
    IReadOnlyList<IRewardModifier> RewardModifiers { get; }
    long GrantTimeSec { get; }
    IReadOnlyDictionary<string, string> Items { get; }
    /// <summary>
    /// Values of items and currencies are texts and must be parsed before any arithmetic, while
    /// energies are already whole numbers.
    /// </summary>
    IReadOnlyDictionary<string, string> Currencies { get; }
    IReadOnlyDictionary<string, int> Energies { get; }
    /// <summary>
    /// A key may be present with a null instance, so finding the key isn't enough.
    /// </summary>
    IReadOnlyDictionary<string, IRewardInventoryItem?> ItemInstances { get; }
}

[JsonConverter(typeof(JsonConcreteConverter<RewardPayload.EnergyModifier>))]
public interface IEnergyModifier
{
    string Id { get; }
    string Operator { get; }
    long Value { get; }
    ulong DurationSec { get; }
    long Weight { get; }
}

[JsonConverter(typeof(JsonConcreteConverter<RewardPayload.RewardModifier>))]
public interface IRewardModifier
{
    string Id { get; }
    string Type { get; }
    string Operator { get; }
    long Value { get; }
    ulong DurationSec { get; }
}

/// <summary>
/// The converter names the type to create, so a member added here must be added to
/// InventoryItemPayload too.
/// </summary>
[JsonConverter(typeof(JsonConcreteConverter<InventoryItemPayload>))]
public interface IRewardInventoryItem
{
    string Id { get; }
    long Count { get; }
    string InstanceId { get; }
    IReadOnlyDictionary<string, string> StringProperties { get; }
    IReadOnlyDictionary<string, double> NumericProperties { get; }
}
