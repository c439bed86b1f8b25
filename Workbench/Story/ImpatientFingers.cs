using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Objectives;
using Tarnwick.Objectives.UI;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Popups.Businesses;
using Tarnwick.UIManagement.Popups.StartCityLevel;
using Tarnwick.UIManagement.Popups.Workshop.WorkshopCraft;
using Tarnwick.UIManagement.Popups.Workshop.WorkshopUpgrade;
using Tarnwick.UIManagement.Screens;
using static Workbench.Driver;

namespace Workbench;

/// <summary>
/// Until they are disposed, they tap Space about once a second, whatever shows, and walk on when something comes up under way. Neither may
/// buy or select anything that the player hasn't chosen.
/// </summary>
public sealed class ImpatientFingers : IDisposable
{
    private const double SecondsBetweenTaps = 1;

    /// <summary>How long he looks at what he has pressed on purpose.</summary>
    private const double SecondsAfterChoice = 3;

    /// <summary>These windows are about one purchase, so Space may make it.</summary>
    private static readonly Type[] Counters =
        [typeof(BusinessBuildPopup), typeof(BusinessUpgradePopup), typeof(WorkshopCraftPopup), typeof(WorkshopUpgradePopup), typeof(StartCityLevelPopup)];

    private readonly List<string> _faults = [];
    private readonly BlindSteps _steps = new();
    private Wealth? _had;
    private double _nextTap = Time.RealNow + SecondsBetweenTaps;

    /// <summary>The view that the last tap went to, or null if it may buy something there.</summary>
    private string? _view;

    /// <summary>What the player has selected himself.</summary>
    private RectTransform? _chosen;

    public ImpatientFingers() => FrameLoop.Add(FramePhase.Window, Move);

    /// <summary>What went wrong, and in which view.</summary>
    public IReadOnlyList<string> Faults => _faults;

    internal static RectTransform? Selected => FindAll<ButtonKeys>() is [var keys] ? keys.Selected : null;

    /// <summary>A lesson has him pay for something, such as his first upgrade.</summary>
    private static bool IsTaught => FindAll<Button>().Exists(button => button.PointedAt);

    /// <summary>The story has sent him to a building site or to his bench, where he hands over what it takes.</summary>
    private static bool Brings =>
        Get<ObjectivePanelUI>().Objective is { Completed: false, Type: ObjectiveType.CONSTRUCTION or ObjectiveType.TOOL_CRAFTING };

    private static Component? View =>
        Get<ScreenManager>().Active is { } screen ? screen.Popups.Active.LastOrDefault(popup => !popup.Banner) ?? (Component)screen : null;

    public void Dispose()
    {
        FrameLoop.Remove(FramePhase.Window, Move);
        _steps.Stop();
    }

    private void Move()
    {
        if (ServicesOf("Game") is null) return;
        if (_steps.FindMisled() is { } misled) _faults.Add($"A step in {View?.GetType().Name} selected {misled.Name}.");
        if (Selecting)
        {
            CountLosses();
            _steps.Stop();
            (_view, _chosen, _nextTap) = (null, Selected, Time.RealNow + SecondsAfterChoice);
        }
        else if (Time.RealNow >= _nextTap)
        {
            CountLosses();
            Tap();
        }
        else _steps.WalkOn();
    }

    private void Tap()
    {
        if (Selected != _chosen) _chosen = null;
        var view = View;
        var mayBuy = _chosen is not null || IsTaught || Counters.Contains(view?.GetType()) || (view is GameplayScreen && Brings);
        (_view, _nextTap) = (mayBuy ? null : view?.GetType().Name ?? "no view", Time.RealNow + SecondsBetweenTaps);
        Input.Press(Key.Space);
        Input.Release(Key.Space);
    }

    /// <summary>Compares what the player has with what he had at the last tap.</summary>
    private void CountLosses()
    {
        if (Wealth.Take() is not { } has) return;
        if (_view is not null && has.SpentSince(_had) is not "" and var losses) _faults.Add($"A tap in {_view} took {losses}.");
        _had = has;
    }
}
