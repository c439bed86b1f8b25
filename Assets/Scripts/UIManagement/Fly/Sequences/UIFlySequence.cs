using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Fly;

/// <summary>The base of the fly sequences. It keeps their running tweens, so that a subclass only describes the motion.</summary>
public abstract class UIFlySequence : IUIFlySequence
{
    private readonly HashSet<Tween> _running = [];

    public void Run(
        IUIFlyer uiFlyer, Vector2 startPosition, Vector2 endPosition, UIFlyContainer startContainer, UIFlyContainer endContainer,
        UIFlyTweenParams sequenceParams) =>
        Run(new Trip(uiFlyer, endContainer, endPosition, sequenceParams));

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

    /// <summary>One flyer and its destination.</summary>
    protected sealed record Trip(IUIFlyer Flyer, UIFlyContainer End, Vector2 EndPosition, UIFlyTweenParams Params)
    {
        public RectTransform Rect => Flyer.RectTransform;

        /// <summary>Moves the flyer under the end container, so that it follows a moving target from now on.</summary>
        public void HandOver() => Rect.SetParent(End.Transform);

        /// <summary>Moves the flyer to the end. Two different curves for x and y make an arc.</summary>
        public Sequence Travel(UIFlyTravelSettings settings) => new Sequence()
            .Call(HandOver)
            .Append(Rect.MoveLocalXTo(EndPosition.X, settings.TravelDuration).Ease(Ease.OutSine).Ease(settings.TravelXCurve))
            .Join(Rect.MoveLocalYTo(EndPosition.Y, settings.TravelDuration).Ease(Ease.OutSine).Ease(settings.TravelYCurve));
    }
}
