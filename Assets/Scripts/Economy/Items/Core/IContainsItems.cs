namespace Tarnwick.Economy.Items.Core;

/// <summary>Something in a level from which the player can get items.</summary>
public interface IContainsItems
{
    ItemContainer[] Items { get; }

    bool Available { get; }

    /// <summary>The tool level that it takes to get the items.</summary>
    int AccessibilityLevel { get; }
}
