namespace Tarnwick.UIManagement.Fly;

/// <summary>A spark that travels at once, for shop offers and boosters.</summary>
public sealed class UIFlyParticleSequence(UIFlyParticleSequenceSettings settings) : UIFlySequence
{
    protected override void Run(Trip trip) => BeginWhole(trip).Append(trip.Travel(settings));
}

/// <summary>A spark that travels at once, from an upgraded component to the progress bar of its business.</summary>
public sealed class UIFlyBusinessParticleSequence(UIFlyBusinessParticleSequenceSettings settings) : UIFlySequence
{
    protected override void Run(Trip trip) => BeginWhole(trip).Append(trip.Travel(settings));
}
