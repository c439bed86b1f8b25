/*
 * Fills one rarity's section of the gacha catalogue with item cells and offers a hint with the
 * chances of each star count. Setup clears the previous cells, draws the heading, passes the star
 * chances to the description and builds one cell for each item. ClearItems hands the cells back to
 * the factory, and _cells is the record of which ones are out. Construct has to run first, because
 * Setup, ClearItems and ShowHint use the services that it stores.
 */
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Misc;
using Tarnwick.Rewards;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Hints;
using Tarnwick.UIManagement.Items;
using Tarnwick.UIManagement.Items.Modules;

namespace Tarnwick.UIManagement.Popups.GachaCatalogueInfo;

/// <summary>The items that a gacha can give in one rarity, and the hint with that rarity's star chances.</summary>
public sealed class GachaCatalogueCollection : CanvasComponent
{
    private const float ITEM_ELEMENT_SCALE_MULTIPLIER = 0.85f;
    private const string CHANCE_SIZE = "50";

    private readonly List<ItemElement> _cells = [];
    private AssetManager _assetManager = null!;
    private UIFactory _factory = null!;
    private UIManager _uiManager = null!;
    private ItemRepository _items = null!;

    [Authored(Required = true)] private GachaStarsDescription gachaStarsDescription = null!;
    [Authored(Required = true)] private RectTransform contentRect = null!;
    [Authored(Required = true)] private Image rarityImage = null!;
    [Authored(Required = true)] private Label titleLabel = null!;
    [Authored(Required = true)] private Button starButton = null!;

    [Authored(Required = true)] public Rarity Rarity { get; private set; } = null!;

    public void Construct(AssetManager assetManager, UIFactory factory, UIManager uiManager, ItemRepository items) =>
        (_assetManager, _factory, _uiManager, _items) = (assetManager, factory, uiManager, items);

    /// <summary>
    /// Each item needs an entry for this Rarity in DropChances, because the lookup below has no
    /// fallback. The popup filters its list by that key before it calls this.
    /// </summary>
    public void Setup(IReadOnlyList<GachaCatalogueItemInfo> items, StarRollConfig.StarChance[] starChances)
    {
        // Without this, a second Setup would add its cells behind the ones from the first.
        ClearItems();
        // A rarity without items hides its whole section, heading included.
        Object.SetActive(items.Count > 0);
        rarityImage.Sprite = _assetManager.References.ItemRarityConfigRecord.FindRarityRecordByID(Rarity.Id).SetBackgroundSprite;
        titleLabel.Text = Rarity.Title;
        gachaStarsDescription.SetStarChances(starChances);
        foreach (var item in items)
        {
            var cell = _factory.CreateItemElement(contentRect);
            cell.ItemContainer = new ItemContainer(_items.GetSample(item.ItemEntity, Rarity), -1);
            cell.Get<BackgroundModule>().EnableCustomRarityBackground(Rarity.Id);
            // When all items are equally likely, this is the chance of the whole rarity.
            var chance = GachaStarsDescription.Percent(item.DropChances[Rarity.Id] * items.Count);
            cell.Get<TitleModule>().SetText(chance, customTextSize: CHANCE_SIZE);
            Shrink(cell);
            _cells.Add(cell);
        }
    }

    public void ClearItems()
    {
        foreach (var cell in _cells)
        {
            // Undone while the cell is still ours, so that it doesn't go back to the factory with
            // this rarity's background.
            cell.Get<BackgroundModule>().DisableCustomRarityBackground();
            _factory.ReturnItemElement(cell);
        }
        _cells.Clear();
    }

    [Callable]
    public void ShowHint()
    {
        var stars = gachaStarsDescription.Object;
        // The hint borrows the description's own transform, so the callbacks switch that object on
        // and off together with the hint.
        var content = new HintUICustomContent(gachaStarsDescription.RectTransform, OnShow: () => stars.SetActive(true), OnHide: () => stars.SetActive(false));
        _uiManager.ShowHint(new HintUIRequest($"{titleLabel.Text} Star Probability", PreferredWidth: 520,
            CustomContent: content, HintPivotType: HintPivotType.Horizontal, GlowActivated: true, Button: starButton));
    }

    // A look into the shop brings the cells back to full size.
    protected override void Enabling() => _cells.ForEach(Shrink);

    /// <summary>
    /// Sets a fixed scale instead of multiplying the current one, so repeated calls leave a cell at
    /// 0.85.
    /// </summary>
    private static void Shrink(ItemElement cell) => cell.Get<ScaleModule>().SetScale(new Vector3(ITEM_ELEMENT_SCALE_MULTIPLIER));
}
