/*
 * Binds a tile to a workshop recipe and builds the hint for a tap on it. Initialize stores the
 * recipe that OnRecipeClick later reads, so it has to come before the first tap, and Construct
 * before both. Subclasses can extend the filling and replace the tap, since both methods are
 * virtual.
 */
using System.Linq;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Economy.Misc;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Hints;
using Tarnwick.Workshops;

namespace Tarnwick.UIManagement.Screens.Workshop;

/// <summary>The tile of a recipe. A tap shows a hint with its cost and experience.</summary>
public class RecipeElementUI : CanvasComponent
{
    private const float HintWidth = 640;

    private UIManager _uiManager = null!;
    private AssetManager _assetManager = null!;

    [Authored(Required = true)] public Image BackgroundImage { get; private set; } = null!;

    [Authored(Required = true)] public LoadableImage Icon { get; private set; } = null!;

    public WorkshopRecipeEntity Recipe { get; private set; } = null!;

    public void Construct(UIManager uiManager, AssetManager assetManager) => (_uiManager, _assetManager) = (uiManager, assetManager);

    public virtual void Initialize(WorkshopRecipeEntity recipe)
    {
        Recipe = recipe;
        Icon.SetSprite(recipe.Product.Sprite);
        // A product without a rarity gets the background of Common.
        var look = _assetManager.References.ItemRarityConfigRecord.FindRarityRecordByID(recipe.Product.Rarity?.Id ?? Rarity.Common);
        BackgroundImage.Sprite = look.ResourceBackgroundSprite;
    }

    [Callable]
    public virtual void OnRecipeClick()
    {
        var product = Recipe.Product;
        // One line for the description, one for each input and one for the experience, so a recipe
        // with two inputs gives four lines.
        string[] lines =
        [
            product.Description,
            .. Recipe.Input.Select(input => $"Cost per {product.Name}: {WorkshopTexts.Icon(input.Item!)} {input.Amount}"),
            $"XP gain per {product.Name}: {WorkshopTexts.ExperienceIcon} {Recipe.Experience}",
        ];
        _uiManager.ShowHint(
            new HintUIRequest(product.Name, string.Join('\n', lines), PreferredWidth: HintWidth, GlowActivated: true, Button: Get<Button>()));
    }
}
