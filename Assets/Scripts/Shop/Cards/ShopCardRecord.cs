using System.Collections.Generic;
using Engine;
using Tarnwick.Core;
using Tarnwick.UIManagement.Buttons;

namespace Tarnwick.Shop;

/// <summary>The look of one offer's card. A part that the record leaves out is not shown.</summary>
public sealed class ShopCardRecord : Asset, IIdentifiable
{
    public string Id => IdOf(Offer.Id);

    [Authored(Required = true)] public ShopOfferRecord Offer { get; private set; } = null!;
    [Authored(Required = true)] public Sprite Background { get; private set; } = null!;
    [Authored] public ShopCardImage? RenderGlow { get; private set; }
    [Authored] public ButtonType ButtonType { get; private set; }
    [Authored] public bool ButtonGlow { get; private set; }

    /// <summary>Shows how many offers follow in the chain.</summary>
    [Authored] public bool ShowBreadcrumb { get; private set; }

    /// <summary>These fill the card's labels in order: title, amount, tag. "&lt;REWARD&gt;" stands for the amount of the reward.</summary>
    [Authored] public IReadOnlyList<ShopCardText> Text { get; private set; } = [];

    /// <summary>The first image is the offer's picture.</summary>
    [Authored] public IReadOnlyList<ShopCardImage> Images { get; private set; } = [];
    [Authored] public ShopCardPanel? Panel { get; private set; }

    /// <summary>It plays behind the picture while the offer can be bought.</summary>
    [Authored] public ParticleImage? IdleParticles { get; private set; }
    [Authored] public IReadOnlyList<ShopParticle> UiFx { get; private set; } = [];

    public static string IdOf(string offerId) => $"card_{offerId}";
}

/// <summary>The look of one single pack of a bundle. Its id is "theme." followed by the offer's id.</summary>
public sealed class SeparatePackRecord : Asset, IIdentifiable
{
    [Authored(Required = true)] public string Id { get; private set; } = "";
    [Authored(Required = true)] public Sprite Chest { get; private set; } = null!;
    [Authored(Required = true)] public Sprite Background { get; private set; } = null!;
    [Authored] public string Description { get; private set; } = "";
    [Authored] public string RibbonText { get; private set; } = "";
}
