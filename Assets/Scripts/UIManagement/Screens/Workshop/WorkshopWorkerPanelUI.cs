/*
 * Shows one workspace and passes the player's taps on to the screen, the shop, the skip popup or
 * the workshop service. Initialize binds the workspace and subscribes to its events, which nearly
 * all end in UpdateVisuals, where the whole panel is redrawn from the workspace. Two things take
 * longer: an unlock is shown after a short delay, and a claim sends items and experience flying
 * while the service works. The experience flyers drive the screen's progress bar as they land.
 * Tweens are bound to the panel and end when it is disabled.
 */
using System;
using System.Numerics;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Ads;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Shop;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.UIManagement.Fly;
using Tarnwick.UIManagement.Items;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.Skip;
using Tarnwick.Utility.Extensions;
using Tarnwick.Workshops;

namespace Tarnwick.UIManagement.Screens.Workshop;

/// <summary>One workspace on the workshop screen: locked, idle, crafting or ready to be claimed.</summary>
public sealed class WorkshopWorkerPanelUI : CanvasComponent
{
    private const int MostExperienceFlyers = 5;

    private WorkshopScreen _screen = null!;
    private WorkshopService _workshops = null!;
    private UIFly _uiFly = null!;
    private ShopManager _shop = null!;
    private Sequence? _dialog;

    [Authored(Required = true)] private Label stationTitle = null!;
    [Authored(Required = true)] private SceneObject lockedContent = null!;
    [Authored(Required = true)] private SceneObject idleContent = null!;
    [Authored(Required = true)] private SceneObject inProgressContent = null!;
    [Authored(Required = true)] private SceneObject skipButton = null!;
    [Authored(Required = true)] private ServerButton claimButton = null!;
    [Authored(Required = true)] private ItemElement itemElement = null!;
    [Authored(Required = true)] private TimerProgressBar timerProgressBar = null!;
    [Authored(Required = true)] private Label experienceText = null!;
    [Authored(Required = true)] private AssetReference experienceSprite;
    [Authored(Required = true)] private Transform dialogPanel = null!;
    [Authored(Required = true)] private SceneObject completedFX = null!;
    [Authored(Required = true)] private ParticleSystem burstFX = null!;

    /// <summary>The offer that unlocks this workspace. The first one needs none.</summary>
    [Authored] private ShopOfferRecord? shopOfferRecord;

    [Authored] private float unlockFXDelay = 0.3f;
    [Authored] private float dialogShowDelay = 0.3f;
    [Authored] private float dialogScaleDuration = 0.25f;
    [Authored] private float fxAnimationDelay = 0.5f;
    [Authored] private float dialogStayDuration = 0.5f;

    public event Action? OnEmptyClicked;

    public WorkshopWorkspaceEntity Workspace { get; private set; } = null!;

    public void Construct(WorkshopScreen screen, WorkshopService workshops, UIFly uiFly, ShopManager shop) =>
        (_screen, _workshops, _uiFly, _shop) = (screen, workshops, uiFly, shop);

    /// <summary>Shows a workspace, and follows it until the subscriptions are cleared.</summary>
    public void Initialize(WorkshopWorkspaceEntity workspace, Subscriptions subscriptions)
    {
        Workspace = workspace;
        stationTitle.Text = $"Station {workspace.Id + 1}";
        // The dialog is hidden by its scale until OnEmptyClick lets it grow. This also clears a
        // size left by a dialog that was cut off.
        dialogPanel.LocalScale = Vector3.Zero;

        subscriptions.Add(() => workspace.OnStarted += OnJobChanged, () => workspace.OnStarted -= OnJobChanged);
        subscriptions.Add(() => workspace.OnCompleted += OnJobChanged, () => workspace.OnCompleted -= OnJobChanged);
        subscriptions.Add(() => workspace.OnClaimed += UpdateVisuals, () => workspace.OnClaimed -= UpdateVisuals);
        subscriptions.Add(() => workspace.OnStateChanged += OnStateChanged, () => workspace.OnStateChanged -= OnStateChanged);
        UpdateVisuals();
    }

    public void UpdateVisuals()
    {
        var locked = Workspace.State == WorkshopWorkspaceState.Locked;
        // An active job wins over the lock, so exactly one of the three contents is shown.
        lockedContent.SetActive(locked && !Workspace.Active);
        idleContent.SetActive(!locked && !Workspace.Active);
        inProgressContent.SetActive(Workspace.Active);
        // Redraws are frequent, so the bar is given a timer only when it is a different one.
        if (timerProgressBar.Timer != Workspace.Timer) timerProgressBar.Timer = Workspace.Timer;
        // Without a recipe there is no product, amount or experience to fill in.
        if (Workspace.Recipe is not { } recipe) return;

        itemElement.ItemContainer = new ItemContainer(recipe.Product, Workspace.Amount);
        experienceText.Text = $"{WorkshopTexts.ExperienceIcon}{Workspace.Experience}";
        timerProgressBar.Object.SetActive(!Workspace.Completed);
        skipButton.SetActive(!Workspace.Completed);
        claimButton.Object.SetActive(Workspace.Completed);
        completedFX.SetActive(Workspace.Completed);
    }

    public void TriggerOffer()
    {
        // A panel without an offer record has nothing to trigger and does nothing.
        if (shopOfferRecord is not null) _shop.Trigger(shopOfferRecord.Id, asked: true);
    }

    /// <summary>Workspaces are bought in order, so this may offer an earlier one.</summary>
    [Callable]
    public void OnUnlockClick() => _screen.OfferWorkspace();

    /// <summary>
    /// The popup needs the timer of a running job, and the button is hidden once the job is
    /// completed.
    /// </summary>
    [Callable]
    public void OnSkipClick() => _screen.Popups.Open<SkipPopup>(
        new OpenRequest { Context = new SkipPopupContext($"{Workspace.Id}", AdPlacements.UniversalStationSkip, Workspace.Timer!) });

    [Callable]
    public void OnClaimClick() => claimButton.Run(ClaimAsync, burstFX.Play);

    [Callable]
    public void OnEmptyClick()
    {
        // A second tap starts the dialog over instead of running two sequences on the same scale.
        _dialog?.Kill();
        // With the default times the dialog starts to grow at 0.3 seconds, the active recipes
        // shine at 1.05, and it has shrunk away at 1.8.
        _dialog = new Sequence()
            .Wait(dialogShowDelay)
            .Append(dialogPanel.ScaleTo(1, dialogScaleDuration).Ease(Ease.OutBack))
            .Wait(fxAnimationDelay)
            .Call(_screen.PlayRecipeShineFX)
            .Wait(dialogStayDuration)
            .Append(dialogPanel.ScaleTo(0, dialogScaleDuration).Ease(Ease.InBack))
            .For(this).Unscaled();
        // Raised at once, without waiting for the dialog, so the worker in the preview points
        // while the dialog is still to come.
        OnEmptyClicked.TryInvoke();
    }

    /// <summary>
    /// Ends the dialog and also a delayed unlock redraw; the next Initialize draws the panel
    /// afresh.
    /// </summary>
    protected override void Disabling() => Tweens.Kill(this);

    private Task ClaimAsync(CancellationToken session)
    {
        // Result and amount are read before the claim is sent, while the workspace still holds the
        // job.
        var product = new ItemContainer(Workspace.Result!.Items[0], Workspace.Amount);
        UIFlyerGroup[] flights = [.. _uiFly.Run(new UIFlyItemDto(product, itemElement.Transform)), FlyExperience()];
        // The flights are started first, and their confirmation is then tied to the task of the
        // claim.
        return flights.ConfirmAfter(_workshops.ClaimAsync(Workspace, session));
    }

    private UIFlyerGroup FlyExperience()
    {
        var workshop = _screen.Entity;
        var flyers = Math.Min(Workspace.Experience.ToParticleAmount(), MostExperienceFlyers);
        // Integer division drops a remainder, and Max prevents a division by zero when there are
        // no flyers. For 23 experience and 5 flyers the step is 4, so the landings add up to 20.
        var (shown, step) = (workshop.Experience, Workspace.Experience / Math.Max(flyers, 1));
        // Each landing adds a step, but never beyond what the entity holds at that moment. From
        // 40, steps of 4 reach 60 once the claim has counted; before that the bar stays at 40.
        // OnComplete then sets the exact value, which makes up for the lost remainder.
        var settings = new UIFlySettings
        {
            OnUpdate = () => _screen.UpdateProgressBar(Math.Min(shown += step, workshop.Experience), instant: false),
            OnComplete = () => _screen.UpdateProgressBar(workshop.Experience, instant: false),
        };
        var flyer = new UIFlyerSpriteDto(experienceSprite);
        return _uiFly.Run(new UIFlyRequest(experienceText.Transform, _screen.ProgressBarSpritePivot, flyer, flyers, settings));
    }

    private void OnJobChanged(WorkshopWorkspaceEntity workspace) => UpdateVisuals();

    private void OnStateChanged()
    {
        // The locked content still shows the previous state here, so this must be read before
        // UpdateVisuals. It tells a fresh unlock from other changes.
        var unlocked = lockedContent.ActiveSelf && Workspace.State == WorkshopWorkspaceState.Unlocked;
        if (!unlocked)
        {
            UpdateVisuals();
            return;
        }

        // The locked look stays until the delay is over, so that the burst and the new content
        // come together.
        Tweens.Later(unlockFXDelay, () =>
        {
            UpdateVisuals();
            burstFX.Play();
        }).Unscaled().For(this);
    }
}
