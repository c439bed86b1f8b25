/*
 * Derives the starting settings of an Android phone from its API level, memory and graphics.
 */
using Engine;
using Packages.Vibration;

namespace Tarnwick.Utility;

public sealed class AndroidDeviceInfoService(IAndroidDevice phone) : IDeviceInfoService
{
    /// <summary>Older systems start with simple pictures and without vibrations.</summary>
    private const int ANDROID_SDK_MIN = 28;

    private bool Modern => phone.ApiLevel >= ANDROID_SDK_MIN;

    /// <summary>
    /// An API level of 28 already counts as modern. Medium is never given here.
    /// </summary>
    public DeviceInfo.QualityLevel GetQualityLevel() =>
        Modern && !DeviceInfo.IsWeak(Device.Memory, Device.GraphicsMemory, Device.GraphicsName) ? DeviceInfo.QualityLevel.High : DeviceInfo.QualityLevel.Low;

    public Vibration.Level GetVibrationLevel() => Modern ? Vibration.Level.Full : Vibration.Level.None;

    /// <summary>
    /// The subtraction binds before the ??, so an unknown height gives 0; 2400 less 1500 gives 900.
    /// </summary>
    public int GetKeyboardHeight() => phone.DisplayHeight - phone.HeightAboveKeyboard ?? 0;
}
