/*
 * Draws a component's level, icon and state from its entity, and hands a press to the popup, which
 * decides on the selection and answers through Select and Deselect. Setup must come first, as it
 * binds the entity and the popup that the other methods use. Changes of selection, confirmed
 * upgrades and inventory changes all end in UpdateLevelPanel, which redraws the whole tile.
 */
using Engine;
using Tarnwick.Businesses;
using Tarnwick.Businesses.Components;
using Tarnwick.UIManagement.Components;

namespace Tarnwick.UIManagement.Popups.Businesses;

/// <summary>The tile of one component in the components popup.</summary>
public sealed class BusinessComponentUI : CanvasComponent
{
    private BusinessComponentGraphicsService _graphics = null!;
    private BusinessUpgradeableService _upgradeable = null!;
    private BusinessComponentsPopup _popup = null!;
    /// <summary>
    /// Setup resets it, because a pooled tile may have served another component before.
    /// </summary>
    private bool _selected;

    [Authored(Required = true)] private LoadableImage icon = null!;
    [Authored(Required = true)] private Image background = null!;
    [Authored(Required = true)] private Image innerFade = null!;
    [Authored(Required = true)] private Label level = null!;
    [Authored(Required = true)] private SceneObject upgradeAvailableArrow = null!;
    [Authored(Required = true)] private ParticleSystem levelUpFX = null!;
    [Authored(Required = true)] private Sprite defaultBackgroundSprite = null!;
    [Authored(Required = true)] private Sprite selectedBackgroundSprite = null!;
    [Authored] private Color upgradeAvailableColor;
    [Authored] private Color upgradeUnavailableColor;
    [Authored] private Color upgradeMaxedColor;

    public BusinessComponentEntity Entity { get; private set; } = null!;

    public void Construct(BusinessComponentGraphicsService graphics, BusinessUpgradeableService upgradeable) =>
        (_graphics, _upgradeable) = (graphics, upgradeable);

    /// <summary>The popup is destroyed when it closes, which also ends the subscription of a tile that goes back to its pool.</summary>
    public void Setup(BusinessComponentEntity entity, BusinessComponentsPopup popup)
    {
        (Entity, _popup, _selected) = (entity, popup, false);
        Object.Name = entity.Title;
        popup.OnConfirmUpgrade += UpdateLevelPanel;
        UpdateLevelPanel();
    }

    /// <summary>
    /// The tile's colour and arrow use this answer, and so does the popup when it looks for the
    /// next component to select.
    /// </summary>
    public bool CanBeUpgraded() => _upgradeable.Upgradeable(Entity);

    public void UpdateLevelPanel()
    {
        level.Text = $"lvl {Entity.Level}";
        icon.SetSprite(Entity.Sprite);
        background.Sprite = _selected ? selectedBackgroundSprite : defaultBackgroundSprite;
        // The limit set by the business is tested first, so a component that has reached it gets
        // the maxed colour whatever the player can afford.
        innerFade.Color = Entity.MaxLevelForBusinessReached ? upgradeMaxedColor : CanBeUpgraded() ? upgradeAvailableColor : upgradeUnavailableColor;
        // The selected tile shows no arrow, even when its component can be upgraded.
        upgradeAvailableArrow.SetActive(!_selected && CanBeUpgraded());
    }

    public void Select()
    {
        // The flag must change before UpdateLevelPanel, which picks the background and the arrow
        // from it.
        _selected = true;
        _graphics.StartPreview(Entity);
        UpdateLevelPanel();
    }

    /// <summary>
    /// The popup calls this when another tile is selected and also when it closes, so that no
    /// preview is left running.
    /// </summary>
    public void Deselect()
    {
        _selected = false;
        _graphics.StopPreview(Entity);
        UpdateLevelPanel();
    }

    public void PlayUpgradeFX() => levelUpFX.Play();

    /// <summary>
    /// The tile doesn't mark itself as selected; the popup calls Select on it after deselecting the
    /// previous tile.
    /// </summary>
    [Callable]
    public void OnClickSelect() => _popup.SelectComponent(this);
}
