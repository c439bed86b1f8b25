/*
 * Keeps the vibration level in the registry and applies it to the Vibration package. Initialize
 * restores the stored level, or stores the device's own if there is none, and raises no event. Set
 * applies and stores a new level before it notifies, so listeners read the new one.
 */
using System;
using Engine;
using Packages.Vibration;
using Tarnwick.Core.Registries;
using Tarnwick.Utility;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.GameSettings;

/// <summary>Whether the device answers touches with vibrations.</summary>
public sealed class VibrationSettingsManager : IInitialize
{
    public event Action? OnVibrationChange;

    public Vibration.Level CurrentLevel { get; private set; }

    public void Initialize()
    {
        if (!Registry.TryGet(RegistryConstants.VIBRATION_SETTING, out int level))
            Registry.Set(RegistryConstants.VIBRATION_SETTING, level = (int)DeviceInfo.GetVibrationLevel());
        Apply((Vibration.Level)level);
    }

    public void Set(Vibration.Level vibrationLevel)
    {
        Apply(vibrationLevel);
        Registry.Set(RegistryConstants.VIBRATION_SETTING, (int)vibrationLevel);
        OnVibrationChange.TryInvoke();
    }

    private void Apply(Vibration.Level level)
    {
        // Full alone turns vibration on; any other level, even an unnamed stored number, turns it
        // off.
        Vibration.Enabled = level == Vibration.Level.Full;
        CurrentLevel = level;
    }
}
