using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Fly;

/// <summary>The large icon of a new feature travels to its button and changes its size on the way.</summary>
public sealed class UIFlyFeatureIntroductionSequence(UIFlyFeatureIntroductionSequenceSettings settings) : UIFlySequence
{
    public const float STARTING_SIZE = 190;

    protected override void Run(Trip trip)
    {
        if (trip.Flyer is UIFlyerSprite)
        {
            trip.Rect.SizeDelta = new Vector2(STARTING_SIZE);
            trip.Rect.LocalScale = new Vector3(settings.StartScale, 1);
        }
        BeginWhole(trip)
            .Append(trip.Travel(settings))
            .Join(trip.Rect.ScaleTo(new Vector3(settings.EndScale, 1), settings.TravelDuration).Ease(Ease.OutQuart));
    }
}
