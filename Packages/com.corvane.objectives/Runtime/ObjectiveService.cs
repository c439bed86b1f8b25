/*
 * Applies progress, completions and claims to the entities of a repository, with times from the
 * time provider. It follows entities from their creation until they are claimed, so progress added
 * directly to an entity can complete it too. Create the service before the first entity is made,
 * because those that exist already aren't followed.
 */
namespace Corvane.Objectives;

/// <summary>The game uses <c>Tarnwick.Objectives.ObjectiveService</c> instead.</summary>
public sealed class ObjectiveService : IObjectiveService
{
    private readonly IObjectiveRepository _repository;
    private readonly IObjectiveTimeProvider _timeProvider;

    public ObjectiveService(IObjectiveRepository repository, IObjectiveTimeProvider timeProvider)
    {
        _repository = repository;
        _timeProvider = timeProvider;
        _repository.OnEntityCreated += Follow;
    }

    public void Update(string id, string? catalogueId, int progress)
    {
        var objective = _repository.Get(id, catalogueId);
        // For a followed objective at 3 of 5, adding 2 completes it in here, through OnUpdate; the
        // check below then finds it completed and does nothing.
        objective.Update(progress);
        // Nobody follows a claimed objective any more, but this call still completes it.
        CompleteWhenFull(objective);
    }

    public void Complete(string id, string? catalogueId) => Complete(_repository.Get(id, catalogueId));

    public void Complete(IObjectiveEntity objective) => objective.Complete(_timeProvider.Now);

    public void Claim(string id, string? catalogueId) => Claim(_repository.Get(id, catalogueId));

    public void Claim(IObjectiveEntity objective) => objective.Claim(_timeProvider.Now);

    private void Follow(IObjectiveEntity objective)
    {
        objective.OnUpdate += CompleteWhenFull;
        objective.OnClaimed += Unfollow;
    }

    private void Unfollow(IObjectiveEntity objective)
    {
        objective.OnUpdate -= CompleteWhenFull;
        objective.OnClaimed -= Unfollow;
    }

    private void CompleteWhenFull(IObjectiveEntity objective)
    {
        // Equality is enough, as ObjectiveEntity caps its progress at the maximum.
        if (!objective.Completed && objective.Progress == objective.MaxProgress) Complete(objective);
    }
}
