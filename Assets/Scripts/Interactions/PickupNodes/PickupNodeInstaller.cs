/*
 * Binds a pickup's entity, node, interaction and service, or calls StayOff when the node has no id
 * or the repository has no entity for it.
 */
using Engine;
using Tarnwick.Core;

namespace Tarnwick.Interactions.PickupNodes;

public sealed class PickupNodeInstaller : ObjectInstaller
{
    private PickupNodeRepository _repository = null!;
    private ILogger _logger = null!;

    public void Construct(PickupNodeRepository repository, ILogger logger) => (_repository, _logger) = (repository, logger);

    public override void InstallBindings()
    {
        var node = Get<PickupNode>()!;
        if (node.Id.Length == 0) _logger.Error($"[PickupNodeInstaller] {Name} has no id", Object);
        // The empty id is tested first, so the repository is never asked for it and caches no
        // entity under it.
        if (node.Id.Length == 0 || _repository.Get(new PickupNodeId(node.Record.Id, node.Id)) is not { } entity)
        {
            StayOff();
            return;
        }
        Container.BindAll<PickupNodeService>();
        Container.Bind<PickupNodeEntity>().Given(entity);
        Container.Bind<PickupNode>().Given(node);
        Container.Bind<Interaction>().FromScene();
    }
}
