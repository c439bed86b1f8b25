using System;
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.DeficitViewer;

/// <summary>Views ask this class before they spend, so that the shop can offer whatever the player is short of.</summary>
public sealed class ResourceDeficitViewer(Inventory inventory)
{
    /// <summary>Raised with the cost lines that can't be paid, each with its full amount.</summary>
    public event Action<IEnumerable<ItemContainer>>? OnDeficit;

    /// <summary>Returns true, and raises <see cref="OnDeficit"/>, when the player can't pay the whole cost.</summary>
    public bool ResourceInDeficit(params IEnumerable<ItemContainer> cost)
    {
        List<ItemContainer> missing = [.. cost.GroupBy(line => line.ItemId?.RecordId).Where(lines => !inventory.Enough(lines)).SelectMany(lines => lines)];
        if (missing.Count > 0) OnDeficit.TryInvoke(missing);
        return missing.Count > 0;
    }

    /// <summary>The words with which a button refuses, such as "not enough gold, wood".</summary>
    public static string Refusal(params IEnumerable<ItemContainer> missing) =>
        $"not enough {string.Join(", ", missing.Select(line => line.Item?.Name.ToLowerInvariant()))}";
}
