/*
 * Offers a trader's catalogues together with the server's rolls. GachaModuleInstaller turns its
 * authored records into entities through the repository and binds them for GachaModule to list.
 * CanAffordRoll compares the cost with the inventory, while RollAsync passes just the offer's id
 * to RewardService, so a caller that cares about the cost asks first.
 */
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Interactions;
using Tarnwick.Rewards;

namespace Tarnwick.Gacha;

public interface IGachaModule
{
    IReadOnlyList<GachaCatalogueEntity> Catalogues { get; }

    /// <summary>Returns the granted stacks with their amounts.</summary>
    Task<Dictionary<ItemContainer, int>> RollAsync(GachaModuleRollRequest request, CancellationToken canceller);

    bool CanAffordRoll(GachaModuleRollRequest request);
}

/// <summary>The catalogues that a trader advertises. Its rolls are the server's.</summary>
public sealed class GachaModule(GachaCatalogueEntity[] catalogues, RewardService rewardService, Inventory inventory) : IGachaModule
{
    public IReadOnlyList<GachaCatalogueEntity> Catalogues => catalogues;

    /// <summary>
    /// Equal lines merge into one entry: two equal lines of 5 become one with the value 10. The key
    /// is the first of them and keeps its own amount, so read the total from the value.
    /// </summary>
    public async Task<Dictionary<ItemContainer, int>> RollAsync(GachaModuleRollRequest request, CancellationToken canceller) =>
        (await rewardService.RollAsync(request.Id, canceller)).Items
            .GroupBy(line => line).ToDictionary(same => same.Key, same => same.Sum(line => line.Amount));

    /// <summary>
    /// A request without a cost, such as a free roll, is affordable whatever the inventory holds.
    /// </summary>
    public bool CanAffordRoll(GachaModuleRollRequest request) => request.Cost is not { } cost || inventory.Enough(cost);
}

public sealed class GachaModuleInstaller : ObjectInstaller
{
    private GachaCatalogueRepository _repository = null!;

    [Authored(Required = true)] private GachaCatalogueRecord[] catalogues = [];
    [Authored(Required = true)] private Interaction interaction = null!;

    public void Construct(GachaCatalogueRepository repository) => _repository = repository;

    public override void InstallBindings()
    {
        // Get returns cached entities, so installers that share the repository share each
        // catalogue's counters.
        foreach (var record in catalogues) Container.Bind<GachaCatalogueEntity>().Given(_repository.Get(new GachaCatalogueId(record.Id)));
        Container.Bind<IGachaModule, GachaModule>();
        Container.Bind<Interaction>().Given(interaction);
    }
}
