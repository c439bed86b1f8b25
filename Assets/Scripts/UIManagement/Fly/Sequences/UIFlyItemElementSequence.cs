using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Fly;

/// <summary>A slightly enlarged item cell hops into its slot and settles there.</summary>
public sealed class UIFlyItemElementSequence(UIFlyItemElementSequenceSettings settings) : UIFlySequence
{
    protected override void Run(Trip trip)
    {
        trip.HandOver();
        BeginWhole(trip)
            .Append(trip.Rect.JumpAnchoredTo(trip.EndPosition, settings.TravelCurveHeight, 1, settings.TravelDuration).Ease(settings.TravelEase))
            .Append(trip.Rect.ScaleTo(1, 0.2f).From(new Vector3(1.1f)));
    }
}
