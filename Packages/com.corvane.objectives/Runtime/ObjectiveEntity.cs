/*
 * Keeps the changing state of one objective, whose fixed data is copied from its record at
 * creation, and announces changes through events. Completion and claim are stored as times only:
 * the default time means that it hasn't happened. ObjectiveService supplies these times and
 * listens to the events to complete an objective once its progress is full.
 */
using System;
using Corvane.Utility;
using Engine;

namespace Corvane.Objectives;

/// <summary>The game uses <c>Tarnwick.Objectives.ObjectiveEntity</c> instead.</summary>
public sealed class ObjectiveEntity(ObjectiveRecord record, string? catalogueId) : IObjectiveEntity, IDisposable
{
    public event Action<IObjectiveEntity>? OnUpdate;
    public event Action<IObjectiveEntity>? OnCompleted;
    public event Action<IObjectiveEntity>? OnClaimed;

    public string Id { get; } = record.Id;
    public string? CatalogueId { get; } = catalogueId;
    public string Title { get; } = record.Title;
    public AssetReference Sprite { get; } = record.Sprite;
    public int Progress { get; private set; }
    public int MaxProgress { get; } = record.MaxProgress;
    public DateTime CompletedAt { get; private set; }
    public DateTime ClaimedAt { get; private set; }
    public bool Completed => CompletedAt.NotDefault();
    public bool Claimed => ClaimedAt.NotDefault();

    public void Update(int progress)
    {
        var sum = Progress + progress;
        Progress = Math.Min(sum, MaxProgress);
        // At 5 of 5, adding -2 gives 3 and clears the completion; a claim stays.
        if (sum < MaxProgress) CompletedAt = default;
        OnUpdate?.Invoke(this);
    }

    public void Complete(DateTime dateTime)
    {
        CompletedAt = dateTime;
        // Filled before the event, so that listeners see full progress; OnUpdate isn't raised for
        // it.
        Progress = MaxProgress;
        OnCompleted?.Invoke(this);
    }

    public void Claim(DateTime dateTime)
    {
        ClaimedAt = dateTime;
        OnClaimed?.Invoke(this);
    }

    public void Dispose()
    {
        OnUpdate = null;
        OnCompleted = null;
        OnClaimed = null;
    }
}
