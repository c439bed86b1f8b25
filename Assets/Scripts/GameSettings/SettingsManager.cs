namespace Tarnwick.GameSettings;

/// <summary>The device's settings, as screens show and change them.</summary>
public sealed class SettingsManager(QualitySettingsManager quality, VibrationSettingsManager vibration)
{
    public QualitySettingsManager Quality { get; } = quality;

    public VibrationSettingsManager Vibration { get; } = vibration;
}
