using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.AssetManagement;
using Tarnwick.Server.Tutorials;

namespace Tarnwick.Tutorial;

/// <summary>Creates each tutorial's entity from the server's record at first use. From then on the entity is the truth.</summary>
public sealed class TutorialRepository(AssetManager assetManager, TutorialsSystem system, TutorialEntityFactory factory)
{
    // A failed creation is cached as null, so that it is logged only once.
    private readonly Dictionary<string, TutorialSequenceEntity?> _entities = [];

    public TutorialSequenceEntity? GetSequenceEntity(string id) => _entities.TryGetValue(id, out var entity) ? entity : _entities[id] = factory.Create(id);

    public TutorialSequenceEntity[] GetSequenceEntities() => assetManager.Database.TryGet<TutorialSequenceRecord>(out var records)
        ? [.. records.Select(record => GetSequenceEntity(record.Id)).OfType<TutorialSequenceEntity>()]
        : throw new OperationCanceledException("TutorialSequenceRecords not found");

    public TutorialSequenceEntity[] GetSequenceEntitiesWithStepRecord(TutorialStepRecord step) =>
        [.. GetSequenceEntities().Where(entity => entity.Holds(step))];

    public Task BeginTutorial(TutorialSequenceEntity entity, CancellationToken canceller) =>
        entity.Accepted ? UpdateStep(entity, 0, canceller) : system.AcceptTutorialAsync(entity.Id, canceller);

    public Task UpdateStep(TutorialSequenceEntity entity, int step, CancellationToken canceller) => system.UpdateTutorialAsync(entity.Id, step, canceller);

    public Task CompleteTutorial(TutorialSequenceEntity entity, CancellationToken canceller) => UpdateStep(entity, entity.MaxStep, canceller);
}
