using Tarnwick.Economy.Items.Core;

namespace Tarnwick.Businesses;

/// <summary>What one level of a business takes and brings. The duration is in seconds.</summary>
public sealed record BusinessUpgradeDefinition(int Duration, ItemContainer[] Cost, BusinessUpgradeDefinition.ComponentUnlock[] Unlocks)
{
    public readonly record struct ComponentUnlock(string Id, int Level);
}
