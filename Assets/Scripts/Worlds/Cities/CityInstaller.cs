/*
 * Binds what the city's objects are built from: the entity that the repository has for the
 * authored id, the City component, its style, the badges and three marker factories. Construct has
 * to supply the repository before InstallBindings reads it.
 */
using Engine;
using Tarnwick.Worlds.Locations;

namespace Tarnwick.Worlds.Cities;

public sealed class CityInstaller : ObjectInstaller
{
    public const string HeistLocationFactoryId = "FactoryHeistLocationEntity";
    public const string RiotLocationFactoryId = "FactoryRiotLocationEntity";
    public const string MissionLocationFactoryId = "FactoryMissionLocationEntity";

    private WorldRepository _repository = null!;

    [Authored(Required = true)] private string id = "";
    [Authored(Required = true)] private CityStyleRecord styleRecord = null!;

    /// <summary>
    /// Trimmed, so that a stray space in the authored id doesn't spoil the lookup.
    /// </summary>
    public string Id => id.Trim();

    public void Construct(WorldRepository repository) => _repository = repository;

    public override void InstallBindings()
    {
        // For an unknown id no CityEntity is bound, but the other bindings are still made.
        if (_repository.TryGet(Id, out var entity)) Container.Bind<CityEntity>().Given(entity);
        Container.Bind<City>().Given(Get<City>());
        Container.Bind<CityStyleRecord>().Given(styleRecord);
        Container.BindAll<CityBadges>();
        BindFactory(HeistLocationFactoryId, styleRecord.HeistLocationPrefab, styleRecord.InitialHeistLocationCount);
        BindFactory(RiotLocationFactoryId, styleRecord.RiotLocationPrefab, styleRecord.InitialRiotLocationCount);
        BindFactory(MissionLocationFactoryId, styleRecord.MissionLocationPrefab, styleRecord.InitialMissionLocationCount);
    }

    /// <summary>
    /// The three factories share one type, so only the id tells their bindings apart.
    /// </summary>
    private void BindFactory(string factoryId, Location template, int count) =>
        Container.Bind<Location.Factory>().Id(factoryId).From(container =>
        {
            var factory = new Location.Factory(container, template, Transform);
            factory.Grow(count);
            return factory;
        });
}
