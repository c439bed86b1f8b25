/*
 * Shows one raid as a row with three looks, and hands its clicks on as events, so that the owner
 * decides what they do. Fill must come first, because the other steps read the raid and the
 * district it stores. Show then picks the open or the locked look and fades the row in. Select
 * adds the rewards and keeps the prices up to date through WhileSelected, and Deselect takes both
 * away again.
 */
using System;
using System.Linq;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Breadcrumbs;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Popups.Refuel;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds.Cities;
using Tarnwick.Worlds.Districts;
using Tarnwick.Worlds.Locations.Raids;

namespace Tarnwick.UIManagement.Screens.Raids;

public enum RaidPanelState
{
    Default = 0,
    Locked = 1,
    Selected = 2,
}

public readonly record struct RaidPanelFillRequest(RaidLocationEntity RaidEntity, DistrictEntity DistrictEntity);

/// <summary>One row of the raid screen. While it is selected it shows what a rush gives, and the buttons to raid and to rush.</summary>
public sealed class RaidPanel : CanvasComponent
{
    private const float SHOW_ANIMATION_TIME_SPACING = 0.01f;

    private AssetManager _assetManager = null!;
    private DistrictEntity _district = null!;

    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;
    [Authored(Required = true)] private SceneObject defaultContent = null!;
    [Authored(Required = true)] private SceneObject lockedContent = null!;
    [Authored(Required = true)] private SceneObject selectedContent = null!;
    [Authored(Required = true)] private Button button = null!;
    [Authored(Required = true)] private BreadcrumbActivator breadcrumb = null!;
    [Authored(Required = true)] private LoadableImage previewImage = null!;
    [Authored(Required = true)] private LootGrid rewards = null!;
    [Authored(Required = true)] private Label title = null!;
    [Authored(Required = true)] private Label districtTitle = null!;
    [Authored(Required = true)] private Label startButtonTitle = null!;
    [Authored(Required = true)] private Label rushButtonTitle = null!;

    /// <summary>The pointers of the lessons, which only the first raid's panel activates.</summary>
    [Authored] private SceneObject[] tutorials = [];

    public event Action<RaidPanel>? OnClickedPanel;
    public event Action<RaidPanel>? OnClickedStart;
    public event Action<RaidPanel>? OnClickedRush;

    [Authored(Required = true)] public ServerButton StartButton { get; private set; } = null!;
    [Authored(Required = true)] public ServerButton RushButton { get; private set; } = null!;

    public RaidLocationEntity Entity { get; private set; } = null!;

    /// <summary>What the player must do before he can raid here.</summary>
    public string Condition => "Claim " + _district.Title;

    public RectTransform ConditionPlace => districtTitle.RectTransform;

    public string BreadcrumbPath => CityBadges.RaidPath(Entity);

    /// <summary>
    /// Shows exactly one of the three contents. The badge follows the district's own state and not
    /// the value, and it is checked only when State is set, so Fill must have stored the district
    /// before.
    /// </summary>
    public RaidPanelState State
    {
        get;
        private set
        {
            field = value;
            defaultContent.SetActive(value is RaidPanelState.Default);
            lockedContent.SetActive(value is RaidPanelState.Locked);
            selectedContent.SetActive(value is RaidPanelState.Selected);
            previewImage.Grey = value is RaidPanelState.Locked;
            button.Key = value is RaidPanelState.Locked ? ButtonKey.Explain : ButtonKey.None;
            breadcrumb.Object.SetActive(_district.State is DistrictState.Claimed);
        }
    }

    /// <summary>
    /// Made at first use. Clear empties it, and the next selection fills the same one again.
    /// </summary>
    private Subscriptions WhileSelected => field ??= new Subscriptions(this);

    public void Construct(AssetManager assetManager) => _assetManager = assetManager;

    public void Fill(RaidPanelFillRequest request)
    {
        (Entity, _district) = request;
        previewImage.SetSprite(Entity.LevelRecord.PreviewSpriteAsset);
        (title.Text, districtTitle.Text) = (Entity.Title, "Claim<br>" + _district.Title);
        breadcrumb.NodeName = BreadcrumbPath;
    }

    public void EnableTutorial()
    {
        foreach (var pointer in tutorials) pointer.SetActive(true);
    }

    /// <summary>Fades in with the look that fits its district now.</summary>
    public void Show(int index)
    {
        State = _district.RaidsUnlocked ? RaidPanelState.Default : RaidPanelState.Locked;
        canvasGroup.Alpha = 0;
        // Each row waits a little longer than the one before: index 0 doesn't wait, and index 10
        // waits 10 × 0.01 = 0.1 before its fade of 0.2.
        new Sequence().For(this).Unscaled().Wait(index * SHOW_ANIMATION_TIME_SPACING).Append(canvasGroup.FadeTo(1, 0.2f));
    }

    public void Select()
    {
        State = RaidPanelState.Selected;
        ShowRewards(Entity.RushConfig);
        // The energies of both prices go into one subscription, because ShowPrices writes both
        // labels. The direct call after it fills them at once, without waiting for a change.
        WhileSelected.AddEnergies([.. Entity.RequiredEnergy, .. Entity.RushConfig.RequiredEnergy], ShowPrices);
        ShowPrices();
    }

    /// <summary>
    /// Goes back to Default without asking whether raids are unlocked, so it suits only a row that
    /// was selected. The rewards must be cleared, since ShowRewards only adds cells and a second
    /// selection would show them twice.
    /// </summary>
    public void Deselect()
    {
        WhileSelected.Clear();
        rewards.Clear();
        State = RaidPanelState.Default;
    }

    protected override void Waking()
    {
        // The events are read at the moment of the click, so a listener may subscribe after this
        // has run.
        button.OnClick.Add(() => OnClickedPanel.TryInvoke(this));
        StartButton.Button.OnClick.Add(() => OnClickedStart.TryInvoke(this));
        RushButton.Button.OnClick.Add(() => OnClickedRush.TryInvoke(this));
    }

    /// <summary>Gear shows as one cell for each rarity, and every other item with the most that a rush can give.</summary>
    private void ShowRewards(RaidRushConfig rush)
    {
        // Union keeps a rarity once even if both rewards can give it. With A and B in the base and
        // B and C in the bonus, there are three cells, the highest priority first.
        var rarities = rush.BaseRewardDefinition.PossibleRarities.Union(rush.BonusRewardDefinition.PossibleRarities);
        foreach (var rarity in rarities.OrderByDescending(rarity => rarity.Priority)) rewards.AddUnknownGear(rarity.Id);
        // Adds up the maxima of lines with the same item: at most 10 from the base and 5 from the
        // bonus make one cell of 15. Items without a rarity come last, as null sorts lowest.
        var resources =
            from line in rush.BaseRewardDefinition.TotalItems.Concat(rush.BonusRewardDefinition.TotalItems)
            where line.Key is not EquipmentItemEntity
            group line.Value.Max by line.Key into amounts
            orderby amounts.Key.Rarity?.Priority descending
            select new ItemContainer(amounts.Key, amounts.Sum());
        foreach (var line in resources) rewards.Add(line);
    }

    private void ShowPrices()
    {
        startButtonTitle.Text = Price(Entity.RequiredEnergy) + "Raid";
        rushButtonTitle.Text = Price(Entity.RushConfig.RequiredEnergy) + "Rush";

        // An empty icon leaves out the price, so the button says only "Raid" or "Rush". Otherwise
        // the amount and the enlarged icon stand before the word.
        string Price(ItemContainer[] cost) =>
            EnergyCostText.Describe(cost, _assetManager.Data) is ({ Length: > 0 } icon, var amount) ? $"{amount} <size=120%>{icon}</size> " : "";
    }
}
