using Tarnwick.Economy.Items.Vehicles;

namespace Tarnwick.UIManagement.Screens;

// TODO: The screen has no layout and shows nothing yet.
public sealed class CarUpgradeScreen : UIScreen
{
    public VehicleItemEntity? VehicleEntity { get; set; }

    public void OnClickBackButton() => Close(animate: true);
}
