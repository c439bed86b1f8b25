using Engine;
using Tarnwick.Core;

namespace Tarnwick.Gacha;

/// <summary>The look of one gacha and the shop offers that roll it. Its id also names its pity rules on the server.</summary>
public sealed class GachaRecord : Asset, IIdentifiable
{
    [Authored(Required = true)] public string Id { get; private set; } = "";

    /// <summary>The single roll, the bulk roll and the free roll, in this order. The last offer names the quota of free rolls.</summary>
    [Authored] public string[] ShopOfferId { get; private set; } = [];

    [Authored] public string TitleKey { get; private set; } = "";

    [Authored] public Color Color { get; private set; } = Color.White;

    [Authored] public AssetReference Sprite { get; private set; }

    /// <summary>The banner of the claim popup.</summary>
    [Authored] public AssetReference OpenSprite { get; private set; }

    [Authored(Required = true)] public AssetReference ChestTemplate { get; private set; }

    protected override void Built()
    {
        if (ShopOfferId.Length != 3) Mistake("shopOfferId lists the single, the bulk and the free offer");
    }
}
