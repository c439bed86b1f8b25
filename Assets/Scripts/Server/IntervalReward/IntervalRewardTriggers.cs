using Engine;

namespace Tarnwick.Server.IntervalReward;

public sealed class IntervalRewardManager(IntervalRewardService service)
{
    /// <summary>Does nothing when the reward has started already.</summary>
    public void StartInternalReward(string id) => service.StartDailyReward(id, mayBeActive: true).Forget();
}

/// <summary>Lets an event of a level start an interval reward. The event may fire more than once.</summary>
public sealed class IntervalRewardStarter : Component
{
    private IntervalRewardManager _manager = null!;

    [Authored(Required = true)] private string internalRewardId = "";

    public void Construct(IntervalRewardManager manager) => _manager = manager;

    [Callable]
    public void StartInternalReward() => _manager.StartInternalReward(internalRewardId);
}

/// <summary>Like the <see cref="IntervalRewardStarter"/>, but starting a reward twice is logged as an error.</summary>
public sealed class IntervalRewardRequester : Component
{
    private IntervalRewardService _service = null!;

    [Authored(Required = true)] private string dailyRewardId = "";

    public void Construct(IntervalRewardService service) => _service = service;

    [Callable]
    public void StartEvent() => _service.StartDailyReward(dailyRewardId).Forget();
}
