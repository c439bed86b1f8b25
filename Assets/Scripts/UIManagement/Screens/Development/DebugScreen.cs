/*
 * Forwards button presses to the debug manager and shows the state of three switches. Level
 * buttons that step through a list pass their result to Answer, which shows a hint if nothing
 * loads. Switch buttons change the manager first and then call ShowSwitches, which reads all three
 * states back. The screen keeps no switch state of its own.
 */
using System.Numerics;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.UIManagement.Hints;

namespace Tarnwick.UIManagement.Screens;

/// <summary>The developer's panel. Each button calls one operation of the <see cref="DebugManager"/>.</summary>
public sealed class DebugScreen : UIScreen
{
    private const string ON_LABEL = "<color=green>ON</color>";
    private const string OFF_LABEL = "<color=red>OFF</color>";

    [Authored(Required = true)] private Label adBreaksTitle = null!;
    [Authored(Required = true)] private DebugScreenHeistPanel heistPanel = null!;

    private AssetContentRecord _content = null!;
    private DebugManager _debugManager = null!;

    [Authored(Required = true)] public Label FastForwardStatusText { get; private set; } = null!;

    [Authored(Required = true)] public Label OneTapModeTitle { get; private set; } = null!;

    /// <summary>
    /// Keeps only the content record of the asset manager, which holds the quick access level and
    /// the main and debug level lists.
    /// </summary>
    public void Construct(AssetManager assetManager, DebugManager debugManager) => (_content, _debugManager) = (assetManager.Content, debugManager);

    [Callable]
    public void OnClickBack()
    {
        // Leaving through this button turns the shortcuts on, whatever their state was.
        // DebugScreenHeistPanel does the same when a heist loads.
        _debugManager.ToggleShortcuts(true);
        ScreenManager.OpenPrevious(animate: true);
    }

    [Callable] public void OnClickRestartLevel() => _debugManager.RestartLevel();

    [Callable] public void OnClickQuickAccessLevel() => _debugManager.LoadLevel(_content.QuickAccessLevel);

    [Callable] public void OnClickPreviousMainLevel() => Answer(_debugManager.LoadPreviousLevel(_content.MainLevels));

    [Callable] public void OnClickNextMainLevel() => Answer(_debugManager.LoadNextLevel(_content.MainLevels));

    [Callable] public void OnClickPreviousDebugLevel() => Answer(_debugManager.LoadPreviousLevel(_content.DebugLevels));

    [Callable] public void OnClickNextDebugLevel() => Answer(_debugManager.LoadNextLevel(_content.DebugLevels));

    [Callable] public void OnClickCompleteObjective() => _debugManager.CompleteActiveObjective();

    [Callable] public void OnClickOpenHeistPanel() => heistPanel.Open();

    [Callable] public void OnClickToggleIngameConsole() => _debugManager.ToggleIngameConsole();

    [Callable]
    public void OnClickOneTapMode()
    {
        _debugManager.ToggleOneTapMode();
        ShowSwitches();
    }

    [Callable]
    public void OnClickAllowFastForward()
    {
        _debugManager.ToggleFastForward();
        ShowSwitches();
    }

    [Callable]
    public void OnClickAdBreaks()
    {
        // Ads have separate calls for on and off, so the present state picks the one to make.
        if (_debugManager.AdsEnabled) _debugManager.DisableAds();
        else _debugManager.EnableAds();
        ShowSwitches();
    }

    protected override void Open()
    {
        base.Open();
        // The switches may have changed while the screen was closed, so the labels are read afresh
        // on each opening.
        ShowSwitches();
    }

    /// <summary>
    /// Takes the result of a level request, where false means that no level is being loaded.
    /// </summary>
    private void Answer(bool loads)
    {
        // The hint sits in the middle of the window: a size of 1920 by 1080 puts it at (960, 540,
        // 0).
        if (!loads) UIManager.ShowHint(new HintUIRequest("There is no other level", null, new Vector3(Window.Size / 2, 0)));
    }

    private static string LabelOf(bool on) => on ? ON_LABEL : OFF_LABEL;

    /// <summary>
    /// Must run after a switch has changed, since it shows what the manager reports and does not
    /// flip the labels itself.
    /// </summary>
    private void ShowSwitches()
    {
        FastForwardStatusText.Text = LabelOf(_debugManager.GetFastForwardState());
        OneTapModeTitle.Text = LabelOf(_debugManager.OneTapModeEnabled);
        adBreaksTitle.Text = LabelOf(_debugManager.AdsEnabled);
    }
}
