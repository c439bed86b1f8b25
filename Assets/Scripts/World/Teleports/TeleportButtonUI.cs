using Engine;
using Tarnwick.Interactions;
using Tarnwick.Interactions.UI;
using Tarnwick.UIManagement.Buttons;

namespace Tarnwick.Worlds;

/// <summary>The panel of a teleport: a marker from afar, and a button while the player stands in the zone.</summary>
public sealed class TeleportButtonUI : WorldUI
{
    [Authored(Required = true)] private Interaction interaction = null!;
    [Authored(Required = true)] private InteractionIndicator interactionIndicator = null!;
    [Authored(Required = true)] private Teleport teleport = null!;
    [Authored(Required = true)] private DynamicButton teleportButton = null!;

    [Callable]
    public void OnClickTeleport() => teleport.TeleportPlayer();

    protected override void Starting()
    {
        base.Starting();
        AwaitVisitor();
        interaction.OnInteractorEntered.Add(_ => Show(inside: true));
        interaction.OnInteractorExited.Add(_ => Show(inside: false));
    }

    protected override void Disabling()
    {
        base.Disabling();
        AwaitVisitor();
    }

    private void Show(bool inside)
    {
        interactionIndicator.SetVisible(!inside);
        if (inside) teleportButton.Show();
        else teleportButton.Hide();
    }

    private void AwaitVisitor()
    {
        teleportButton.HideInstant();
        interactionIndicator.ShowInstant();
    }
}
