using System;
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
    TutorialPointers pointers, CancellationToken sessionCanceller)
    : IInitialize
{
    private const string RequestId = "TutorialUIHandler";

    private SkipTutorialButton? _skipButton;
    private TutorialCharacterPreview? _preview;
    private TutorialSequenceEntity? _announced;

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
            sequence.OnComplete += pointers.ConfirmEnd;
            sequence.OnComplete += ReleaseSequence;
            // The player doesn't wait for the server to confirm the last step.
            sequence.OnStepComplete += _ =>
            {
                if (sequence.CurrentStepIndex != sequence.MaxStep - 1) return;
                pointers.End(sequence);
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
        pointers.BeginStep(step, outdated);
        if (outdated) service.CompleteStep(step, sessionCanceller);
        else if (step.Hint) Release();
        else Show(step);
    }

    /// <summary>Hides everything and unlocks the controls.</summary>
    public void Release() => Show(null);

    /// <summary>Releases the overlay only if it shows a step of this sequence.</summary>
    public void ReleaseSequence(TutorialSequenceEntity sequence)
    {
        if (CurrentStepRecord is { } step && sequence.Holds(step)) Release();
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
