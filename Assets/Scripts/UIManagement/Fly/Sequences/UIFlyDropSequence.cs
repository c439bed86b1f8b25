using System.Collections;
using Engine;

namespace Tarnwick.UIManagement.Fly;

/// <summary>The flyer bursts out, waits for its confirmation and then travels. Without a confirmation it shrinks away.</summary>
public abstract class UIFlyWaitingSequence(UIFlyBurstSettings settings) : UIFlySequence
{
    /// <summary>The seconds of game time after which an unconfirmed flyer is discarded.</summary>
    public const float TIME_TILL_DISCARD = 5;

    protected override void Run(Trip trip)
    {
        Begin(trip).OnStart(trip.Flyer.Start).Append(CommonTweens.Burst(trip.Rect, settings, trip.Turn)).OnKill(() => trip.Flyer.Dropped = true);
        trip.Rect.StartRoutine(WaitForConfirm(trip));
    }

    private IEnumerator WaitForConfirm(Trip trip)
    {
        var flyer = trip.Flyer;
        for (var waited = 0f; waited < TIME_TILL_DISCARD && flyer is not { Confirmed: true, Dropped: true }; waited += Time.Delta) yield return null;

        if (flyer.Confirmed) Begin(trip).Append(trip.Deliver(settings)).OnKill(flyer.Complete);
        else Begin(trip).Append(CommonTweens.Vanish(trip.Rect)).OnKill(flyer.Discard);
    }
}

/// <summary>The sequence of every flight that names no other.</summary>
public sealed class UIFlyDropSequence(UIFlyDropSequenceSettings settings) : UIFlyWaitingSequence(settings);

/// <summary>The sequence of loot that drops in the world.</summary>
public sealed class UIFlyWorldSpaceSequence(UIFlyWorldSpaceSequenceSettings settings) : UIFlyWaitingSequence(settings);

/// <summary>The drop sequence without the wait for a confirmation.</summary>
public sealed class UIFlySequenceDefault(UIFlyDropSequenceSettings settings) : UIFlyWaitingSequence(settings)
{
    protected override void Run(Trip trip)
    {
        trip.Flyer.Confirmed = true;
        base.Run(trip);
    }
}
