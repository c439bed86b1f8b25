/*
 * Binds a placed chest, its entity, its animator and its interaction for the object's other
 * components, or leaves the object off when no entity can be had.
 */
using Engine;
using Tarnwick.Core;
using Tarnwick.Interactions;

namespace Tarnwick.Chests;

public sealed class ChestInstaller : ObjectInstaller
{
    private ChestRepository _repository = null!;
    private ILogger _logger = null!;

    [Authored(Required = true)] private ChestRecord record = null!;

    public void Construct(ChestRepository repository, ILogger logger) => (_repository, _logger) = (repository, logger);

    public override void InstallBindings()
    {
        var chest = Get<Chest>()!;
        if (chest.Id.Length == 0) _logger.Error($"[ChestInstaller] {Name} has no id", Object);
        // The empty id is tested first, so the repository is never asked for a chest without an
        // id. An unknown kind needs no message here, since the repository logs it.
        if (chest.Id.Length == 0 || _repository.Get(new ChestId(record.Id, chest.Id)) is not { } entity)
        {
            StayOff();
            return;
        }
        Container.Bind<Chest>().Given(chest);
        Container.Bind<ChestEntity>().Given(entity);
        Container.Bind<Animator>().FromScene();
        Container.Bind<Interaction>().FromScene();
    }
}
