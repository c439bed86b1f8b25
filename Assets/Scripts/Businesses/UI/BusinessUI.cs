/*
 * Shows one of four things over a business, chosen by whether the player is inside the zone and
 * whether an upgrade runs: the indicator, the manage button, or the large or squeezed progress
 * panel. Starting fills in the icons and subscribes; after that, zone, upgrade and culling events
 * call Refresh. The tick each second calls only RefreshOffers, for the skip button and the upgrade
 * icon, which can change without an event. Clicks open popups, and a closing business popup calls
 * Refresh again to bring the hidden manage button back.
 */
using Corvane.Tickwell;
using Engine;
using Tarnwick.Ads;
using Tarnwick.Core;
using Tarnwick.Interactions;
using Tarnwick.Interactions.UI;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.Businesses;
using Tarnwick.UIManagement.Popups.Skip;
using Tarnwick.Worlds;

namespace Tarnwick.Businesses.UI;

/// <summary>The panel over a business. It leads to the business popups, and shows the timer while an upgrade runs.</summary>
public sealed class BusinessUI : WorldUI
{
    private BusinessEntity _entity = null!;
    private Interaction _interaction = null!;
    private ScreenManager _screens = null!;
    private ISatellite _satellite = null!;
    private ITicker _ticker = null!;
    private IConfig _config = null!;
    private InfoPopupFactory _infoPopups = null!;
    private Supervisor _supervisor = null!;
    private BusinessUpgradeableService _upgradeable = null!;

    [Authored(Required = true)] private InteractionIndicator indicator = null!;
    [Authored(Required = true)] private Button manageButton = null!;
    [Authored(Required = true)] private Label manageLabel = null!;
    [Authored(Required = true)] private SceneObject upgradeIcon = null!;

    /// <summary>It shows while the player is inside the zone, and the squeezed one while he is outside.</summary>
    [Authored(Required = true)] private ProgressPanel progressPanel = null!;

    [Authored(Required = true)] private ProgressPanel squeezedProgressPanel = null!;
    [Authored(Required = true)] private Button skipButton = null!;

    /// <summary>
    /// False without a running upgrade. The limit itself still counts: with a minimum of 60, a
    /// timer with exactly 60 seconds left can be skipped, and one with 59.9 cannot.
    /// </summary>
    public bool SkipAvailable => _entity.UpgradeTimer is { } timer && _supervisor.GetRemainingDuration(timer).TotalSeconds >= _config.SkipAdAvailableMin;

    public bool UpgradeAvailable => _upgradeable.Upgradeable(_entity);

    protected override bool ShouldCullCanvas => base.ShouldCullCanvas || !_entity.Unlocked;

    public void Construct(
        BusinessEntity entity, Interaction interaction, ScreenManager screenManager, ISatellite satellite, ITicker ticker, IConfig config,
        InfoPopupFactory infoPopups, Supervisor supervisor, BusinessUpgradeableService upgradeable)
    {
        (_entity, _interaction, _screens, _satellite, _ticker) = (entity, interaction, screenManager, satellite, ticker);
        (_config, _infoPopups, _supervisor, _upgradeable) = (config, infoPopups, supervisor, upgradeable);
    }

    [Callable]
    public void OnClickManage()
    {
        // With no active screen, or one without popups, the click ends before the button is
        // hidden. Otherwise no popup would open whose closing could bring the button back.
        if (_screens.Active?.Popups is not { } popups) return;
        // The button stays away while the popup is open; OnPopupClosed shows it again if the state
        // still calls for it.
        manageButton.Hide();
        // A level below 1 means that the business is not built yet, so there are no components to
        // manage.
        if (_entity.Level < 1) popups.Open<BusinessBuildPopup>(new OpenRequest { Context = new BusinessPopupContext(_entity, OnPopupClosed) });
        else popups.Open<BusinessComponentsPopup>(new OpenRequest { Context = new BusinessComponentsPopupContext(_entity, OnPopupClosed) });
    }

    [Callable]
    public void OnClickSkip()
    {
        // Being offline is answered first, with a note above the button. Online, a click that
        // arrives after the timer has gone does nothing.
        if (!_satellite.Available) _infoPopups.CreateAbove(skipButton.RectTransform, "Not Available");
        else if (_entity.UpgradeTimer is { } timer)
            _screens.OpenPopup<SkipPopup>(new OpenRequest
            {
                Context = new SkipPopupContext(_entity.Id.Value, AdPlacements.BusinessUpgradeSkip, timer), SkipQueue = true,
            });
    }

    protected override void Starting()
    {
        base.Starting();
        indicator.IconLoadableImage.SetSprite(_entity.Sprite);
        progressPanel.OutputIcon.SetSprite(_entity.Sprite);
        squeezedProgressPanel.OutputIcon.SetSprite(_entity.Sprite);

        var subscriptions = new Subscriptions(this);
        subscriptions.Add(_interaction.OnInteractionEnter, Refresh);
        subscriptions.Add(_interaction.OnInteractionExit, Refresh);
        subscriptions.Add(() => _entity.OnUpgrade += Refresh, () => _entity.OnUpgrade -= Refresh);
        subscriptions.Add(() => _entity.OnUpgraded += Refresh, () => _entity.OnUpgraded -= Refresh);
        subscriptions.AddEverySecond(_ticker, RefreshOffers);
        // Added before UpdateCanvasCulling runs below, so a change of culling found there
        // refreshes the panel too.
        OnCanvasCulledChanged += Refresh;
        Refresh();
        UpdateCanvasCulling();
    }

    private static void SetVisible(Button button, bool visible)
    {
        if (visible) button.Show();
        else button.Hide();
    }

    private void ShowTimer(ProgressPanel panel, bool visible)
    {
        // The timer is assigned only when it differs, so a refresh for another reason leaves a
        // running bar alone. A finished upgrade passes null on in the same way.
        if (panel.ProgressBar.Timer != _entity.UpgradeTimer) panel.ProgressBar.Timer = _entity.UpgradeTimer;
        // The title names the level being worked towards: at level 3 it reads "Level 4", and at
        // level 0 "Building".
        panel.Title = _entity.Level < 1 ? "Building" : $"Level {_entity.Level + 1}";
        panel.SetVisible(visible);
    }

    private void Refresh()
    {
        // The two flags give four cases, and each shows exactly one element. Inside without an
        // upgrade, for example, only the manage button passes its test; inside with one, only
        // progressPanel does.
        var (inside, upgrading) = (_interaction.Occupied, _entity.UpgradeTimer is not null);
        indicator.SetVisible(!inside && !upgrading);
        manageLabel.Text = _entity.Level < 1 ? "Build" : "Manage";
        SetVisible(manageButton, inside && !upgrading);
        ShowTimer(progressPanel, inside && upgrading);
        ShowTimer(squeezedProgressPanel, !inside && upgrading);
        // Comes last because RefreshOffers reads whether the manage button is visible, which was
        // set above.
        RefreshOffers();
    }

    /// <summary>The skip runs out with the timer, and an upgrade may become affordable while the player empties the safe.</summary>
    private void RefreshOffers()
    {
        SetVisible(skipButton, _interaction.Occupied && SkipAvailable);
        // Whether an upgrade is available is worked out only while the button that carries the
        // icon can be seen.
        if (manageButton.Visible) upgradeIcon.SetActive(UpgradeAvailable);
    }

    private void OnPopupClosed()
    {
        // The popup may outlive this panel, for instance when the panel is destroyed while the
        // popup is open.
        if (this.IsAlive()) Refresh();
    }
}
