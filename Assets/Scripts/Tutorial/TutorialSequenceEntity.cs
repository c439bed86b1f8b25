using System;
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Tutorial;

/// <summary>How far the player is in one tutorial. Only the <see cref="TutorialService"/> should change it.</summary>
public sealed class TutorialSequenceEntity(TutorialSequenceRecord record)
{
    public event Action<TutorialSequenceEntity>? OnAccepted;

    /// <summary>Raised with the first step, for which <see cref="OnStepChanged"/> isn't raised.</summary>
    public event Action<TutorialStepRecord?>? OnBegin;

    public event Action<TutorialStepRecord?>? OnStepComplete;
    public event Action<TutorialStepRecord?>? OnStepChanged;

    /// <summary>Raised before <see cref="CompletedAt"/> is stored.</summary>
    public event Action<TutorialSequenceEntity>? OnComplete;

    public event Action<TutorialSequenceEntity>? OnCancel;

    public string Id => record.Id;
    public int MaxStep => StepRecords.Count;
    public bool Repeatable => record.Repeatable;
    public IReadOnlyList<TutorialStepRecord> StepRecords => record.TutorialStepRecords;
    public int CurrentStepIndex { get; private set; }
    public DateTime CompletedAt { get; private set; }

    /// <summary>True while the sequence runs.</summary>
    public bool Accepted { get; private set; }

    /// <summary>A repeatable sequence is never completed.</summary>
    public bool Completed => CompletedAt > DateTime.UnixEpoch;

    /// <summary>Null after the last step.</summary>
    public TutorialStepRecord? CurrentStep => CurrentStepIndex >= 0 && CurrentStepIndex < MaxStep ? StepRecords[CurrentStepIndex] : null;

    public TutorialStepRecord? GetCurrentStepRecord() => CurrentStep;

    /// <summary>Whether the sequence runs and waits at this step.</summary>
    public bool IsLive(TutorialStepRecord step) => Accepted && !Completed && CurrentStep?.Id == step.Id;

    public bool Holds(TutorialStepRecord step) => StepRecords.Any(own => own.Id == step.Id);

    public bool StepCompleted(TutorialStepRecord step) =>
        Completed ? StepRecords.Contains(step) : Accepted && StepRecords.Take(CurrentStepIndex).Contains(step);

    public void SetCurrentStep(int index)
    {
        CurrentStepIndex = index;
        if (Repeatable) OnStepChanged.TryInvoke(CurrentStep);
    }

    public void Accept() => Accepted = true;

    public void Begin()
    {
        (CurrentStepIndex, Accepted) = (0, true);
        OnAccepted.TryInvoke(this);
        OnBegin.TryInvoke(CurrentStep);
    }

    public void CompleteStep()
    {
        OnStepComplete.TryInvoke(CurrentStep);
        if (CurrentStepIndex < MaxStep && ++CurrentStepIndex < MaxStep) OnStepChanged.TryInvoke(CurrentStep);
    }

    public void Complete(DateTime time)
    {
        Accepted = false;
        OnComplete.TryInvoke(this);
        if (Repeatable) CurrentStepIndex = 0;
        else CompletedAt = time;
    }

    public void Cancel()
    {
        (CurrentStepIndex, Accepted) = (0, false);
        OnCancel.TryInvoke(this);
    }
}
