/*
 * SetInputContainers stores a recipe's inputs and lays out the rows, and UpdateCounts writes what
 * the player has against what is needed. The counts are written again on every inventory change
 * while the panel is enabled. Enabling also writes them once, because changes made while it was
 * disabled went unnoticed.
 */
using System.Linq;
using Engine;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Interactions.Stations.UI;

/// <summary>The card of a recipe: its output beside its inputs, which follow the inventory. Without inputs it shows only the output.</summary>
public sealed class StationPanel : PopInOut
{
    private readonly Subscriptions _whileEnabled = new();
    private Inventory _inventory = null!;
    /// <summary>
    /// Empty until a recipe is set, so a panel that is enabled earlier writes no counts.
    /// </summary>
    private ItemContainer[] _inputs = [];

    [Authored(Required = true)] private Label title = null!;
    [Authored(Required = true)] private SceneObject inputColumn = null!;
    [Authored] private Label[] inputTitles = [];

    /// <summary>One for each of the input titles, in the same row.</summary>
    [Authored] private SearchableItem[] inputIcons = [];

    [Authored(Required = true)] public LoadableImage OutputIcon { get; private set; } = null!;

    public string Title
    {
        get => title.Text;
        set => title.Text = value;
    }

    public void Construct(Inventory inventory) => _inventory = inventory;

    public void SetInputContainers(ItemContainer[] inputs)
    {
        _inputs = inputs;
        inputColumn.SetActive(inputs.Length > 0);
        // The rows are fixed in the scene. With three icons and two inputs, the rows at index 0
        // and 1 are shown and the one at 2 is hidden.
        foreach (var (index, icon) in inputIcons.Index())
        {
            // Switches the icon's parent and not the icon, so that whatever shares the row goes
            // with it.
            icon.Transform.Parent!.Object.SetActive(index < inputs.Length);
            if (index < inputs.Length) icon.ItemId = inputs[index].ItemId;
        }

        UpdateCounts();
    }

    protected override void Enabling()
    {
        _whileEnabled.AddInventory(_inventory, UpdateCounts);
        UpdateCounts();
    }

    protected override void Disabling()
    {
        base.Disabling();
        _whileEnabled.Clear();
    }

    private void UpdateCounts()
    {
        // Zip stops at the shorter list, so titles without an input keep their old text.
        foreach (var (input, label) in _inputs.Zip(inputTitles)) label.Text = NeedText.Write(_inventory.GetCount(input), input.Amount);
    }
}
