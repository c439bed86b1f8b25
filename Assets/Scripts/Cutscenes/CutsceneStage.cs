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

    public void ShowBars(BlackBarTheme theme) => uiManager.GetUIComponent<BlackBars>()?.Show(theme);

    public void HideBars()
    {
        if (uiManager.IsAlive()) uiManager.GetUIComponent<BlackBars>()?.Hide();
    }

    public void HideInterface()
    {
        screenManager.CloseAll();
        uiManager.UIResourcePanel.Hide(RequestId);
        objectivePanel.HideInstant(RequestId);
        uiFly.CanvasGroup.Alpha = 0;
    }

    public void ShowInterface()
    {
        // A cutscene also ends when the whole game scene is unloaded.
        if (!uiManager.IsAlive()) return;
        uiManager.UIResourcePanel.Show(RequestId);
        if (objectivePanel.IsAlive()) objectivePanel.Show(RequestId);
        uiFly.CanvasGroup.Alpha = 1;
        if (screenManager.TryGet<GameplayScreen>(out var gameplay) && gameplay.IsAlive() && screenManager.Active != gameplay)
            screenManager.Open<GameplayScreen>(animate: true);
    }
}
