/*
 * Reports its quality level when switched on, and is redrawn through Show without a notification,
 * so that a refresh doesn't count as a press.
 */
using Engine;
using Tarnwick.Utility;

namespace Tarnwick.UIManagement.Screens.Settings;

/// <summary>One of the quality levels, of which exactly one is on.</summary>
public sealed class SettingsGraphicsToggleButton : CanvasComponent
{
    [Authored(Required = true)] private Toggle toggle = null!;
    [Authored] private DeviceInfo.QualityLevel qualityLevel;
    [Authored] private AuthoredEvent<DeviceInfo.QualityLevel> onToggled = new();

    public void Show(DeviceInfo.QualityLevel current) => toggle.Set(current == qualityLevel, notify: false);

    [Callable]
    public void OnChanged(bool on)
    {
        // A press on the level in use would leave none on, so the toggle goes back silently.
        if (on) onToggled.Invoke(qualityLevel);
        else toggle.Set(true, notify: false);
    }
}
