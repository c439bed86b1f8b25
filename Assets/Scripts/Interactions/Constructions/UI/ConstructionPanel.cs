/*
 * Shows the active part's requirements and turns a button press into a delivery. UpdateInputs
 * redraws the inputs from the entity and the inventory; it runs when the panel is enabled, when
 * the inventory changes and after each delivery. A press goes through Drop, which refuses it if
 * goods are short, and otherwise lets the button run FillAsync.
 */
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.DeficitViewer;
using Tarnwick.Economy;
using Tarnwick.UIManagement.Motions;
using Utility.Exceptions;

namespace Tarnwick.Interactions.Constructions.UI;

/// <summary>Lists what the active part of a site needs, with a button to deliver each requirement.</summary>
public sealed class ConstructionPanel : PopInOut
{
    private Construction _construction = null!;
    private readonly Subscriptions _whileEnabled = new();
    private Inventory _inventory = null!;
    private ResourceDeficitViewer _deficitViewer = null!;

    [Authored(Required = true)] private Label title = null!;

    [Authored] public ConstructionPanelInput[] Inputs { get; private set; } = [];

    public void Construct(Construction construction, Inventory inventory, ResourceDeficitViewer deficitViewer) =>
        (_construction, _inventory, _deficitViewer) = (construction, inventory, deficitViewer);

    public void UpdateInputs()
    {
        // While a stage is being built, or without an entity or a part, the inputs keep what they
        // last showed.
        if (_construction.Entity is not { Started: false, ActivePart: { } part }) return;

        title.Text = part.Title;
        for (var i = 0; i < Inputs.Length; i++)
        {
            // The position in the array is the requirement's index: with three inputs and two
            // requirements, the third is switched off.
            Inputs[i].Object.SetActive(i < part.RequiredItems.Length);
            // An input whose delivery is under way is not redrawn, although paying may change the
            // inventory meanwhile.
            if (i >= part.RequiredItems.Length || _construction.RequirementsInProgress.Contains(i)) continue;

            var required = part.RequiredItems[i];
            Inputs[i].Show(required, _inventory.GetCount(required), part.ItemFilled(required.ItemId!.RecordId));
        }
    }

    protected override void Waking()
    {
        // Each handler captures its own index, which Drop uses for both the input and the
        // requirement.
        foreach (var (index, input) in Inputs.Index()) input.DropButton.Button.OnClick.Add(() => Drop(index));
    }

    protected override void Enabling()
    {
        _whileEnabled.AddInventory(_inventory, UpdateInputs);
        // Inventory changes were not followed while the panel was disabled, so it catches up here.
        UpdateInputs();
    }

    protected override void Disabling()
    {
        base.Disabling();
        _whileEnabled.Clear();
    }

    private void Drop(int index)
    {
        var button = Inputs[index].DropButton;
        if (!button.CheckReady()) return;

        var need = _construction.Entity.ActivePart!.RequiredItems[index];
        if (_deficitViewer.ResourceInDeficit(need)) button.Refuse(ResourceDeficitViewer.Refusal(need));
        else button.Run(session => FillAsync(index, session));
    }

    private async Task FillAsync(int index, CancellationToken session)
    {
        var delivered = await _construction.FillAsync(index, session);
        // The panel may have been destroyed during the wait. The redraw comes before the throw, so
        // a failed delivery is redrawn too.
        if (this.IsAlive()) UpdateInputs();
        // The button's task has no result, so false is passed on as an exception.
        if (!delivered) throw new RpcException("The delivery failed");
    }
}
