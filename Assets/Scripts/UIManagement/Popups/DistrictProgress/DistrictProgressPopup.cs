/*
 * Follows the selection on the map and shows the state of one district. FollowSelection sets
 * District, whose setter swaps the event subscriptions and calls Rebuild, which picks the income,
 * riot or heist view. Visibility is a separate matter: ShowContent only changes the alpha, so the
 * banner keeps its content while a location is selected. WhileOpen holds the subscriptions to the
 * world, WhileShown those to the current district. The district named in the context has its bar
 * filled after a delay, and then the context's callback runs.
 */
using System;
using System.Linq;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Rewards.Generators;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds;
using Tarnwick.Worlds.Districts;
using Tarnwick.Worlds.Districts.Args;
using Tarnwick.Worlds.Locations;
using Tarnwick.Worlds.Locations.Riots;

namespace Tarnwick.UIManagement.Popups.DistrictProgress;

/// <param name="ClaimableDistrict">The district whose last heist fills the bar once before its reward.</param>
public sealed record DistrictProgressPopupContext(District? ClaimableDistrict = null, Action? OnProgressBarFilled = null) : IPopupContext;

/// <summary>The banner over the map. For the selected district it shows the player's control, its riot, or the income that it brings.</summary>
public sealed class DistrictProgressPopup : UIPopup
{
    private const string DEFAULT_TITLE = "CONTROL OVER<br>THE BLOCK";
    private const float FillDelay = 0.5f;

    private DistrictProgressPopupContext _context = null!;
    private Worlds.World _world = null!;
    private AssetManager _assetManager = null!;
    private RewardGeneratorService _generators = null!;
    /// <summary>
    /// The fill that still waits for its delay. It is killed on a change of district, on a rebuild
    /// and on closing, so it cannot move a bar that shows something else by then.
    /// </summary>
    private Tween? _delayedFill;
    /// <summary>
    /// Once set it stays set, so this popup starts the claim's fill a single time.
    /// </summary>
    private bool _claimAnimated;

    [Authored(Required = true)] private CanvasGroup contentCanvasGroup = null!;
    [Authored(Required = true)] private Image backgroundImage = null!;
    [Authored(Required = true)] private Image backgroundOverlayImage = null!;
    [Authored(Required = true)] private Label title = null!;
    [Authored(Required = true)] private Label progressBarLabel = null!;
    [Authored(Required = true)] private ProgressBar progressBar = null!;
    [Authored(Required = true)] private ProgressBar secondaryProgressBar = null!;
    [Authored(Required = true)] private TimerProgressBar riotProgressBar = null!;
    [Authored(Required = true)] private DistrictIconPanel rightPanel = null!;
    [Authored] private Color positiveBackgroundColor;
    [Authored] private Color negativeBackgroundColor;

    public District? District
    {
        get;
        set
        {
            // The field is set first because ShowContent and Rebuild read District. The old
            // district's subscriptions go before the new ones are added, or its events would still
            // repaint the banner.
            field = value;
            WhileShown.Clear();
            _delayedFill?.Kill();
            // This stands before the null check, so that deselecting a district hides the banner.
            ShowContent();
            if (value?.Entity is not { } entity) return;
            WhileShown.Add(() => entity.OnStateChanged += OnStateChanged, () => entity.OnStateChanged -= OnStateChanged);
            WhileShown.Add(() => entity.OnRiotAdded += OnRiotAdded, () => entity.OnRiotAdded -= OnRiotAdded);
            WhileShown.Add(() => entity.OnRiotTimerUpdated += UpdateRiotProgressBar, () => entity.OnRiotTimerUpdated -= UpdateRiotProgressBar);
            // Rebuild does not touch the riot timer, so its first value is set here; later ones
            // come with the event.
            UpdateRiotProgressBar(entity.RiotTimer);
            Rebuild();
        }
    }

    /// <summary>
    /// Made at first use, because an initializer cannot pass this.
    /// </summary>
    private Subscriptions WhileShown => field ??= new Subscriptions(this);

    /// <summary>
    /// Without a context ClaimableDistrict is null, which no shown district equals, so nothing is
    /// animated.
    /// </summary>
    public void Construct(
        WorldManager worldManager, AssetManager assetManager, RewardGeneratorService generators, DistrictProgressPopupContext? context = null) =>
        (_world, _assetManager, _generators, _context) = (worldManager.World, assetManager, generators, context ?? new());

    protected override void Open()
    {
        base.Open();
        var selection = _world.SelectionHandler;
        WhileOpen.Add(() => _world.OnOpened += FollowSelection, () => _world.OnOpened -= FollowSelection);
        WhileOpen.Add(() => selection.OnSelectedDistrictChange += OnDistrictSelected, () => selection.OnSelectedDistrictChange -= OnDistrictSelected);
        WhileOpen.Add(() => selection.OnSelectedLocationChange += OnLocationSelected, () => selection.OnSelectedLocationChange -= OnLocationSelected);
        // FollowSelection does nothing while the world is not opened or the selection is
        // unchanged, so the alpha must be set here first.
        ShowContent();
        FollowSelection();
    }

    protected override void Close()
    {
        base.Close();
        WhileShown.Clear();
        _delayedFill?.Kill();
    }

    private void FollowSelection()
    {
        // An unchanged district is skipped, so selecting it again does not rebuild the banner or
        // kill a waiting fill. Selections made before the world is opened are picked up through
        // OnOpened.
        if (_world.State == WorldState.Opened && _world.SelectionHandler.SelectedDistrict != District) District = _world.SelectionHandler.SelectedDistrict;
    }

    private void OnDistrictSelected(DistrictSelectionArgs args) => FollowSelection();

    private void OnLocationSelected(LocationSelectionArgs args)
    {
        if (_world.State == WorldState.Opened) ShowContent();
    }

    private void OnStateChanged(DistrictStateChangeArgs change)
    {
        // A step forward is shown by the claim's own animation.
        if (change.NewState < change.OldState) Rebuild();
    }

    private void OnRiotAdded(RiotLocationEntity riot) => Rebuild();

    /// <summary>A location's card has its title where the banner hangs.</summary>
    private void ShowContent() => contentCanvasGroup.Alpha = District is not null && _world.SelectionHandler.SelectedLocation is null ? 1 : 0;

    private void UpdateRiotProgressBar(Timer? timer)
    {
        // A timer that is already set is not assigned again; null takes the bar away.
        if (riotProgressBar.Timer != timer) riotProgressBar.Timer = timer;
        riotProgressBar.Object.SetActive(timer is not null);
    }

    private void Rebuild()
    {
        // The map hears the district's events first, and may have deselected it by now.
        if (District?.Entity is not { } entity) return;
        // If an event rebuilds the banner during the delay, the waiting fill is dropped and
        // ShowHeists sets the final progress at once, because _claimAnimated is already true.
        _delayedFill?.Kill();
        progressBarLabel.Text = entity.Title;
        // A claimed district with a riot falls into the other branch and shows the gang's side
        // again. A calm one shows its income here and still gets its bar from ShowHeists below.
        if (entity is { State: DistrictState.Claimed, Rioting: false }) ShowIncome(entity);
        else
        {
            title.Text = DEFAULT_TITLE;
            rightPanel.SetNegative();
            rightPanel.Icon.SetSprite(entity.Logo);
        }
        if (entity.Rioting) ShowRiots(entity);
        else ShowHeists(entity);
    }

    private void ShowIncome(DistrictEntity entity)
    {
        var coin = _assetManager.Data.CampaignCoin;
        _generators.Get(RewardGeneratorService.CAMPAIGN_GROUP_ID).TryGetGenerator(entity.Id, out var generator);
        // No generator, or a reward without the campaign coin, gives 0/h.
        var perHour = generator?.PerHourReward.Items.FirstOrDefault(line => line.Item?.Id.RecordId == coin.Id)?.Amount ?? 0;
        title.Text = $"GENERATING<br>{coin.Sprite.Name.ToSpriteTag()} {perHour}/h";
        rightPanel.SetPositive();
        rightPanel.Icon.SetSprite(coin.Sprite);
    }

    private void ShowRiots(DistrictEntity entity)
    {
        SetBackground(positive: entity.CompletedRiotCount > 0);
        // The cast comes before the division, so 1 of 4 riots gives 0.25 and not an integer 0.
        SetBar(progressBar, ProgressBarColorPreset.Green, (float)entity.CompletedRiotCount / entity.RiotCount);
        SetBar(secondaryProgressBar, ProgressBarColorPreset.Red, 1);
    }

    /// <summary>Before the first heist the bar stands full and red, because the block is all the gang's.</summary>
    private void ShowHeists(DistrictEntity entity)
    {
        // The lower limit of 1 keeps a district without heists from dividing by zero, and the
        // float keeps the fractions.
        var (done, all) = (entity.CompletedHeistCount, (float)Math.Max(1, entity.HeistCount));
        var positive = done > 0 || entity.Claimed;
        // With 3 of 4 heists done this is 0.75. With none done it is 1, red for an unclaimed
        // district and green for a claimed one.
        var progress = done > 0 ? done / all : 1;
        var animate = District == _context.ClaimableDistrict && !_claimAnimated;
        SetBackground(positive);
        // When animated, 4 of 4 heists start the main bar at 0.75 while the second bar already
        // stands at 1. The delayed fill then brings the main bar to 1.
        SetBar(progressBar, positive ? ProgressBarColorPreset.Green : ProgressBarColorPreset.Red, animate ? Math.Max(0, done - 1) / all : progress);
        SetBar(secondaryProgressBar, ProgressBarColorPreset.Green, animate ? progress : 0);
        if (!animate) return;
        // Whoever comes back to the district before the bar is full has chosen it himself.
        _claimAnimated = true;
        // The callback is handed to SetProgress as its second argument, so it belongs to the end
        // of the fill and not to the end of the delay.
        _delayedFill = Tweens.Later(FillDelay, () => progressBar.SetProgress(progress, () => _context.OnProgressBarFilled.TryInvoke())).For(this).Unscaled();
    }

    private void SetBackground(bool positive)
    {
        backgroundImage.Color = positive ? positiveBackgroundColor : negativeBackgroundColor;
        backgroundOverlayImage.Enabled = !positive;
    }

    private static void SetBar(ProgressBar bar, ProgressBarColorPreset color, float progress)
    {
        bar.SetColorPreset(color);
        bar.SetProgressInstant(progress);
    }
}
