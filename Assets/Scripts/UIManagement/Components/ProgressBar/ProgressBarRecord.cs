/*
 * Maps each colour preset to a primary and a secondary colour through a linear search, and holds
 * the trail effects that ProgressBar picks by type and direction.
 */
using System;
using Engine;

namespace Tarnwick.UIManagement.Components.ProgressBar;

/// <summary>The colours of all bars, and the sparks at the edge of their fill.</summary>
public sealed class ProgressBarRecord : Asset
{
    /// <summary>
    /// Starts with one white entry for each preset, so a new record has no gaps.
    /// </summary>
    [Authored]
    private TypeSetting[] settings = Array.ConvertAll(
        Enum.GetValues<ProgressBarColorPreset>(),
        preset => new TypeSetting { Preset = preset, Color = Color.White, SecondaryColor = Color.White });

    [Authored] public ParticleSystem? TrailPrimaryIncreaseFX { get; private set; }
    [Authored] public ParticleSystem? TrailPrimaryDecreaseFX { get; private set; }
    [Authored] public ParticleSystem? TrailSecondaryIncreaseFX { get; private set; }
    [Authored] public ParticleSystem? TrailSecondaryDecreaseFX { get; private set; }

    /// <summary>Transparent for a preset that has no entry.</summary>
    public Color GetColor(ProgressBarColorPreset preset) => Find(preset).Color;

    public Color GetSecondaryColor(ProgressBarColorPreset preset) => Find(preset).SecondaryColor;

    /// <summary>
    /// The first match wins. Without one, Array.Find returns a default struct, not null, so callers
    /// get a colour with all channels zero.
    /// </summary>
    private TypeSetting Find(ProgressBarColorPreset preset) => Array.Find(settings, setting => setting.Preset == preset);

    [Authored]
    public struct TypeSetting
    {
        public ProgressBarColorPreset Preset;
        public Color Color;
        public Color SecondaryColor;
    }
}
