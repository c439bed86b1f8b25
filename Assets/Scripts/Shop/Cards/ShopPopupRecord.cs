using System.Collections.Generic;
using Engine;
using Tarnwick.Core;

namespace Tarnwick.Shop;

/// <summary>The look of the popup that presents an offer. A part that the record leaves out is not shown.</summary>
public sealed class ShopPopupRecord : Asset, IIdentifiable
{
    public string Id => $"popup_{Offer?.Id ?? Name}";

    [Authored] public ShopOfferRecord? Offer { get; private set; }

    /// <summary>The seconds between the trigger and the popup.</summary>
    [Authored] public int AppearanceDelay { get; private set; }
    [Authored] public Sprite? Background { get; private set; }
    [Authored] public Sprite? TimerBackground { get; private set; }
    [Authored] public IReadOnlyList<ShopCardImage> BackgroundOverlays { get; private set; } = [];
    [Authored] public ShopCardImage? RenderSprite { get; private set; }
    [Authored] public IReadOnlyList<ShopCardImage> AdditionalImages { get; private set; } = [];
    [Authored] public ShopCardImage? RenderGlow { get; private set; }
    [Authored] public IReadOnlyList<ShopCardPanel> Panel { get; private set; } = [];
    [Authored] public ShopCardImage? PanelTitleBackground { get; private set; }
    [Authored] public IReadOnlyList<ShopCardText> Text { get; private set; } = [];
    [Authored] public IReadOnlyList<ShopParticle> UiFx { get; private set; } = [];
}
