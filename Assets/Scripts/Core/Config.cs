/*
 * Carries the timer rules as values that can be set only at creation; without a given cost,
 * CompleteCost is empty.
 */
using Tarnwick.Economy.Items.Core;

namespace Tarnwick.Core;

public sealed class Config : IConfig
{
    public ItemContainer[] CompleteCost { get; init; } = [];
    public int SkipSeconds { get; init; }
    public int SkipAdAvailableMin { get; init; }
    public int SkipAdAvailableMax { get; init; }
    public int AutoComplete { get; init; }
}
