using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using Engine;
using Tarnwick.Objectives;
using Tarnwick.Players;
using Tarnwick.UIManagement;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Tutorial;

/// <summary>Shows the dimmer, skip button and speaker that the current step asks for, and locks the controls while they need attention.</summary>
public sealed class TutorialUIHandler(
    UIManager uiManager, TutorialService service, ObjectiveService objectives, OverlayBackground overlayBackground, PlayerSpawner playerSpawner,
    PlayerPlaceService place, CancellationToken sessionCanceller)
    : IInitialize
{
    private const string RequestId = "TutorialUIHandler";
    private const float SecondsToAppear = 1;
    private const float SecondsToSeePointer = 6;

    private readonly HashSet<TutorialGuide> _guides = [];

    private SkipTutorialButton? _skipButton;
    private TutorialCharacterPreview? _preview;
    private TutorialSequenceEntity? _announced;
    private TutorialSequenceEntity? _ending;
    private double _stepStart;

    /// <summary>When the last line's first pointer came up. Null as long as none has, and 0 if the player doesn't need them.</summary>
    private double? _pointersStart;

    public event Action<TutorialCharacterPreview>? OnCharacterPreviewLoaded;

    /// <summary>Raised when a sequence wants the overlay, which shows only one at a time.</summary>
    public event Action<TutorialSequenceEntity>? OnAnnounced;

    public bool Loaded => _skipButton is not null && _preview is not null;

    /// <summary>The step that shows, or null.</summary>
    public TutorialStepRecord? CurrentStepRecord { get; private set; }

    /// <summary>Whether somebody speaks and waits for a tap.</summary>
    public bool Talking => CurrentStepRecord is { TutorialCharacterConfig.Enabled: true };

    /// <summary>Whether nobody speaks or is about to.</summary>
    public bool Quiet => _announced is null && !Talking;

    public void Initialize()
    {
        uiManager.PreloadUIComponent<TutorialCharacterPreview>(() =>
        {
            _preview = uiManager.GetUIComponent<TutorialCharacterPreview>()!;
            _preview.OnCharacterDialogueSkip += Continue;
            OnCharacterPreviewLoaded.TryInvoke(_preview);
            // The button loads second, so that it lies above the dialogue's tap area.
            uiManager.PreloadUIComponent<SkipTutorialButton>(() =>
            {
                _skipButton = uiManager.GetUIComponent<SkipTutorialButton>()!;
                _skipButton.OnButtonClicked += Skip;
                SetupStepUI(CurrentStepRecord);
            });
        });
        foreach (var sequence in service.GetSequences().Where(sequence => !sequence.Completed))
        {
            sequence.OnStepChanged += SetupStepUI;
            sequence.OnComplete += OnComplete;
            // The player doesn't wait for the server to confirm the last step.
            sequence.OnStepComplete += _ =>
            {
                if (sequence.CurrentStepIndex != sequence.MaxStep - 1) return;
                (_ending, _stepStart) = (sequence, Time.RealNow);
                ReleaseSequence(sequence);
            };
        }
    }

    /// <summary>The caller says with <see cref="EndAnnouncement"/> that the sequence shows, or never will.</summary>
    public void Announce(TutorialSequenceEntity sequence)
    {
        _announced = sequence;
        OnAnnounced.TryInvoke(sequence);
    }

    public void EndAnnouncement(TutorialSequenceEntity sequence)
    {
        if (_announced == sequence) _announced = null;
    }

    public void SetupStepUI(TutorialStepRecord? step)
    {
        if (step is null) return;
        var outdated = step is TalkRecord { Task.Id: var task } && objectives.Get(task) is { Completed: true };
        _stepStart = Time.RealNow;
        // The pointers that follow a line belong to it.
        if (step is TalkRecord) _pointersStart = outdated ? 0 : null;
        else _pointersStart ??= _stepStart;
        if (outdated) service.CompleteStep(step, sessionCanceller);
        else if (step.Hint) Release();
        else Show(step);
    }

    /// <summary>
    /// Whether a line that was heard after that moment has a pointer that came up only just now. The line of a newer lesson would take it
    /// away before the player can follow it.
    /// </summary>
    public bool PointsSince(double moment)
    {
        var elapsed = Time.RealNow - _stepStart;
        // Another lesson may follow when the server has confirmed the end of this one.
        if (_ending is not null) return elapsed < SecondsToSeePointer;
        if (_pointersStart is null || _pointersStart < moment) return false;
        // On the map, a pointer may show only when the player opens its district. Elsewhere, one that is out of sight, such as at a far
        // station, gets no more time than a popup takes to open.
        var inReach = place.Current is PlayerPlace.Map || _guides.Any(guide => guide.Live);
        return elapsed < (inReach ? SecondsToSeePointer : SecondsToAppear);
    }

    /// <summary>A pointer can show from now on, because its button does.</summary>
    public void AddGuide(TutorialGuide guide)
    {
        _guides.Add(guide);
        if (guide.Live) _stepStart = Time.RealNow;
    }

    public void RemoveGuide(TutorialGuide guide) => _guides.Remove(guide);

    /// <summary>The player doesn't need the pointers of this line.</summary>
    public void SkipPointers() => (_ending, _pointersStart) = (null, 0);

    /// <summary>Hides everything and unlocks the controls.</summary>
    public void Release() => Show(null);

    /// <summary>Releases the overlay only if it shows a step of this sequence.</summary>
    public void ReleaseSequence(TutorialSequenceEntity sequence)
    {
        if (CurrentStepRecord is { } step && sequence.Holds(step)) Release();
    }

    private void OnComplete(TutorialSequenceEntity sequence)
    {
        if (_ending == sequence) (_ending, _pointersStart) = (null, 0);
        ReleaseSequence(sequence);
    }

    private void Show(TutorialStepRecord? step)
    {
        CurrentStepRecord = step;
        var (dims, speaks) = (step is { EnableOverlay: true }, Talking);
        if (dims || speaks) playerSpawner.Player?.Controls.Disable(RequestId);
        else playerSpawner.Player?.Controls.Enable(RequestId);
        if (dims) overlayBackground.Show(RequestId);
        else overlayBackground.Hide(RequestId);
        if (step is { ShowSkipButton: true }) _skipButton?.Show();
        else _skipButton?.Hide();
        if (speaks) _preview?.SetTutorialCharacter(step!);
        else _preview?.Release();
    }

    private void Continue()
    {
        if (CurrentStepRecord is { } step) service.CompleteStep(step, sessionCanceller);
    }

    private void Skip()
    {
        if (CurrentStepRecord is not { } step) return;
        foreach (var sequence in service.GetSequencesWithStepRecord(step))
            if (sequence.IsLive(step)) service.SkipTutorial(sequence, sessionCanceller);
    }
}
