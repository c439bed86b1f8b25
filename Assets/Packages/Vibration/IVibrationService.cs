using Packages.Vibration;

namespace VibrationManagement;

/// <summary>Drives the device's vibrator.</summary>
public interface IVibrationService
{
    void Play(Vibration.Type type);
}

/// <summary>For machines that have none.</summary>
public sealed class StandaloneVibrationService : IVibrationService
{
    public void Play(Vibration.Type type) { }
}
