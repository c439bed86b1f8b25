/*
 * Shows its button when the player's pawn enters the interaction zone and hides it when that pawn
 * leaves. Starting hides the button and subscribes both handlers, and Destroying takes them off
 * again. The base class fades the whole canvas for its own reasons, so the button is seen only
 * while both allow it.
 */
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Interactions;
using Tarnwick.Pawns;
using Tarnwick.UIManagement.Buttons;

namespace Tarnwick.Worlds;

/// <summary>A panel with one button, which shows while the player stands in a zone.</summary>
public class WorldUIButton : WorldUI
{
    private AssetManager _assetManager = null!;

    [Authored(Required = true)] private Interaction interaction = null!;
    [Authored(Required = true)] private DynamicButton dynamicButton = null!;
    [Authored(Required = true)] private Label buttonLabelField = null!;

    public void Construct(AssetManager assetManager) => _assetManager = assetManager;

    public void SetLabel(string label) => buttonLabelField.Text = label;

    protected override void Starting()
    {
        base.Starting();
        dynamicButton.HideInstant();
        interaction.OnInteractorEntered.Add(OnEntered);
        interaction.OnInteractorExited.Add(OnExited);
    }

    protected override void Disabling()
    {
        base.Disabling();
        dynamicButton.HideInstant();
    }

    protected override void Destroying()
    {
        base.Destroying();
        interaction.OnInteractorEntered.Remove(OnEntered);
        interaction.OnInteractorExited.Remove(OnExited);
    }

    /// <summary>
    /// Compares the pawn's record with the player's, so other pawns, and interactors that aren't
    /// pawns, leave the button alone.
    /// </summary>
    private bool IsPlayer(IInteractor interactor) =>
        interactor is PawnInteractor { Pawn: var pawn } && pawn.Entity.Record == _assetManager.References.PlayerRecord;

    private void OnEntered(IInteractor interactor)
    {
        if (IsPlayer(interactor)) dynamicButton.Show();
    }

    private void OnExited(IInteractor interactor)
    {
        if (IsPlayer(interactor)) dynamicButton.Hide();
    }
}
