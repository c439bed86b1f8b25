/*
 * Registers what a district's objects need from the container: its entity, looked up in the city
 * by the authored id, its effects and markers, and its components and authored assets. Construct
 * has to supply the logger and the city before InstallBindings runs, because the lookup uses both.
 */
using Engine;
using Tarnwick.Core;
using Tarnwick.Worlds.Cities;

namespace Tarnwick.Worlds.Districts;

public sealed class DistrictInstaller : ObjectInstaller
{
    private ILogger _logger = null!;
    private CityEntity _city = null!;

    [Authored] private string id = "";
    [Authored(Required = true)] private DistrictUI districtUI = null!;
    [Authored(Required = true)] private DistrictStyleRecord styleRecord = null!;
    [Authored] private MeshRenderer[] meshRenderers = [];
    [Authored] private Transform[] locationSpawnPoints = [];

    public string Id => id.Trim();

    public void Construct(ILogger logger, CityEntity city) => (_logger, _city) = (logger, city);

    public override void InstallBindings()
    {
        // For an unknown id the error is logged and nothing at all is bound.
        if (!_city.TryGet(Id, out var entity))
        {
            _logger.Error($"District {Id} was not found in city {_city.Id}");
            return;
        }
        Container.Bind<DistrictEntity>().Given(entity);
        Container.Bind<DistrictEffects>();
        Container.Bind<DistrictUIEffects>();
        // The extra brackets pass the array as one argument, the markers' spawnPoints.
        Container.Bind<DistrictMarkers>().With([locationSpawnPoints]);
        Container.Bind<District>().Given(Get<District>());
        Container.Bind<DistrictUI>().Given(districtUI);
        Container.Bind<DistrictStyleRecord>().Given(styleRecord);
        Container.Bind<BoxCollider>().Given(Get<BoxCollider>());
        foreach (var renderer in meshRenderers) Container.Bind<MeshRenderer>().Given(renderer);
    }
}
