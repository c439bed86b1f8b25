using Engine;
using Tarnwick.Objectives.UI;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.BlackBars;
using Tarnwick.UIManagement.Fly;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.Cutscenes;

/// <summary>Clears the window for a cutscene, and brings the interface back afterwards.</summary>
public sealed class CutsceneStage(UIManager uiManager, ScreenManager screenManager, UIFly uiFly, ObjectivePanelUI objectivePanel)
{
    public const string RequestId = "Cutscene";

    /// <summary>Buttons would stand between the bars while these leave the window.</summary>
    private const float BarsLeave = 0.45f;

    private Tween? _return;

    public void ShowBars(BlackBarTheme theme) => uiManager.GetUIComponent<BlackBars>()?.Show(theme);

    public void HideBars()
    {
        if (uiManager.IsAlive()) uiManager.GetUIComponent<BlackBars>()?.Hide();
    }

    public void HideInterface()
    {
        _return?.Kill();
        screenManager.CloseAll();
        uiManager.UIResourcePanel.Hide(RequestId);
        objectivePanel.HideInstant(RequestId);
        uiFly.CanvasGroup.Alpha = 0;
    }

    public void ShowInterface()
    {
        // A cutscene also ends when the whole game scene is unloaded.
        if (!uiManager.IsAlive()) return;
        _return?.Kill();
        _return = Tweens.Later(BarsLeave, BringBack).Unscaled().For(uiManager);
    }

    private void BringBack()
    {
        uiManager.UIResourcePanel.Show(RequestId);
        if (objectivePanel.IsAlive()) objectivePanel.Show(RequestId);
        uiFly.CanvasGroup.Alpha = 1;
        // The film may have led to another screen, such as the map.
        if (screenManager.Active is null or EmptyScreen && screenManager.TryGet<GameplayScreen>(out var gameplay) && gameplay.IsAlive())
            screenManager.Open<GameplayScreen>(animate: true);
    }
}
