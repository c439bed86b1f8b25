using Engine;
using Tarnwick.Core;
using Tarnwick.Shop;

namespace Tarnwick.Features;

/// <summary>What the popup says about a new feature.</summary>
public sealed class FeatureIntroductionSettingsRecord : Asset, IIdentifiable
{
    [Authored(Required = true)] public string Id { get; private set; } = "";
    [Authored(Required = true)] public string Title { get; private set; } = "";
    [Authored] public string Description { get; private set; } = "";
    [Authored(Required = true)] public AssetReference SpriteReference { get; private set; }

    /// <summary>The place of the icon in the popup. Without it the icon stays where the layout has it.</summary>
    [Authored] public ShopCardRectSettings? RectSettings { get; private set; }
}
