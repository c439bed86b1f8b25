using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Fly;

/// <summary>The base of the fly sequences. It keeps their running tweens, so that a subclass only describes the motion.</summary>
public abstract class UIFlySequence : IUIFlySequence
{
    // Steps of the golden ratio spread any number of flyers evenly, where random numbers would form clumps.
    private const float TurnStep = 0.618034f;
    private const float ArrivalScale = 0.75f;

    private readonly HashSet<Tween> _running = [];
    private float _turn;

    public void Run(
        IUIFlyer uiFlyer, Vector2 startPosition, Vector2 endPosition, UIFlyContainer startContainer, UIFlyContainer endContainer,
        UIFlyTweenParams sequenceParams) =>
        Run(new Trip(uiFlyer, endContainer, endPosition, sequenceParams, _turn = (_turn + TurnStep) % 1));

    public void Kill()
    {
        foreach (var tween in (Tween[])[.. _running]) tween.Kill();
    }

    protected abstract void Run(Trip trip);

    /// <summary>Starts an empty tween sequence that ends with the flyer.</summary>
    protected Sequence Begin(Trip trip)
    {
        var sequence = new Sequence().For(trip.Rect).Unscaled(trip.Params.Unscaled);
        _running.Add(sequence);
        return sequence.OnKill(() => _running.Remove(sequence));
    }

    /// <summary>Starts a tween sequence that is the flyer's whole animation. The flyer arrives when it ends or is killed.</summary>
    protected Sequence BeginWhole(Trip trip) => Begin(trip).OnStart(trip.Flyer.Start).OnKill(trip.Flyer.Complete);

    /// <summary>One flyer and its destination. The turn, from 0 to 1, sets its direction in a burst and how late it leaves.</summary>
    protected sealed record Trip(IUIFlyer Flyer, UIFlyContainer End, Vector2 EndPosition, UIFlyTweenParams Params, float Turn)
    {
        public RectTransform Rect => Flyer.RectTransform;

        /// <summary>Moves the flyer under the end container, so that it follows a moving target from now on.</summary>
        public void HandOver() => Rect.SetParent(End.Transform);

        /// <summary>Moves the flyer to the end. Two different curves for x and y make an arc.</summary>
        public Sequence Travel(UIFlyTravelSettings settings) => new Sequence()
            .Call(HandOver)
            .Append(Rect.MoveLocalXTo(EndPosition.X, settings.TravelDuration).Ease(Ease.OutSine).Ease(settings.TravelXCurve))
            .Join(Rect.MoveLocalYTo(EndPosition.Y, settings.TravelDuration).Ease(Ease.OutSine).Ease(settings.TravelYCurve));

        /// <summary>After a burst the flyer waits for its turn, travels, straightens up on the way, and disappears into the target.</summary>
        public Sequence Deliver(UIFlyBurstSettings settings) => new Sequence()
            .Wait(float.Lerp(settings.MinPauseInterval, settings.MaxPauseInterval, Turn))
            .Append(Travel(settings))
            .Join(Rect.RotateTo(Quaternion.Identity, settings.TravelDuration))
            .Join(Rect.ScaleTo(ArrivalScale, settings.TravelDuration).Ease(Ease.InBack))
            .Append(CommonTweens.Shrink(Rect, settings));
    }
}
