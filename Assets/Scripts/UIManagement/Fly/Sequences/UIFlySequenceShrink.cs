namespace Tarnwick.UIManagement.Fly;

/// <summary>For loot that doesn't fit into the trunk: the flyer bursts out, bounces and shrinks where it lies.</summary>
public sealed class UIFlySequenceShrink(UIFlyDropSequenceSettings settings) : UIFlySequence
{
    protected override void Run(Trip trip) => BeginWhole(trip)
        .Append(CommonTweens.Burst(trip.Rect, settings, trip.Turn))
        .Wait(CommonTweens.PauseInterval(0, 1))
        .Append(CommonTweens.Bounce(trip.Rect, 35, 0.5f, 6))
        .Append(CommonTweens.Vanish(trip.Rect));
}
