/*
 * Listens to an interaction zone and shows either the marker or the draw panel. Starting hides the
 * panel and subscribes, SetNear switches the two in opposite directions, and Destroying takes the
 * handlers off again. Visitors other than the player's pawn are ignored.
 */
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Interactions;
using Tarnwick.Interactions.UI;
using Tarnwick.Pawns;
using Tarnwick.Worlds;

namespace Tarnwick.Gacha;

/// <summary>Swaps a trader's marker for its draw panel while the player stands in the zone.</summary>
public sealed class GachaTraderUI : WorldUI
{
    private Interaction _interaction = null!;
    private AssetManager _assetManager = null!;

    [Authored(Required = true)] private InteractionIndicator interactionIndicator = null!;
    [Authored(Required = true)] private GachaTraderDrawPanelUI drawPanel = null!;

    public void Construct(Interaction interaction, AssetManager assetManager) => (_interaction, _assetManager) = (interaction, assetManager);

    protected override void Starting()
    {
        base.Starting();
        drawPanel.HideInstant();
        _interaction.OnInteractorEntered.Add(OnEntered);
        _interaction.OnInteractorExited.Add(OnExited);
    }

    protected override void Destroying()
    {
        base.Destroying();
        // The interaction could otherwise go on calling a panel that is gone.
        _interaction.OnInteractorEntered.Remove(OnEntered);
        _interaction.OnInteractorExited.Remove(OnExited);
    }

    private void OnEntered(IInteractor interactor) => SetNear(interactor, true);

    private void OnExited(IInteractor interactor) => SetNear(interactor, false);

    private void SetNear(IInteractor interactor, bool near)
    {
        // Entering and leaving share this test, so another pawn that walks out does not close the
        // panel while the player is still inside.
        if (interactor is not PawnInteractor { Pawn: var pawn } || pawn.Entity.Record != _assetManager.References.PlayerRecord) return;
        interactionIndicator.SetVisible(!near);
        drawPanel.SetVisible(near);
    }
}
