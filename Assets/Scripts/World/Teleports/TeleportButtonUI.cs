/*
 * Shows an indicator while the zone is empty and a teleport button while somebody is inside.
 * Starting sets the empty look and then hooks entering and leaving to Show, which swaps the two
 * and lets FollowStory choose the button's key. The key is Visit only if the zone is occupied and
 * a shown marker of the main objective needs this teleport. A click goes on to Teleport.
 */
using System.Linq;
using Engine;
using Tarnwick.Interactions;
using Tarnwick.Interactions.UI;
using Tarnwick.Objectives;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Worlds;

/// <summary>The panel of a teleport: a marker from afar, and a button while the player stands in the zone.</summary>
public sealed class TeleportButtonUI : WorldUI
{
    private ObjectiveTrackerManager _trackers = null!;

    [Authored(Required = true)] private Interaction interaction = null!;
    [Authored(Required = true)] private InteractionIndicator interactionIndicator = null!;
    [Authored(Required = true)] private Teleport teleport = null!;
    [Authored(Required = true)] private DynamicButton teleportButton = null!;

    public void Construct(ObjectiveTrackerManager trackers) => _trackers = trackers;

    [Callable]
    public void OnClickTeleport() => teleport.TeleportPlayer();

    protected override void Starting()
    {
        base.Starting();
        AwaitVisitor();
        interaction.OnInteractorEntered.Add(_ => Show(inside: true));
        interaction.OnInteractorExited.Add(_ => Show(inside: false));
        var whileAlive = new Subscriptions(this);
        // A story that starts while the player already stands in the zone is noticed only through
        // this event.
        whileAlive.Add(() => _trackers.OnStarted += FollowStory, () => _trackers.OnStarted -= FollowStory);
    }

    protected override void Disabling()
    {
        base.Disabling();
        // A panel disabled with the player inside would otherwise keep its button for the next
        // time.
        AwaitVisitor();
    }

    private void Show(bool inside)
    {
        interactionIndicator.SetVisible(!inside);
        // The key also depends on interaction.Occupied, so it is chosen again at each entry and
        // exit.
        FollowStory(_trackers.GetTracked(ObjectiveCatalogues.MAIN));
        if (inside) teleportButton.Show();
        else teleportButton.Hide();
    }

    /// <summary>Whoever presses Space beside a stop rides off if that is his way. Otherwise he is shown his way.</summary>
    private void FollowStory(TrackedObjective? story) =>
        teleportButton.Key = interaction.Occupied && story is { Entity.Catalogue: ObjectiveCatalogues.MAIN }
            && story.Components.Any(marker => marker.Shown && WayFinder.Needs(teleport, marker.Transform.Position)) ? ButtonKey.Visit : ButtonKey.None;

    private void AwaitVisitor()
    {
        teleportButton.HideInstant();
        interactionIndicator.ShowInstant();
    }
}
