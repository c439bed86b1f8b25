using Tarnwick.Businesses;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.Businesses;

namespace Tarnwick.Drone;

/// <summary>Opens the popups of a business. While one is open, the drone lends its view to the camera that shows the business.</summary>
public sealed class DroneBusinessPopups(DroneManager drone, ScreenManager screenManager)
{
    public void Open(BusinessEntity business, bool upgrade = false, bool info = false)
    {
        if (screenManager.Active?.Popups is not { } popups) return;
        drone.SelectableBuildingManager.DeselectActiveBuilding();
        popups.Open<BusinessComponentsPopup>(new OpenRequest
        {
            Context = new BusinessComponentsPopupContext(business, drone.DisableShowcaseSettings, upgrade, info),
            OnOpen = _ => drone.EnableShowcaseSettings(),
        });
    }
}
