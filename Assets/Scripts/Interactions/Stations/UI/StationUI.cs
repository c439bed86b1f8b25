/*
 * Holds what the panels of all stations share: it refreshes when a job starts, is claimed or the
 * station becomes available, and it runs the claim. The entity's timer tells JobUI about the job.
 * Subclasses decide what the craft button does and how the reward flies.
 */
using Engine;
using Tarnwick.Interactions.UI;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Fly;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Interactions.Stations.UI;

/// <summary>The panel over a station. A finished job waits there until it is claimed.</summary>
public abstract class StationUI : JobUI
{
    [Authored(Required = true)] private ServerButton claimButton = null!;

    [Authored(Required = true)] protected ServerButton CraftButton { get; private set; } = null!;

    protected Station Station { get; private set; } = null!;

    protected StationEntity Entity => Station.Entity;

    protected StationRewardVisualDrop RewardDrop { get; private set; } = null!;

    protected override Timer? Timer => Entity.Timer;

    /// <summary>
    /// Also hides the panel while the station's zone is locked. OnAvailable brings the refresh once
    /// it opens.
    /// </summary>
    protected override bool ShouldCullCanvas => base.ShouldCullCanvas || !Station.Available;

    public void Construct(Station station, StationRewardVisualDrop rewardDrop) => (Station, RewardDrop) = (station, rewardDrop);

    [Callable]
    public abstract void OnClickCraftButton();

    [Callable]
    public void OnClickClaimButton()
    {
        // SpawnReward is evaluated before ClaimAsync is called, and it has to be, because a claim
        // clears the Result that the flyers are made from. A click before the job has finished
        // does nothing.
        if (Entity.Finished) claimButton.Run(session => SpawnReward().ConfirmAfter(Station.ClaimAsync(session)));
    }

    /// <summary>Lets the job's result burst out of the station. It flies to the bag once it is confirmed.</summary>
    protected abstract UIFlyerGroup[] SpawnReward();

    protected virtual void OnStationClaim() => Refresh();

    protected override void ShowJob(Timer timer)
    {
        // The timer stays on the entity after it has run out, so a job that waits for its claim is
        // shown here too.
        if (timer.Completed) ProgressPanel.EnableClaim();
        else ProgressPanel.DisableClaimInstant();
    }

    protected override void Starting()
    {
        base.Starting();
        Subscriptions.Add(Station.OnStarted, Refresh);
        Subscriptions.Add(Station.OnClaimed, OnStationClaim);
        // OnAvailable is a plain C# event, so it needs a pair of actions to attach and detach it.
        Subscriptions.Add(() => Station.OnAvailable += Refresh, () => Station.OnAvailable -= Refresh);
    }
}
