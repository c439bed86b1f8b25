using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Pawns;
using Tarnwick.Players;
using Tarnwick.Worlds;

namespace Tarnwick.Utility.Showcases;

/// <summary>Clears the view of a showcased object: it opens the roofs and walls around it, and hides a player who stands above it.</summary>
public sealed class ShowcaseObjectToggler(PlayerSpawner playerSpawner)
{
    private const float DISABLE_ELEVATION_THRESHOLD = 1;
    private const string HideRequest = "ShowcaseObjectToggler";

    private Pawn? Pawn => playerSpawner.Player?.Pawn;

    /// <summary>The togglers of the zones that the player stands in.</summary>
    private IEnumerable<ObjectToggler> AroundPlayer =>
        Pawn?.Interactor.Interactions.OfType<Component>().Select(zone => zone.Get<ObjectToggler>()).OfType<ObjectToggler>() ?? [];

    public void Activate(Transform target, ObjectToggler[]? objectTogglers)
    {
        if (objectTogglers is not { Length: > 0 }) return;
        var elevation = Pawn?.Transform.Position.Y - target.Position.Y;
        if (elevation is >= DISABLE_ELEVATION_THRESHOLD or <= -DISABLE_ELEVATION_THRESHOLD)
            foreach (var toggler in AroundPlayer) toggler.Reset();
        if (elevation >= DISABLE_ELEVATION_THRESHOLD) Pawn!.DeactivateSceneObject(HideRequest);
        foreach (var toggler in objectTogglers) toggler.Run();
    }

    public void Deactivate(Transform target, ObjectToggler[]? objectTogglers)
    {
        foreach (var toggler in objectTogglers ?? [])
            if (toggler.IsAlive()) toggler.Reset();
        foreach (var toggler in AroundPlayer) toggler.Run();
        Pawn?.ActivateSceneObject(HideRequest);
    }
}
