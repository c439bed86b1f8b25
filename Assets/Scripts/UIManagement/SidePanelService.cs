using System;
using Engine;
using Tarnwick.Cutscenes;
using Tarnwick.Players;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.UIManagement;

/// <summary>
/// The side panels belong to the street and to what the overview shows. They are hidden in runs, cutscenes and other screens, and on the way
/// from one place to the next, because arriving opens another screen over whatever they have opened.
/// </summary>
public sealed class SidePanelService(UIManager uiManager, ScreenManager screenManager, PlayerPlaceService place, CutsceneHandler cutsceneHandler)
    : IInitialize, IDisposable
{
    private bool Wanted => !place.OnTheWay && place.Current is not PlayerPlace.Run && !cutsceneHandler.Playing
        && screenManager.Active is GameplayScreen or OverviewScreen { ShowsLocation: false };

    public void Initialize()
    {
        place.OnChanged += Refresh;
        screenManager.OnActiveChanged += OnScreenChanged;
        cutsceneHandler.OnPlay += OnCutscene;
        cutsceneHandler.OnStop += OnCutscene;
    }

    public void Dispose()
    {
        place.OnChanged -= Refresh;
        screenManager.OnActiveChanged -= OnScreenChanged;
        cutsceneHandler.OnPlay -= OnCutscene;
        cutsceneHandler.OnStop -= OnCutscene;
    }

    public void Refresh()
    {
        if (Wanted) uiManager.ShowSidePanels();
        else uiManager.HideSidePanels();
    }

    private void OnScreenChanged(ActiveScreenChangeArgs change) => Refresh();

    private void OnCutscene(Cutscene cutscene) => Refresh();
}
