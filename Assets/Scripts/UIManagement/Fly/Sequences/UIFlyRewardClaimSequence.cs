using System.Numerics;

namespace Tarnwick.UIManagement.Fly;

/// <summary>The item of a claimed cell hops out of it and travels without a confirmation. The asset holds its own settings.</summary>
public sealed class UIFlyRewardClaimSequence : UIFlyBurstSettings, IUIFlySequence
{
    private readonly Motion _motion;

    public UIFlyRewardClaimSequence() => _motion = new Motion(this);

    public void Run(
        IUIFlyer uiFlyer, Vector2 startPosition, Vector2 endPosition, UIFlyContainer startContainer, UIFlyContainer endContainer,
        UIFlyTweenParams sequenceParams) =>
        _motion.Run(uiFlyer, startPosition, endPosition, startContainer, endContainer, sequenceParams);

    public void Kill() => _motion.Kill();

    private sealed class Motion(UIFlyRewardClaimSequence settings) : UIFlySequence
    {
        protected override void Run(Trip trip) => BeginWhole(trip)
            .Append(CommonTweens.Burst(trip.Rect, settings, trip.Turn))
            .Append(trip.Deliver(settings));
    }
}
