using System;
using System.Linq;
using Engine;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.Businesses;
using Tarnwick.UIManagement.Popups.ReceiveTool;
using Tarnwick.UIManagement.Screens;
using Tarnwick.UIManagement.Screens.Workshop;

namespace Tarnwick.Objectives.UI;

/// <summary>Fits the objective panel to the open screen and its popups: it hides the panel, moves it, and draws it in front or behind.</summary>
public sealed class ObjectivePanelToggler(ScreenManager screenManager, ObjectivePanelUI panel, ObjectivePanelUIAnimations animations)
    : IInitialize, IDisposable
{
    private const string ScreenRequest = "Opened";
    private const string PopupRequest = "PopupInterruption";

    private readonly Subscriptions _whileScreenOpen = new();
    private int _behindScreens;
    private int _overCity;

    public void Initialize()
    {
        _behindScreens = _overCity = panel.GetSortingOrder();
        screenManager.OnActiveChanged += OnScreenChanged;
    }

    public void Dispose()
    {
        screenManager.OnActiveChanged -= OnScreenChanged;
        _whileScreenOpen.Clear();
    }

    private void OnScreenChanged(ActiveScreenChangeArgs change)
    {
        _whileScreenOpen.Clear();
        // After the drone, the panel is back in its place when the player has landed.
        if (change.Opened is not OverviewScreen) animations.MoveToGameplay();
        if (change.Opened is not { } screen) return;
        _whileScreenOpen.Add(() => screen.Popups.OnOpen += OnPopupOpen, () => screen.Popups.OnOpen -= OnPopupOpen);
        _whileScreenOpen.Add(() => screen.Popups.OnClose += OnPopupClose, () => screen.Popups.OnClose -= OnPopupClose);
        if (screen.HideObjectivePanel) panel.HideInstant(ScreenRequest);
        else panel.ShowInstant(ScreenRequest);
        if (screen is OverviewScreen) animations.MoveToOverview();
        Fit(closed: null);
    }

    private void OnPopupOpen(UIPopup popup) => Fit(closed: null);

    private void OnPopupClose(UIPopup popup) => Fit(popup);

    private void Fit(UIPopup? closed)
    {
        if (screenManager.Active is not { } screen) return;
        var popups = screen.Popups.Active.Where(popup => popup != closed && !popup.Banner).ToList();
        // These popups celebrate by themselves, and the objective's own celebration waits for them.
        if (popups.Exists(popup => popup is ReceiveToolPopup or BusinessUpgradeCompletedPopup)) panel.HideInstant(PopupRequest);
        else panel.Show(PopupRequest);

        if (screen is GameplayScreen or OverviewScreen or WorkshopScreen && popups.TrueForAll(popup => popup is BusinessPopup))
            panel.SetSortingOrder(_overCity = (popups.LastOrDefault()?.SortingOrder ?? screen.Canvas!.SortingOrder) + 1);
        // A screen that has set an order of its own keeps it.
        else if (panel.GetSortingOrder() == _overCity) panel.SetSortingOrder(_behindScreens);
    }
}
