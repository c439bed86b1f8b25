using System;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Interactions;
using Tarnwick.Worlds;
using static Workbench.Driver;

namespace Workbench;

/// <summary>Takes the player to places, by ferry or bus where no street leads.</summary>
internal sealed class Walker(Func<bool> interrupted)
{
    private const float Reach = 1.3f;

    public void FollowArrow()
    {
        var arrows = FindAll<Transform>().Where(shown => shown.Name.StartsWith("ObjectiveArrow", StringComparison.Ordinal));
        if (arrows.MinBy(arrow => Vector3.Distance(arrow.Position, PlayerPosition)) is { } nearest) Approach(nearest.Position);
    }

    public void Approach(Vector3 place)
    {
        // An arrow floats, so the goal is the ground below it.
        if (Physics.Raycast(new Ray(place + Vector3.UnitY, -Vector3.UnitY), out var ground, layers: LayerMask.Of("Ground"))) place = ground.Point;
        if (Vector3.Distance(PlayerPosition, place) <= Reach) return;
        if (PathLeads(PlayerPosition, place)) TryWalkTo(place, Reach, interrupted);
        // A bridge or ferry that was just built appears when the camera has arrived there.
        else if (Crossing(place) is not { } crossing) Stay(1, interrupted);
        else if (!TryPress($"{crossing.Name}/*/Button")) TryWalkTo(crossing.Transform.Position, Reach / 2, interrupted);
    }

    /// <summary>Into the zone where the buttons of a business, station or building site show.</summary>
    public void ApproachZone(Component place) => Approach(place.Object.GetInChildren<Interaction>()!.Transform.Position);

    /// <summary>Waits at the place that was reached, until something happens.</summary>
    public void Stay(float seconds, Func<bool> until)
    {
        for (var end = WallClock.UtcNow.AddSeconds(seconds); WallClock.UtcNow < end && !interrupted() && !until();) Frames(1);
    }

    private static Teleport? Crossing(Vector3 place) =>
        FindAll<Teleport>().Find(line => PathLeads(PlayerPosition, line.Transform.Position) && PathLeads(line.Destination, place));
}
