/*
 * Opens the settings screen's mailbox or the battle pass when its shortcut is clicked, and decides
 * when the pass shortcut shows. Starting wires the clicks and service events, then evaluates the
 * pass button once; later the unlock and initialization events evaluate it again, in whichever
 * order they come. Construct has to supply the services before Starting runs.
 */
using System;
using Engine;
using Tarnwick.Features;
using Tarnwick.Server.RewardPass;
using Tarnwick.Server.RewardPass.Entities;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Popups.Businesses;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.UIManagement;

/// <summary>The side panel with the shortcuts to the mailbox and to the reward passes.</summary>
public sealed class HUDButtonManager : CanvasComponent
{
    private ScreenManager _screenManager = null!;
    private RewardPassService _rewardPassService = null!;
    private FeatureService _featureService = null!;

    [Authored(Required = true)] private Button mailButton = null!;
    [Authored(Required = true)] private Button battlePassButton = null!;

    public void Construct(ScreenManager screenManager, RewardPassService rewardPassService, FeatureService featureService)
    {
        _screenManager = screenManager;
        _rewardPassService = rewardPassService;
        _featureService = featureService;
    }

    /// <summary>
    /// One active pass of the three kinds is enough: counts of 0, 0 and 1 give true.
    /// </summary>
    public bool PassAvailable() =>
        _rewardPassService.GetActive<RewardPassEntityVehicle>().Count > 0
        || _rewardPassService.GetActive<RewardPassEntityBusiness>().Count > 0
        || _rewardPassService.GetActive<RewardPassEntityUser>().Count > 0;

    public void OnClickMail()
    {
        // This check comes before the popup closes, so a missing settings screen throws and leaves
        // the business popup as it was.
        if (!_screenManager.TryGet<SettingsScreen>(out _)) throw new InvalidOperationException("Settings Screen not loaded");
        TryCloseBusiness();
        _screenManager.Open<SettingsScreen>(animate: true, settings => settings.ShowMailbox());
    }

    public void OnClickBattlePass()
    {
        TryCloseBusiness();
        _screenManager.LoadAndOpen("BattlePass");
    }

    protected override void Starting()
    {
        mailButton.OnClick.Add(OnClickMail);
        battlePassButton.OnClick.Add(OnClickBattlePass);
        _featureService.OnUnlocked += OnFeatureUnlocked;
        _rewardPassService.OnInitialized += ActivatePassButton;
        // Events raised before the subscriptions above were missed, so the current state is read
        // here.
        ActivatePassButton();
    }

    protected override void Destroying()
    {
        // Without this the services would keep a reference to the destroyed component and call it
        // on their next event.
        _featureService.OnUnlocked -= OnFeatureUnlocked;
        _rewardPassService.OnInitialized -= ActivatePassButton;
    }

    private void OnFeatureUnlocked(string feature)
    {
        if (feature == FeatureConstants.REWARD_PASS) ActivatePassButton();
    }

    private void ActivatePassButton()
    {
        // The order matters: passes are queried only once the feature is unlocked and the service
        // is initialized.
        if (_featureService.Unlocked(FeatureConstants.REWARD_PASS) && _rewardPassService.Initialized && PassAvailable()) battlePassButton.Show();
        else battlePassButton.HideInstant();
    }

    private void TryCloseBusiness() => _screenManager.Active?.Popups.Close<BusinessPopup>(animate: true);
}
