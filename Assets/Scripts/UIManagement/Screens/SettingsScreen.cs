/*
 * Shows and changes the device's settings, and leads to the mailbox, the debug screen, the
 * previous screen or out of the game. The quality and vibration buttons write to the
 * SettingsManager and then redraw their controls from the level it holds, so the controls keep no
 * state of their own. Open brings the page up to date and then chooses the tab.
 */
using Engine;
using Packages.Vibration;
using Tarnwick.AssetManagement;
using Tarnwick.GameSettings;
using Tarnwick.Levels;
using Tarnwick.Players;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.Mail;
using Tarnwick.UIManagement.Screens.Settings;
using Tarnwick.UIManagement.Tabs;
using Tarnwick.Utility.GameInfo;
using QualityLevel = Tarnwick.Utility.DeviceInfo.QualityLevel;

namespace Tarnwick.UIManagement.Screens;

/// <summary>The pause screen, with pages for the device's settings, the account and the mailbox. Every change takes effect at once.</summary>
public sealed class SettingsScreen : UIScreen
{
    private const string DebugScreen = "Debug";

    private SettingsManager _settings = null!;
    private AssetManager _assetManager = null!;
    private ConfirmationPopup _confirmation = null!;
    private PlayerPlaceService _place = null!;
    private LevelManager _levels = null!;

    [Authored(Required = true)] private TabGroup tabGroup = null!;
    [Authored(Required = true)] private Tab mailTab = null!;
    [Authored(Required = true)] private SettingsGraphicsToggleButton[] qualityButtons = [];
    [Authored(Required = true)] private SceneObject vibrationRow = null!;
    [Authored(Required = true)] private Toggle vibrationToggle = null!;
    [Authored(Required = true)] private Label vibrationLabel = null!;

    /// <summary>The colour of the label for each vibration level.</summary>
    [Authored(Required = true)] private Color[] vibrationColors = [];

    [Authored(Required = true)] private Label versionLabel = null!;
    [Authored(Required = true)] private Button debugButton = null!;

    /// <summary>The time of a run goes on while the player is here.</summary>
    [Authored(Required = true)] private TimerUI runClock = null!;

    public void Construct(
        SettingsManager settings, AssetManager assetManager, ConfirmationPopup confirmation, PlayerPlaceService place, LevelManager levels) =>
        (_settings, _assetManager, _confirmation, _place, _levels) = (settings, assetManager, confirmation, place, levels);

    public void ShowMailbox() => mailTab.Select();

    /// <summary>
    /// The buttons are all redrawn, because the one for the previous level has to go off.
    /// </summary>
    [Callable]
    public void QualityButton(QualityLevel level)
    {
        _settings.Quality.Set(level);
        RefreshQuality();
    }

    /// <summary>
    /// Goes round the levels by number, with the count of authored buttons as the limit: with three
    /// buttons, level 2 gives (2 + 1) % 3 = 0. This needs at least one button, and levels numbered
    /// from 0 without gaps.
    /// </summary>
    [Callable]
    public void StepQuality() => QualityButton((QualityLevel)(((int)_settings.Quality.CurrentLevel + 1) % qualityButtons.Length));

    [Callable]
    public void VibrationButton()
    {
        // Only None switches to Full; whatever else is set goes to None.
        var on = _settings.Vibration.CurrentLevel == Vibration.Level.None;
        _settings.Vibration.Set(on ? Vibration.Level.Full : Vibration.Level.None);
        // Comes after the new level is stored, as until then vibration was off. Switching off
        // plays nothing.
        if (on) Vibration.Play(Vibration.Type.Selection);
        RefreshVibration();
    }

    [Callable]
    public void DebugButton() => ScreenManager.LoadAndOpen(DebugScreen);

    [Callable]
    public void OnClickBack() => ScreenManager.OpenPrevious(animate: true);

    /// <summary>Nobody can come back to a run.</summary>
    [Callable]
    public void OnClickExit()
    {
        // Only a run is lost by leaving, so elsewhere the game quits without a question.
        if (_place.Current is not PlayerPlace.Run) App.Quit();
        else _confirmation.Open(new ConfirmationPopupOpenRequest(
            "Leave now?", "You're in the middle of a run. If you leave, it's lost.", "Stay", "Leave game",
            ConfirmButtonAction: App.Quit, ShowCancelButton: true, ShowConfirmButton: true, ConfirmsLoss: true));
    }

    protected override void Open()
    {
        base.Open();
        versionLabel.Text = $"Version: {VersionInfo.Full}";
        // The remote configuration has to allow the panel and the screen has to be found among the
        // assets, so the button isn't offered for a screen that can't be loaded.
        debugButton.Object.SetActive(PlexoraConfig.remoteConfig.debugPanelEnabled && ViewKeys.TryGetScreen(_assetManager, DebugScreen, out _));
        vibrationRow.SetActive(Device.Android is not null);
        // Null without an active level, and also when its entity is not a city level. The clock is
        // then hidden.
        runClock.Timer = (_levels.Active?.Entity as ICityLevelEntity)?.Timer;
        runClock.Object.SetActive(runClock.Timer is not null);
        RefreshQuality();
        RefreshVibration();
        // Has to come before the check for an open letter, which would otherwise lose its mailbox
        // page to the first tab.
        tabGroup.SelectFirstTab();
        // A letter over which the player has looked into the shop still lies on the mailbox.
        if (Popups.TryGetActive<MailPopup>(out _)) ShowMailbox();
    }

    protected override void Closed()
    {
        // Keeps a page such as the mailbox from staying selected while the screen is closed.
        tabGroup.SelectFirstTab();
        base.Closed();
    }

    private void RefreshQuality()
    {
        foreach (var button in qualityButtons) button.Show(_settings.Quality.CurrentLevel);
    }

    /// <summary>
    /// The toggle and the text know only Full as "On", while the colour follows the exact level.
    /// The level's number is the index, so vibrationColors needs an entry for each level, in their
    /// order.
    /// </summary>
    private void RefreshVibration()
    {
        var level = _settings.Vibration.CurrentLevel;
        vibrationToggle.Set(level == Vibration.Level.Full, notify: false);
        (vibrationLabel.Text, vibrationLabel.Color) = (vibrationToggle.IsOn ? "On" : "Off", vibrationColors[(int)level]);
    }
}
