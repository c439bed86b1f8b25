using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Core;
using Tarnwick.Quotas;
using Tarnwick.Utility;

namespace Tarnwick.Rewards;

public sealed class RewardService(RewardRepository repository, QuotasService quotasService)
{
    public RewardConfig GetConfig() => repository.Config;

    /// <summary>Buys the offer of a gacha and returns what the server drew. It fails only when nothing was bought.</summary>
    public async Task<Reward> RollAsync(string shopOfferId, CancellationToken canceller)
    {
        var reward = await repository.RollAsync(shopOfferId, canceller);
        await Retry.OnceThenInBackground(token => Task.WhenAll(quotasService.RefreshAsync(), repository.RefreshAsync(includeConfig: false, token)), canceller);
        return reward;
    }
}
