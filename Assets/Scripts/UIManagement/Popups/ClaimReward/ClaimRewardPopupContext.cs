using System;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.UIManagement.Screens.Gacha;

namespace Tarnwick.UIManagement.Popups.ClaimReward;

/// <summary>What a claim popup presents. The server has already granted the items.</summary>
public record ClaimRewardPopupContext(ItemContainer[] RewardItems, string? Subtitle = null, Action? OnClaim = null) : IPopupContext
{
    /// <summary>Without this sprite and without <see cref="BannerReference"/>, the popup keeps its authored picture.</summary>
    public Sprite? Banner { get; init; }

    public AssetReference BannerReference { get; init; }
}

public sealed record GachaClaimRewardPopupContext(ItemContainer[] RewardItems, OpenMoreContext OpenMoreContext, string? Subtitle = null, Action? OnClaim = null)
    : ClaimRewardPopupContext(RewardItems, Subtitle, OnClaim);

/// <summary>Describes one more roll of the same gacha. Without a cost the popup doesn't offer one.</summary>
public readonly record struct OpenMoreContext(ItemContainer? RollCost, string RollOfferId, GachaScreenCatalogueUI? CatalogueUI);
