using Engine;
using Tarnwick.Core;

namespace Tarnwick.Economy.Misc;

public sealed class Rarity : Asset, IIdentifiable
{
    /// <summary>What an item has when nothing else is said.</summary>
    public const string Common = "common";

    [Authored(Required = true)]
    public string Id { get; private set; } = "";

    /// <summary>Lists of items and rewards are sorted by it.</summary>
    [Authored]
    public int Priority { get; private set; }

    [Authored]
    public string TitleKey { get; private set; } = "";

    /// <summary>The title with a capital first letter.</summary>
    public string Title => TitleKey is [var first, .. var rest] ? $"{char.ToUpperInvariant(first)}{rest}" : "";

    [Authored]
    public Color Color { get; private set; }

    [Authored]
    public Color ItemGlowColor { get; private set; }
}
