using System;

namespace Corvane.Objectives;

public interface IObjectiveEntity
{
    string Id { get; }
    string? CatalogueId { get; }
    int Progress { get; }
    int MaxProgress { get; }
    DateTime CompletedAt { get; }
    DateTime ClaimedAt { get; }
    bool Completed { get; }
    bool Claimed { get; }

    event Action<IObjectiveEntity>? OnUpdate;
    event Action<IObjectiveEntity>? OnCompleted;
    event Action<IObjectiveEntity>? OnClaimed;

    /// <summary>Adds to the progress, up to the maximum. Falling below it takes the completion back.</summary>
    void Update(int progress);

    void Complete(DateTime dateTime);

    void Claim(DateTime dateTime);
}
