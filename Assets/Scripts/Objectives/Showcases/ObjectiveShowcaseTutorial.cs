using System;
using System.Threading;
using Engine;
using Tarnwick.Drone;
using Tarnwick.Objectives.UI;
using Tarnwick.Tutorial;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Popups;

namespace Tarnwick.Objectives;

/// <summary>Some objectives lie on the map and have no marker. For these, a tap on the objective panel points the way to the map.</summary>
public sealed class ObjectiveShowcaseTutorial(
    TutorialSequenceRecord record, TutorialService tutorials, DroneManager droneManager, ScreenManager screenManager, ObjectivePanelUI panel,
    CancellationToken sessionCanceller) : IInitialize, IDisposable
{
    private const int MapButtonStep = 1;

    private readonly TutorialSequenceEntity _sequence = tutorials.GetSequence(record.Id) ?? throw new ContentException($"The server lacks {record.Id}");
    private readonly Subscriptions _whileScreenOpen = new();

    public void Initialize()
    {
        Skip();
        panel.OnClicked += OnPanelClicked;
        screenManager.OnActiveChanged += OnScreenChanged;
    }

    public void Dispose()
    {
        panel.OnClicked -= OnPanelClicked;
        screenManager.OnActiveChanged -= OnScreenChanged;
        _whileScreenOpen.Clear();
    }

    private void OnPanelClicked(ObjectiveEntity objective)
    {
        if (screenManager.Active?.Popups.AnyOpen == true) return;
        if (!objective.OnMap) Skip();
        else if (!tutorials.Accepting(_sequence)) PointTheWay();
    }

    private void PointTheWay()
    {
        if (_sequence.Accepted && (_sequence.CurrentStepIndex < MapButtonStep || droneManager.Active)) return;
        tutorials.BeginTutorial(_sequence, sessionCanceller);
        if (droneManager.Active) tutorials.UpdateStep(_sequence, MapButtonStep, sessionCanceller);
    }

    private void OnScreenChanged(ActiveScreenChangeArgs change)
    {
        _whileScreenOpen.Clear();
        if (change.Opened?.Popups is { } popups) _whileScreenOpen.Add(() => popups.OnOpen += OnPopupOpen, () => popups.OnOpen -= OnPopupOpen);
    }

    private void OnPopupOpen(UIPopup popup) => Skip();

    private void Skip()
    {
        if (_sequence.Accepted) tutorials.SkipTutorial(_sequence, sessionCanceller);
    }
}
