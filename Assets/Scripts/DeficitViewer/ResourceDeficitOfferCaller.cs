using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.AssetManagement.Keys;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Features;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.UIManagement.Popups;

namespace Tarnwick.DeficitViewer;

[Authored]
public record struct ResourceDeficitOfferPair(ItemRecord ItemRecord, AssetKey PopupKey);

/// <summary>Names the popup that sells each resource.</summary>
public sealed class ResourceDeficitSettings : Asset
{
    [Authored] public IReadOnlyList<ResourceDeficitOfferPair> DeficitOfferPairs { get; private set; } = [];
}

/// <summary>Offers what the player is short of, once the story has opened the shop.</summary>
public sealed class ResourceDeficitOfferCaller(
    ScreenManager screenManager, ResourceDeficitViewer viewer, ResourceDeficitSettings settings, FeatureService featureService, InfoPopupFactory infoPopups)
    : IInitialize, IDisposable
{
    public void Initialize() => viewer.OnDeficit += Offer;

    public void Dispose() => viewer.OnDeficit -= Offer;

    private void Offer(IEnumerable<ItemContainer> lines)
    {
        if (!featureService.Unlocked(FeatureConstants.SHOP) || screenManager.Active?.Popups is not { } popups) return;
        var keys = lines.Select(line => settings.DeficitOfferPairs.FirstOrDefault(pair => pair.ItemRecord.Id == line.ItemId?.Value).PopupKey);
        // One popup can sell several resources, and it must not lie on top of itself.
        foreach (var key in keys.OfType<AssetKey>().Distinct())
            if (!popups.TryGetActive<UIPopup>(key, out _)) popups.Open<UIPopup>(key, new OpenRequest { SkipQueue = true, OnOpen = HideRefusal });
    }

    /// <summary>The popup answers better than the words above the button, which would cover its prices.</summary>
    private void HideRefusal(UIPopup popup) => popup.OnOpened += infoPopups.ReturnToPool;
}
