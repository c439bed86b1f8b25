using System;
using Corvane.Utility;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Players;
using Tarnwick.UIManagement.Components;
using Tarnwick.Utility.Miscellaneous;

namespace Tarnwick.Objectives.UI;

/// <summary>One item that the objective's target needs. While it is short, a tap on its icon shows where to find more.</summary>
public sealed class ObjectiveRequirementItemUI : CanvasComponent
{
    private AssetDataRecord _colors = null!;
    private PlayerPlaceService _place = null!;

    [Authored(Required = true)] private Image completedIndicator = null!;
    [Authored(Required = true)] private Label amountText = null!;
    [Authored(Required = true)] private Image textBackground = null!;
    [Authored(Required = true)] private SceneObject lookUpIcon = null!;
    [Authored(Required = true)] private SearchableItem searchableItem = null!;
    [Authored] private Color incompleteColor;
    [Authored] private Color completeColor;

    public int RequiredAmount { get; private set; }
    public int AvailableAmount { get; private set; }

    /// <summary>Whether the items were already delivered.</summary>
    public bool Completed => completedIndicator.Object.ActiveSelf;

    public void Construct(AssetManager assetManager, PlayerPlaceService place) => (_colors, _place) = (assetManager.Data, place);

    public void Setup(ItemId itemId, int requiredAmount)
    {
        (searchableItem.ItemId, RequiredAmount) = (itemId, requiredAmount);
        completedIndicator.Object.SetActive(false);
        Refresh(0);
    }

    public void Refresh(long held)
    {
        AvailableAmount = (int)Math.Min(held, RequiredAmount);
        var enough = AvailableAmount >= RequiredAmount;
        amountText.Text = $"{AvailableAmount.ToSuffixed()}/{RequiredAmount.ToSuffixed()}";
        amountText.Color = enough ? _colors.AvailableTextColor : _colors.UnavailableTextColor;
        textBackground.Color = enough ? completeColor : incompleteColor;
        lookUpIcon.SetActive(!enough);
    }

    public void ShowCompletedIndicator()
    {
        if (Completed) return;
        Refresh(RequiredAmount);
        completedIndicator.Object.SetActive(true);
        CompletedIconAnimations.ShowCheckIcon(completedIndicator.Transform, completedIndicator);
    }

    // On the map and on a page one sees nothing of the town, so there the tap goes to the panel, which leads back.
    protected override void Updating() =>
        searchableItem.TakesTaps = AvailableAmount < RequiredAmount && _place is { InSight: true, Current: not PlayerPlace.Map };
}
