using Corvane.Traits.Modifiers;
using Engine;

namespace Tarnwick.Economy.Items.Core;

/// <summary>Equipment that belongs together and gives bonuses when several pieces are worn. One object for each set.</summary>
public sealed class ItemSetEntity
{
    public required string Id { get; init; }

    public required string Name { get; init; }

    public required string Description { get; init; }

    public required Sprite? Sprite { get; init; }

    /// <summary>All bonuses up to the number of pieces worn add up.</summary>
    public required Bonus[] Bonuses { get; init; }

    public readonly record struct Bonus(int ItemsEquipped, StatModifier[] Modifiers);
}
