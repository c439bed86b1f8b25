/*
 * Writes a vehicle's power and capacity as an icon with a shortened number, and flashes either
 * label on request. SetData keeps the vehicle and draws it, but the panel listens to no event, so
 * UpdateStats must be called again when the values change. Both flashes share one sequence, and
 * starting one ends the other.
 */
using System.Numerics;
using Corvane.Utility;
using Engine;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Utility.Constants;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Components;

/// <summary>Shows the power and the capacity of a vehicle. Each value can flash after an upgrade.</summary>
public sealed class CarStatsPanel : CanvasComponent
{
    private const float FlashSeconds = 0.1f;

    private VehicleItemEntity? _vehicleEntity;
    private Sequence? _feedback;

    [Authored(Required = true)] private Label rangeValueLabel = null!;
    [Authored(Required = true)] private Label capacityValueLabel = null!;
    [Authored] private Color rangeFeedbackColor = new(0, 1, 0, 1);
    [Authored] private Color capacityFeedbackColor = new(1, 0, 1, 1);

    public void SetData(VehicleItemEntity vehicleEntity)
    {
        _vehicleEntity = vehicleEntity;
        UpdateStats();
    }

    public void UpdateStats()
    {
        // Before SetData the labels keep the text they have.
        if (_vehicleEntity is null) return;
        rangeValueLabel.Text = IconConstants.CAR_POWER.ToSpriteTag() + _vehicleEntity.Power.ToSuffixed();
        capacityValueLabel.Text = IconConstants.CAPACITY.ToSpriteTag() + _vehicleEntity.Capacity.ToSuffixed();
    }

    public void RangeFeedback() => Flash(rangeValueLabel, rangeFeedbackColor);

    public void CapacityFeedback() => Flash(capacityValueLabel, capacityFeedbackColor);

    /// <summary>
    /// A panel hidden in mid-flash would otherwise come back with a tinted, enlarged label.
    /// </summary>
    protected override void Disabling() => _feedback?.Finish();

    private void Flash(Label label, Color color)
    {
        // The last flash is finished rather than killed, or its label would stay coloured.
        _feedback?.Finish();
        // Join runs beside the step before it: 0.1 s to the colour and 1.2 times the size, then
        // 0.1 s back to white and size 1.
        _feedback = new Sequence()
            .Append(label.ColorTo(color, FlashSeconds).Ease(Ease.InSine))
            .Join(label.Transform.ScaleTo(new Vector3(1.2f, 1.2f, 1), FlashSeconds).Ease(Ease.InQuad))
            .Append(label.ColorTo(Color.White, FlashSeconds).Ease(Ease.OutSine))
            .Join(label.Transform.ScaleTo(1, FlashSeconds).Ease(Ease.OutQuad))
            .For(this).Unscaled();
    }
}
