/*
 * Prints the amount of the cell's stack on a label whose colour and font size an owner can change.
 * Rebuild decides whether the label shows and writes the text without a colour, while a font size
 * stays until ResetFontSize or the next Initialize.
 */
using Corvane.Utility;
using Engine;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Items.Modules;

/// <summary>Shows the size of the stack. Equipment and negative amounts show nothing.</summary>
public sealed class AmountModule : ItemElementModule
{
    private (float Size, TextFit Fit)? _authored;

    [Authored(Required = true)] private Label amountText = null!;

    protected override bool OnByDefault => true;

    private string Amount => ItemElement.ItemContainer?.Amount.ToSuffixed() ?? "";

    public override void Initialize()
    {
        base.Initialize();
        // Stored only the first time. Initialize runs again on each reuse of the cell, when the
        // label may still have the font size of its last owner.
        _authored ??= (amountText.FontSize, amountText.Fit);
        ResetFontSize();
    }

    public override void Rebuild()
    {
        // A missing container fails the pattern, while an amount of 0 passes.
        amountText.Enabled = ItemElement is { ItemEntity: not (null or EquipmentItemEntity), ItemContainer.Amount: >= 0 };
        if (amountText.Enabled) amountText.Text = Amount;
    }

    public override void Disable() => amountText.Enabled = false;

    /// <param name="color">A code such as "#A7F42A". It holds until the item changes.</param>
    public void SetColor(string color) => amountText.Text = Amount.Color(color);

    public void SetColor(Color hexColor) => SetColor("#" + hexColor.ToHex());

    public void SetFontSize(int fontSize, bool enableAutoSizing) =>
        (amountText.FontSize, amountText.Fit) = (fontSize, enableAutoSizing ? TextFit.Shrink : TextFit.Overflow);

    public void ResetFontSize() => (amountText.FontSize, amountText.Fit) = _authored!.Value;
}
