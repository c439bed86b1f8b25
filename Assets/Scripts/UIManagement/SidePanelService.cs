using System;
using Engine;
using Tarnwick.Cutscenes;
using Tarnwick.Levels;

namespace Tarnwick.UIManagement;

/// <summary>The side panels belong to the street and the overview: other screens, timed runs and cutscenes hide them.</summary>
public sealed class SidePanelService(UIManager uiManager, ScreenManager screenManager, LevelManager levelManager, CutsceneHandler cutsceneHandler)
    : IInitialize, IDisposable
{
    public void Initialize()
    {
        screenManager.OnActiveChanged += OnActiveScreenChanged;
        cutsceneHandler.OnPlay += OnCutscenePlay;
        cutsceneHandler.OnStop += OnCutsceneComplete;
    }

    public void Dispose()
    {
        screenManager.OnActiveChanged -= OnActiveScreenChanged;
        cutsceneHandler.OnPlay -= OnCutscenePlay;
        cutsceneHandler.OnStop -= OnCutsceneComplete;
    }

    private void OnActiveScreenChanged(ActiveScreenChangeArgs change)
    {
        if (change.Opened is null || (levelManager.Active?.Entity is not ICityLevelEntity && HubScreenService.IsHub(change.Opened))) uiManager.ShowSidePanels();
        else uiManager.HideSidePanels();
    }

    private void OnCutscenePlay(Cutscene cutscene) => uiManager.HideSidePanels();

    private void OnCutsceneComplete(Cutscene cutscene) => uiManager.ShowSidePanels();
}
