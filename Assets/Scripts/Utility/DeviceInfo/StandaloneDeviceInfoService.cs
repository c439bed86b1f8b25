/*
 * Rates a machine by memory and graphics where DeviceInfo finds no Android device.
 */
using Engine;
using Packages.Vibration;

namespace Tarnwick.Utility;

public sealed class StandaloneDeviceInfoService : IDeviceInfoService
{
    /// <summary>
    /// Weakness is checked first, so a weak machine with integrated graphics gets Low, not Medium.
    /// </summary>
    public DeviceInfo.QualityLevel GetQualityLevel() =>
        DeviceInfo.IsWeak(Device.Memory, Device.GraphicsMemory, Device.GraphicsName) ? DeviceInfo.QualityLevel.Low
        : Device.HasIntegratedGraphics ? DeviceInfo.QualityLevel.Medium
        : DeviceInfo.QualityLevel.High;

    public Vibration.Level GetVibrationLevel() => Vibration.Level.None;

    public int GetKeyboardHeight() => 0;
}
