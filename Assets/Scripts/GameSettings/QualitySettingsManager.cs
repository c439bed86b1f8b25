/*
 * Keeps the quality level in the registry and applies it to the engine's quality and frame rate.
 * Initialize loads it at once if the game is playing, or else when OnLoaded fires. Set applies,
 * stores and then announces a new level, while Load raises no event.
 */
using System;
using Engine;
using Tarnwick.Core;
using Tarnwick.Core.Registries;
using Tarnwick.Utility;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.GameSettings;

/// <summary>How good and how smooth the pictures are. The choice takes effect once the first level runs.</summary>
public sealed class QualitySettingsManager(GameManager gameManager) : IInitialize, IDisposable
{
    public event Action? OnQualityChange;

    public DeviceInfo.QualityLevel CurrentLevel { get; private set; }

    public void Initialize()
    {
        if (gameManager.State == GameManager.GameState.Playing) Load();
        else gameManager.OnLoaded += Load;
    }

    public void Dispose() => gameManager.OnLoaded -= Load;

    public void Set(DeviceInfo.QualityLevel qualityLevel)
    {
        // Applied before the event, so listeners that read CurrentLevel see the new level.
        Apply(qualityLevel);
        Registry.Set(RegistryConstants.QUALITY_SETTING, (int)qualityLevel);
        OnQualityChange.TryInvoke();
    }

    private void Load()
    {
        // On the first run the device's own level is stored, so later runs read it back as if it
        // had been chosen.
        if (!Registry.TryGet(RegistryConstants.QUALITY_SETTING, out int level))
            Registry.Set(RegistryConstants.QUALITY_SETTING, level = (int)DeviceInfo.GetQualityLevel());
        Apply((DeviceInfo.QualityLevel)level);
    }

    private void Apply(DeviceInfo.QualityLevel level)
    {
        Quality.Level = (int)level;
        // A level other than Low or High, even an unnamed stored number, gets 60.
        Window.FrameRate = level switch
        {
            DeviceInfo.QualityLevel.Low => 30,
            DeviceInfo.QualityLevel.High => 120,
            _ => 60,
        };
        CurrentLevel = level;
    }
}
