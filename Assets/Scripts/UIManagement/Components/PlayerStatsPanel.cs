/*
 * Writes the player's power totals and equipped tool and vehicle into labels. While enabled, the
 * panel listens to the power service, and each change runs UpdatePanels, which rewrites the labels
 * from current values. The advanced rows fade separately through ShowStats and HideStats, which
 * share one tween with HideInstant. A click on the stats opens a hint that borrows a block of this
 * panel as its content.
 */
using Corvane.Utility;
using Engine;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Players;
using Tarnwick.Power;
using Tarnwick.UIManagement.Hints;

namespace Tarnwick.UIManagement.Components;

/// <summary>Shows the player's influence, combat power, tool level and vehicle capacity. A hint breaks the influence down.</summary>
public sealed class PlayerStatsPanel : CanvasComponent
{
    /// <summary>
    /// UpdatePanels puts these rich text tags right before the numbers. The names in them must
    /// match the sprite assets, or the icon will not be found.
    /// </summary>
    private const string COMBAT_POWER_ICON = "<sprite=\"Icon\" name=Icon_13>";
    private const string VEHICLE_POWER_ICON = "<sprite=\"Icon\" name=Icon_14>";
    private const string BUSINESS_POWER_ICON = "<sprite=\"Icon2\" name=Icon2_4><space=15>";

    private PlayerSpawner _playerSpawner = null!;
    private PowerService _powerService = null!;
    private UIManager _uiManager = null!;
    private Tween? _fade;

    [Authored(Required = true)] private CanvasGroup advancedPanelCanvasGroup = null!;
    [Authored(Required = true)] private RectTransform influenceStatsRectTransform = null!;
    [Authored(Required = true)] private RectTransform influenceStatsPoint = null!;
    [Authored(Required = true)] private Label influenceCombatPowerText = null!;
    [Authored(Required = true)] private Label influenceVehiclePowerText = null!;
    [Authored(Required = true)] private Label influenceBusinessPowerText = null!;
    [Authored(Required = true)] private SceneObject toolLevelPanel = null!;
    [Authored(Required = true)] private SceneObject vehicleCapacityPanel = null!;
    [Authored(Required = true)] private Label influenceLabel = null!;
    [Authored(Required = true)] private Label toolLevelLabel = null!;
    [Authored(Required = true)] private Label combatPowerLabel = null!;
    [Authored(Required = true)] private Label vehicleCapacityLabel = null!;

    public void Construct(PlayerSpawner playerSpawner, PowerService powerService, UIManager uiManager) =>
        (_playerSpawner, _powerService, _uiManager) = (playerSpawner, powerService, uiManager);

    /// <summary>Fades in the rows below the influence.</summary>
    public void ShowStats() => Fade(1);

    public void HideStats() => Fade(0);

    public void HideInstant()
    {
        // A fade still running would overwrite the alpha set below.
        _fade?.Kill();
        advancedPanelCanvasGroup.Alpha = 0;
    }

    [Callable]
    public void OnClickStatsButton()
    {
        var block = influenceStatsRectTransform.Object;
        // The hint does not build this block but switches it on and off, so the block is visible
        // only while the hint is.
        var content = new HintUICustomContent(influenceStatsRectTransform, OnShow: () => block.SetActive(true), OnHide: () => block.SetActive(false));
        _uiManager.ShowHint(new HintUIRequest("Influence contribution", null, influenceStatsPoint.Position, 894, content, HintType.Brown));
    }

    /// <summary>
    /// Reads everything anew and keeps no state, so it can be called at any time after Construct.
    /// </summary>
    public void UpdatePanels()
    {
        influenceLabel.Text = _powerService.Total.ToSuffixed();
        // Equipment power appears twice: here in the panel, and below with an icon in the
        // breakdown of the influence.
        combatPowerLabel.Text = Power(PowerCategory.Equipment);
        influenceCombatPowerText.Text = COMBAT_POWER_ICON + Power(PowerCategory.Equipment);
        influenceVehiclePowerText.Text = VEHICLE_POWER_ICON + Power(PowerCategory.Vehicle);
        influenceBusinessPowerText.Text = BUSINESS_POWER_ICON + Power(PowerCategory.Business);

        var tool = _playerSpawner.Equipped<ToolItemEntity>(PawnEquipmentSlot.MainHand);
        var vehicle = _playerSpawner.Equipped<VehicleItemEntity>(PawnEquipmentSlot.Vehicle);
        // Without a tool the whole panel is hidden, so the bare "LVL " written to its label is not
        // seen. The vehicle below works the same way with an empty text.
        toolLevelPanel.SetActive(tool is not null);
        toolLevelLabel.Text = $"LVL {tool?.Level}";
        vehicleCapacityPanel.SetActive(vehicle is not null);
        vehicleCapacityLabel.Text = vehicle?.Capacity.ToSuffixed() ?? "";
    }

    /// <summary>
    /// Needs the services from Construct. The subscription lasts only while the panel is enabled,
    /// so changes made in the meantime are caught up with here.
    /// </summary>
    protected override void Enabling()
    {
        _powerService.OnChanged += UpdatePanels;
        UpdatePanels();
    }

    protected override void Disabling() => _powerService.OnChanged -= UpdatePanels;

    private string Power(PowerCategory category) => _powerService.Get(category).ToSuffixed();

    /// <summary>
    /// Stops the previous fade, so that a quick show and hide do not pull the alpha both ways. The
    /// new one starts from the alpha reached so far and runs on unscaled time, so it also plays
    /// while the game is paused.
    /// </summary>
    private void Fade(float alpha)
    {
        _fade?.Kill();
        _fade = advancedPanelCanvasGroup.FadeTo(alpha, 0.2f).Ease(Ease.InOutSine).Unscaled();
    }
}
