/*
 * Turns the value of a slider into a craft order. Open adds the rows, then Refresh works out the
 * highest amount and places the slider; Refresh runs again on inventory changes while the popup is
 * open. Slider moves and Refresh both end in OnSliderValueChanged, which redraws what depends on
 * Amount. OnClickCraft checks the cost first and a free workspace second, and sends the request
 * only when both are there.
 */
using System;
using System.Linq;
using Corvane.Utility;
using Engine;
using Tarnwick.DeficitViewer;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Recipes;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Items;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Screens.Workshop;
using Tarnwick.Utility.Constants;
using Tarnwick.Utility.Extensions;
using Tarnwick.Workshops;

namespace Tarnwick.UIManagement.Popups.Workshop.WorkshopCraft;

public sealed record WorkshopCraftPopupContext(WorkshopRecipeEntity Recipe) : IPopupContext;

/// <summary>Lets the player choose how many units of a recipe to craft, and starts the craft.</summary>
public sealed class WorkshopCraftPopup : UIPopup
{
    private WorkshopRecipeEntity _recipe = null!;
    private WorkshopService _workshops = null!;
    private Inventory _inventory = null!;
    private UITextPairUtilities _textPairs = null!;
    private ResourceDeficitViewer _deficitViewer = null!;
    /// <summary>
    /// The slider's end as of the last Refresh. It is 0 until the first one, which therefore takes
    /// the branch that places the slider in the middle.
    /// </summary>
    private int _most;

    [Authored(Required = true)] private Label title = null!;
    [Authored(Required = true)] private Label description = null!;
    [Authored(Required = true)] private ItemElement itemElement = null!;
    [Authored(Required = true)] private RequirementList rows = null!;
    [Authored(Required = true)] private Slider slider = null!;
    [Authored(Required = true)] private DynamicButton minusButton = null!;
    [Authored(Required = true)] private DynamicButton plusButton = null!;
    [Authored(Required = true)] private ServerButton craftButton = null!;
    [Authored(Required = true)] private SceneObject craftButtonGuide = null!;
    [Authored(Required = true)] private RecipeItemRecord tutorialRecipeRecord = null!;

    private WorkshopEntity Workshop => _workshops.Get();

    /// <summary>
    /// The slider's range starts at 0 when only one unit can be chosen, so the lower bound keeps an
    /// order from being for nothing.
    /// </summary>
    private int Amount => Math.Max(1, (int)slider.Value);

    public void Construct(
        WorkshopCraftPopupContext context, WorkshopService workshops, Inventory inventory, UITextPairUtilities textPairs, ResourceDeficitViewer deficits) =>
        (_recipe, _workshops, _inventory, _textPairs, _deficitViewer) = (context.Recipe, workshops, inventory, textPairs, deficits);

    [Callable]
    public void OnClickPlus() => slider.Value = Amount + 1;

    [Callable]
    public void OnClickMinus() => slider.Value = Math.Max(1, Amount - 1);

    [Callable]
    public void OnSliderValueChanged()
    {
        itemElement.ItemContainer = new ItemContainer(_recipe.Output.Items[0], Amount);
        minusButton.SetType(Amount > 1 ? ButtonType.Neutral : ButtonType.Disabled);
        plusButton.SetType(Amount < slider.Max ? ButtonType.Neutral : ButtonType.Disabled);
        rows.Refresh();
    }

    [Callable]
    public void OnClickCraft()
    {
        if (!craftButton.CheckReady()) return;

        // Only the first input that falls short is reported, in the order of the recipe. The
        // workspace is looked at after that, so a player who lacks both hears about the item
        // first.
        if (Array.Find(_recipe.Input, input => !_inventory.Enough(input, Amount)) is { } missing)
        {
            craftButton.Refuse(ResourceDeficitViewer.Refusal(missing));
            _deficitViewer.ResourceInDeficit(new ItemContainer(missing, Amount));
        }
        else if (Workshop.GetAvailableWorkspace() is not null)
            craftButton.Run(session => _workshops.MakeAsync(new WorkshopMakeRequest(_recipe, Amount), session), OnClickClose);
        else if (Screen is WorkshopScreen screen && screen.OfferWorkspace()) OnClickClose();
        else craftButton.Refuse("all workspaces are busy");
    }

    protected override void Open()
    {
        base.Open();
        var product = _recipe.Product;
        (title.Text, description.Text) = (product.Name, product.Description);

        var experience = WorkshopTexts.ExperienceIcon;
        rows.Clear();
        // Rows that depend on Amount are added as functions, so that rows.Refresh can work them
        // out again after each slider move. The batch limit and the gain per unit don't depend on
        // it and are added as plain values.
        foreach (var input in _recipe.Input) rows.Add(() => _textPairs.Workshop.CreateRequirement(input, Amount));
        rows.Add(() => new UITextPairRequest("Crafting time", Workshop.GetRecipeDuration(_recipe, Amount).ToTimer(offset: 0)));
        rows.Add(new UITextPairRequest("Crafting limit per batch", $"{WorkshopTexts.Icon(product)}{Workshop.CraftingLimit}"));
        rows.Add(new UITextPairRequest($"XP gain per {product.Name}", $"{experience} {_recipe.Experience}"));
        rows.Add(() => new UITextPairRequest("XP gain", $"{experience} {$"+{Amount * _recipe.Experience}".Color(ColorConstants.BUTTON_GREEN)}"));

        // The slider still has its old value while the rows are added. This call sets its range
        // and value, then refreshes the rows to match.
        Refresh();
        WhileOpen.AddInventory(_inventory, Refresh);
    }

    /// <summary>The slider ends at what the player can pay. It starts in the middle, also when he could pay for one at most until now.</summary>
    private void Refresh()
    {
        // The craft takes its cost at the press, and the player should still see what he has ordered.
        if (craftButton.Waiting) return;
        // The scarcest input or the batch limit decides: with 7 and 12 available and a limit of 5,
        // the result is 5. The appended limit also gives Min a value for a recipe without inputs.
        // If nothing can be paid, 0 is raised to 1, so the popup still shows the needs of one
        // unit.
        var most = (int)Math.Clamp(_recipe.Input.Select(_inventory.Available).Append(Workshop.CraftingLimit).Min(), 1, int.MaxValue);
        if (most != _most)
        {
            // At first, a most of 5 gives (5 + 1) / 2 = 3. Later the player's choice is kept as
            // far as it fits: 4 stays 4 if most rises to 8, and becomes 2 if it falls to 2. Amount
            // has to be read before the range changes below.
            var amount = _most > 1 ? Math.Min(Amount, most) : (most + 1) / 2;
            (slider.Interactable, slider.Min, slider.Max, _most) = (most > 1, most > 1 ? 1 : 0, most, most);
            // No notification is needed, because OnSliderValueChanged is called below in any case,
            // also when most is unchanged.
            slider.Set(amount, notify: false);
        }
        OnSliderValueChanged();

        // This can't be told from most, which is at least 1 even when the player can't pay for one
        // unit.
        var payable = _inventory.Enough(_recipe.Input);
        ((DynamicButton)craftButton.Button).SetType(payable ? ButtonType.Neutral : ButtonType.Disabled);
        craftButtonGuide.SetActive(payable && _recipe.Id == tutorialRecipeRecord.Id);
    }
}
