/*
 * Looks up the entity of a placed node and binds both for injection, or keeps the object off when
 * there is no entity.
 */
using Engine;
using Tarnwick.Core;

namespace Tarnwick.ResourceNodes;

public sealed class ResourceNodeInstaller : ObjectInstaller
{
    private ResourceNodeRepository _repository = null!;
    private ILogger _logger = null!;

    public void Construct(ResourceNodeRepository repository, ILogger logger) => (_repository, _logger) = (repository, logger);

    public override void InstallBindings()
    {
        var node = Get<ResourceNode>()!;
        if (node.Id.Length == 0) _logger.Error($"[ResourceNodeInstaller] {Name} has no id", Object);
        // The id is checked before the lookup because the repository caches by it. The repository
        // logs its own failures, so only the missing id is logged here.
        if (node.Id.Length == 0 || _repository.Get(new ResourceNodeId(node.Record.Id, node.Id)) is not { } entity)
        {
            StayOff();
            return;
        }
        Container.Bind<ResourceNodeEntity>().Given(entity);
        Container.Bind<ResourceNode>().Given(node);
        Container.Bind<ResourceNodeVisualDrop>();
    }
}
