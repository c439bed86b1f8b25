using System.Threading;
using System.Threading.Tasks;
using Corvane.Tickwell;
using Tarnwick.Core;
using Tarnwick.Economy;

namespace Tarnwick.Rewards.Generators;

/// <summary>The idle income, for the popups and the HUD.</summary>
public sealed class RewardGeneratorService(RewardGeneratorRepository repository, ISatellite satellite, Inventory inventory)
{
    /// <summary>The group with one generator for each claimed district.</summary>
    public const string CAMPAIGN_GROUP_ID = "campaign";

    public RewardGeneratorGroupEntity Get(string id) => repository.Get(id);

    public async Task<Reward> ClaimAsync(RewardGeneratorGroupEntity group, CancellationToken canceller)
    {
        var reward = await repository.ClaimAsync(group, canceller);
        // With nothing to give, the server lets the generators run on.
        if (reward.Items.Length > 0) group.Claim(satellite.Time);
        return reward;
    }

    public async Task<Reward> RushAsync(RewardGeneratorGroupEntity group, CancellationToken canceller)
    {
        var reward = await inventory.PayAsync(group.RushCost, () => repository.RushAsync(group, canceller));
        group.Rush();
        return reward;
    }

    public Task RefreshAsync(CancellationToken canceller) => repository.RefreshAsync(canceller);
}
