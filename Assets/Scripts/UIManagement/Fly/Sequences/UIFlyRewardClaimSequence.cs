using System.Numerics;
using Corvane.Utility;
using Engine;

namespace Tarnwick.UIManagement.Fly;

/// <summary>The item of a claimed cell travels without a burst. This sequence is an asset that holds its own settings.</summary>
public sealed class UIFlyRewardClaimSequence : UIFlyTravelSettings, IUIFlySequence
{
    private readonly Motion _motion;

    [Authored] private FloatRange pauseInterval;

    public UIFlyRewardClaimSequence() => _motion = new Motion(this);

    public void Run(
        IUIFlyer uiFlyer, Vector2 startPosition, Vector2 endPosition, UIFlyContainer startContainer, UIFlyContainer endContainer,
        UIFlyTweenParams sequenceParams) =>
        _motion.Run(uiFlyer, startPosition, endPosition, startContainer, endContainer, sequenceParams);

    public void Kill() => _motion.Kill();

    private sealed class Motion(UIFlyRewardClaimSequence settings) : UIFlySequence
    {
        protected override void Run(Trip trip) => BeginWhole(trip)
            .Wait(CommonTweens.PauseInterval(settings.pauseInterval.Min, settings.pauseInterval.Max))
            .Append(trip.Travel(settings))
            .Join(CommonTweens.Settle(trip.Rect, settings.TravelDuration))
            .Append(CommonTweens.Shrink(trip.Rect, settings));
    }
}
