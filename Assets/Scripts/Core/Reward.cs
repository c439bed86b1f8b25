using Tarnwick.Economy.Items.Core;

namespace Tarnwick.Core;

/// <summary>What was granted, line by line as screens show it. An item may have several lines.</summary>
public sealed class Reward
{
    public Reward(IItemEntity item) => Items = [new ItemContainer(item, 1)];

    public Reward(ItemContainer[] items) => Items = items;

    public ItemContainer[] Items { get; }
}
