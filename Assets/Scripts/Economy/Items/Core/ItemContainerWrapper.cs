using Engine;

namespace Tarnwick.Economy.Items.Core;

/// <summary>One list of a list of costs, such as that of one star level.</summary>
public sealed class ItemContainerWrapper
{
    public ItemContainerWrapper() { }

    public ItemContainerWrapper(ItemContainer[] itemContainers) => ItemContainers = itemContainers;

    [Authored(Inner = true)]
    public ItemContainer[] ItemContainers { get; set; } = [];
}
