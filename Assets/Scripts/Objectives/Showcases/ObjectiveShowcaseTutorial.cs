using System;
using System.Threading;
using Engine;
using Tarnwick.Objectives.UI;
using Tarnwick.Players;
using Tarnwick.Tutorial;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Popups;

namespace Tarnwick.Objectives;

/// <summary>The ways that begin with the drone: to the map and to a raid.</summary>
public sealed record DroneHints(TutorialSequenceRecord Map, TutorialSequenceRecord Raid);

/// <summary>Some objectives lie on the map or are raids, and have no marker. For these, a tap on the objective panel points the way there.</summary>
public sealed class ObjectiveShowcaseTutorial(
    DroneHints hints, TutorialService tutorials, PlayerPlaceService place, ScreenManager screenManager, ObjectivePanelUI panel,
    CancellationToken sessionCanceller) : IInitialize, IDisposable
{
    /// <summary>The first step that the player sees from above. The one before leads him up.</summary>
    private const int StepFromAbove = 1;

    private readonly TutorialSequenceEntity _map = Find(hints.Map, tutorials);
    private readonly TutorialSequenceEntity _raid = Find(hints.Raid, tutorials);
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

    private static TutorialSequenceEntity Find(TutorialSequenceRecord record, TutorialService tutorials) =>
        tutorials.GetSequence(record.Id) ?? throw new ContentException($"The server lacks {record.Id}");

    private void OnPanelClicked(ObjectiveEntity objective)
    {
        if (screenManager.Active?.Popups.AnyOpen == true) return;
        // On the map, an arrow shows the district.
        if (objective.OnMap && place.Destination is not PlayerPlace.Map) PointTheWay(_map);
        else if (objective.IsRaid) PointTheWay(_raid);
        else Skip();
    }

    private void PointTheWay(TutorialSequenceEntity hint)
    {
        var step = place.Destination is PlayerPlace.Street ? 0 : StepFromAbove;
        if (hint.Accepted && hint.CurrentStepIndex == step) return;
        tutorials.BeginTutorial(hint, sessionCanceller);
        if (step > 0) tutorials.UpdateStep(hint, step, sessionCanceller);
    }

    private void OnScreenChanged(ActiveScreenChangeArgs change)
    {
        _whileScreenOpen.Clear();
        if (change.Opened?.Popups is { } popups) _whileScreenOpen.Add(() => popups.OnOpen += OnPopupOpen, () => popups.OnOpen -= OnPopupOpen);
    }

    private void OnPopupOpen(UIPopup popup) => Skip();

    private void Skip()
    {
        foreach (var hint in (TutorialSequenceEntity[])[_map, _raid])
            if (hint.Accepted) tutorials.SkipTutorial(hint, sessionCanceller);
    }
}
