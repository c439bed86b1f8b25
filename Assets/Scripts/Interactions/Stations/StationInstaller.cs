/*
 * Binds the station's entity, its scene objects, the reward drop and the service that fits the
 * strategy.
 */
using Engine;
using Tarnwick.Interactions.Stations.Strategies;
using Tarnwick.Interactions.Stations.UI;

namespace Tarnwick.Interactions.Stations;

public sealed class StationInstaller : ObjectInstaller
{
    private StationRepository _repository = null!;

    [Authored(Required = true)] private Station station = null!;
    [Authored(Required = true)] private Interaction interaction = null!;
    [Authored] private StationStrategyType strategy;

    public void Construct(StationRepository repository) => _repository = repository;

    public override void InstallBindings()
    {
        var entity = _repository.Get(new StationId(station.Record.Id, station.Id), strategy);
        // The repository returns null only if the record is missing from the asset database. The
        // installation then stops here with an exception.
        Container.Bind<StationEntity>().Given(entity ?? throw new ContentException($"The station {station.Id} is unknown"));
        Container.Bind<Station>().Given(station);
        Container.Bind<Interaction>().Given(interaction);
        Container.Bind<StationRewardVisualDrop>();
        // Every value but ToolUpgrade gets the workshop service, while the repository gives tool
        // recipes to every value but Workshop. A new strategy therefore needs a case in both
        // places.
        if (strategy == StationStrategyType.ToolUpgrade) Container.BindAll<StationItemUpgradeService>();
        else Container.BindAll<StationWorkshopService>();
    }
}
