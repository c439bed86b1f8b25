/*
 * Hides the platform from DeviceInfo, which picks one implementation and keeps it.
 */
using Packages.Vibration;

namespace Tarnwick.Utility;

/// <summary>One kind of device.</summary>
public interface IDeviceInfoService
{
    DeviceInfo.QualityLevel GetQualityLevel();

    Vibration.Level GetVibrationLevel();

    int GetKeyboardHeight();
}
