/*
 * Binds the three settings managers at places 6, 7 and 8, as one part of GameInstaller.
 */
using Engine;
using Tarnwick.GameSettings;

namespace Tarnwick.Core.Installers;

public sealed partial class GameInstaller
{
    partial void BindGameSettings(Places game)
    {
        game.At(6).BindAll<SettingsManager>();
        game.At(7).BindAll<QualitySettingsManager>();
        game.At(8).BindAll<VibrationSettingsManager>();
    }
}
